namespace QuibBloom;

/// <summary>
/// A silent reminder at each noon of the season, as long as a step can be filled, and a last call two days before its end.
/// </summary>
public static class SeasonPassNotification
{
    public const string KeyPrefix = "SeasonPassNoti";
    public const string Title = "Quib Bloom!";

    const int DailyHour = 12;
    const int LastCallDays = 2;
    const int LastCallHour = 17;

    // The cheat page makes a season of ninety years, whose reminders would freeze the game.
    const int MostDays = 366;

    /// <summary>The pass is open to the player, and there are rewards left in it.</summary>
    internal static bool IsDue =>
        SeasonPass.IsAvailable() && !Array.TrueForAll(SeasonPass.Steps, step => step.HasGotNormalReward && step.HasGotPremiumReward);

    public static void Register()
    {
        UnRegister();
        if (!IsDue || SeasonPass.Current is not { } season)
        {
            return;
        }

        var reminders = Enumerable.Range(0, SeasonPass.IsGoing() ? RemindedDays(season) : 0)
            .Select(day => (season.StartDate.AddDays(day).AddHours(DailyHour), season.notiEveryDay))
            .Append((season.EndDate.AddDays(-LastCallDays).AddHours(LastCallHour), season.notiLastDay));
        Debugger.Log(SeasonReminders.Register(KeyPrefix, Title, reminders, isSoundEnabled: false));
    }

    /// <summary>Works outside a season too, which is where a shifted clock leaves the reminders of the last one.</summary>
    public static void UnRegister() =>
        SeasonReminders.Cancel(KeyPrefix, SeasonPass.Seasons.Select(RemindedDays).DefaultIfEmpty().Max());

    static int RemindedDays(SeasonPassInfo season) => Math.Min(season.Days, MostDays);
}
