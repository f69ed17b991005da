/*
 * Keeps one saved snapshot of the pass and sends it once the date has changed. Awake saves at
 * start-up and hooks the pass, popup, pause and quit events. A claim or an achieved step goes
 * through Raise, which raises the day's saved counter and takes the snapshot anew; claims and the
 * purchase also send events of their own. SaveLog first sends a snapshot left from another day,
 * then writes today's if a pass is current.
 */
namespace QuibBloom;

/// <summary>Reports the season pass's claims and purchase, and on a later day a summary of the last day played.</summary>
public sealed class SeasonPassCustomLog : Component
{
    public const char Seperater = '|';

    const string SavedLogParamsKey = "SPLog";
    const string LastSaveDateKey = "SPLogLastSaveDate";
    const int SummaryFields = 7;

    static string TodayString => SafeConvertUtil.DateTimeToString(DeviceTimeController.Instance.Today, "yyyy-MM-dd");
    /// <summary>
    /// The day is part of the key, and the key is built again at each read, so counting moves to a
    /// fresh key when the date changes and nothing has to be reset.
    /// </summary>
    static string NormalClaimCountTodayKey => $"SPNormalClaim_{TodayString}";
    static string PremiumClaimCountTodayKey => $"SPPremiumClaim_{TodayString}";
    static string AchieveStepCountTodayKey => $"SPAchieveStepCount_{TodayString}";
    static IntPreference NormalClaimCountToday => new(NormalClaimCountTodayKey);
    static IntPreference PremiumClaimCountToday => new(PremiumClaimCountTodayKey);
    static IntPreference AchieveStepCountToday => new(AchieveStepCountTodayKey);
    static string SavedLogParams => Preferences.GetString(SavedLogParamsKey);
    static string LastSavedDateString => Preferences.GetString(LastSaveDateKey);

    /// <summary>
    /// The earlier summary has to go first, because the lines after it overwrite both the saved
    /// fields and their date. Without a current pass nothing new is written, but an earlier summary
    /// is still sent.
    /// </summary>
    public static void SaveLog()
    {
        // The game may have been running since yesterday.
        SendEarlierSummary();
        if (SeasonPass.Current is { } pass)
        {
            Preferences.SetString(LastSaveDateKey, TodayString);
            // Writes as many fields as SummaryFields demands on reading. A field added at the end
            // without raising that number would be cut from the event.
            Preferences.SetString(SavedLogParamsKey, string.Join(
                Seperater,
                pass.type,
                SeasonPass.BoughtPremium ? "purchased" : "none",
                AchieveStepCountToday.Get(),
                SeasonPass.CurrentStepNumber + 1,
                LevelTool.GetFirstUnClearedLevel().levelNumber + 1,
                NormalClaimCountToday.Get(),
                PremiumClaimCountToday.Get()));
        }
    }

    protected override void Awake()
    {
        SaveLog();
        SeasonPass.onAchieveStep += OnAchieveStep;
        SeasonPass.onBuyPremium += OnBuyPremium;
        SeasonPassPopupHandler.onClaimNormal += OnClaimNormal;
        SeasonPassPopupHandler.onClaimPremium += OnClaimPremium;
        Application.PauseChanged += _ => SaveLog();
        Application.Quitting += SaveLog;
    }

    static void OnAchieveStep(SeasonPassStep step) => Raise(AchieveStepCountToday);

    static void OnClaimNormal(SeasonPassStep step) => LogClaim(step, "normal", NormalClaimCountToday);

    static void OnClaimPremium(SeasonPassStep step) => LogClaim(step, "premium", PremiumClaimCountToday);

    static void OnBuyPremium()
    {
        SaveLog();
        AnalyticsHelper.LogEvent(
            "seasonpasspurchase",
            SeasonPass.Current?.type, SeasonPass.CurrentStepNumber + 1, LevelTool.GetLastClearedLevel().levelNumber + 1);
    }

    static void SendEarlierSummary()
    {
        if (!Preferences.HasKey(SavedLogParamsKey) || LastSavedDateString == TodayString)
        {
            return;
        }

        // A text with fewer than seven fields is dropped unsent.
        if (SavedLogParams.Split(Seperater) is { Length: >= SummaryFields } fields)
        {
            AnalyticsHelper.LogEvent("seasonpass", [.. fields[..SummaryFields]]);
        }

        // Deleted whether or not it was sent, so a summary is not repeated and a malformed one is
        // not tried again.
        Preferences.DeleteKey(SavedLogParamsKey);
    }

    static void LogClaim(SeasonPassStep step, string track, IntPreference counter)
    {
        Raise(counter);
        AnalyticsHelper.LogEvent("seasonpassclaim", SeasonPass.Current?.type, track, step.Index + 1);
    }

    static void Raise(IntPreference counter)
    {
        counter.Set(counter.Get() + 1);

        // At once, since the window may stay open over midnight, when the day's counters end.
        SaveLog();
    }
}
