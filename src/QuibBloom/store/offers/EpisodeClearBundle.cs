namespace QuibBloom;

/// <summary>The bundle that is on sale for a while after an episode's last level is won.</summary>
public static class EpisodeClearBundle
{
    public const string Id = "masterofepisode";
    public const string CurrentEpisodeKey = "CurrentExposedEpisodeClearBundle";
    public const string LastSetBuyableDateKey = "LastSetBuyableDate";

    const int FirstLevel = 20;

    public static readonly TimeSpan SaleTime = TimeSpan.FromHours(3);

    static readonly StoredWindow Sale = new(LastSetBuyableDateKey, LastSetBuyableDateKey + "Seen", SaleTime);

    /// <summary>The episode whose end began the latest sale; -1 before the first.</summary>
    public static int CurrentEpisodeIndex
    {
        get => Preferences.GetInt(CurrentEpisodeKey, -1);
        set => Preferences.SetInt(CurrentEpisodeKey, value);
    }

    /// <summary>When the sale ends.</summary>
    public static DateTime LastSetBuyableDate
    {
        get => Sale.End;
        set => Sale.End = value;
    }

    /// <param name="levelNumber">Of the level just won, from 0.</param>
    public static bool IsAvailable(int levelNumber) => levelNumber + 1 >= FirstLevel;

    /// <summary>The sale begins with the win, also for a player who never sees its offer.</summary>
    /// <returns>Whether this win has begun one.</returns>
    public static bool StartSale(Data.Level level)
    {
        // The news of the wheel takes the place of the offer.
        var isDue = !DailySpin.IsNew && IsAvailable(level.levelNumber) && LevelTool.IsLastLevelInPack(level) && !IsOnSale();
        if (isDue)
        {
            CurrentEpisodeIndex = LevelTool.GetPack(level).index;
            LastSetBuyableDate = OfferClock.Now + SaleTime;
        }

        return isDue;
    }

    public static bool IsOnSale() => GetRemainTime() > TimeSpan.Zero;

    public static TimeSpan GetRemainTime() => LastSetBuyableDate - OfferClock.Now;
}
