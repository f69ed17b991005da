namespace QuibBloom;

/// <summary>Not available yet: the daily wheel. It never unlocks.</summary>
public static class DailySpin
{
    public static bool IsAvailableToday => false;

    public static bool IsPopupTiming => false;

    public static bool ShownUnlockPopup => false;

    public static bool IsAvailable() => false;
}
