namespace QuibBloom;

/// <summary>Not available yet: the seven-day reward calendar. It is never due.</summary>
public static class DailyReward
{
    public static bool IsPopupTiming => false;
}
