namespace QuibBloom;

// What the account keeps of a season.
public static partial class SeasonPass
{
    /// <summary>The bits of a number that the wallet can hold.</summary>
    internal const int MostSteps = 31;

    /// <summary>Each carries the season's name, since last year's pass opens nothing this year.</summary>
    internal static IEnumerable<AccountMark> Marks => Current == null ? [] :
    [
        new(BuyPremiumKey, () => BoughtPremium ? 1 : 0, isBought => Flag.Write(BuyPremiumKey, isBought > 0)),
        new(GetCurrentYearSeasonKey(SeasonPassStep.MissionCountPrefix), () => Steps.Sum(step => step.MissionCount), Fill),
        Claims(SeasonPassStep.GotNormalRewardPrefix, step => step.GotNormalRewardKey),
        Claims(SeasonPassStep.GotPremiumRewardPrefix, step => step.GotPremiumRewardKey),
    ];

    // The steps fill in order, so their sum tells them all.
    static void Fill(int count)
    {
        ReservedCount = 0;
        foreach (var step in Steps)
        {
            var share = Math.Min(count, step.maxMissionCount);
            Preferences.SetInt(step.MissionCountKey, share);
            count -= share;
        }
    }

    static AccountMark Claims(string prefix, Func<SeasonPassStep, string> keyOf) => new(
        GetCurrentYearSeasonKey(prefix),
        () => Steps.Where(step => Flag.IsSet(keyOf(step))).Sum(step => 1 << step.Index),
        claimed => Array.ForEach(Steps, step => Flag.Write(keyOf(step), (claimed >> step.Index & 1) == 1)));
}
