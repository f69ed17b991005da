namespace QuibBloom;

/// <summary>Not available yet: the three Christmas offers. They are never on sale.</summary>
public static class ChristmasBundle
{
    public static bool HasShownPopup => false;

    public static bool BoughtFirst { get; set; }

    public static bool BoughtSecond { get; set; }

    public static bool BoughtThird { get; set; }

    public static bool IsAvailable() => false;

    public static TimeSpan GetRemainTime() => TimeSpan.Zero;
}
