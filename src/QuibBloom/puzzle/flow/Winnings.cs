namespace QuibBloom;

/// <summary>What a clear has earned, as it was booked. The popups after it only tell it.</summary>
/// <param name="IsFirst">The level had not been cleared before.</param>
/// <param name="BeatsBest">There was a best score before, and this one is higher.</param>
/// <param name="Savings">Null while the piggy bank does not collect.</param>
/// <param name="HasStartedSale">The episode is over, and its sale has begun.</param>
internal sealed record Winnings(
    ScoreInfo Score, bool IsFirst, bool BeatsBest = false, PiggyBankClearPopupHandler.Param? Savings = null,
    bool HasStartedSale = false);
