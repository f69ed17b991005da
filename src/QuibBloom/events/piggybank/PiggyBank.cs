namespace QuibBloom;

/// <summary>Not available yet: the piggy bank. It never unlocks and saves nothing.</summary>
public static class PiggyBank
{
    public const int BuyableCoinCount = 195;
    public const int MaxCoinCount = 400;

    public static bool IsPopupTiming => false;

    public static bool IsRewardTiming => false;

    public static bool IsBuyable => SavedCoinCount >= BuyableCoinCount;

    public static bool IsFull => SavedCoinCount >= MaxCoinCount;

    public static int SavedCoinCount { get; set; }

    public static bool HasSeenTutorial { get; set; }

    public static bool HasSeenPopupWhenBuyable { get; set; }

    public static bool HasSeenPopupWhenFull { get; set; }

    public static bool IsAvailable() => false;
}
