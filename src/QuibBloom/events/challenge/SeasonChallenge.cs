namespace QuibBloom;

/// <summary>Not available yet: the season challenge with its own levels. None ever runs.</summary>
public static class SeasonChallenge
{
    public static bool IsInit => false;

    public static bool ShownPopup { get; set; }

    public static bool OnPlay { get; set; }

    public static void Init(Func<Data.Package[]> getEventPacks, Func<int> getLastClearedLevelIndex)
    {
    }

    public static bool IsAvailable() => false;

    public static TimeSpan GetRemainTime() => TimeSpan.Zero;

    public static bool IsAvailableBadge() => false;
}
