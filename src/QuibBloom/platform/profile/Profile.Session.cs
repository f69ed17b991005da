using System.Globalization;

namespace Zintra;

// How long and how often the game is played, and how well it runs. Days change at UTC midnight.
public static partial class Profile
{
    const int MaxFpsSamples = 120;
    const string DailyDateKey = "DailySessionDate";
    const string DailyTimeKey = "DailySessionTime";
    const string DailyCountDateKey = "DailySessionCountDate";
    const string DailyCountKey = "DailySessionCount";
    const string AccumTimeKey = "AccumSessionTime";
    const string AccumCountKey = "AccumSessionCount";
    const string LastStageKey = "KELVO.LastStage";
    const string ReportTimeKey = "UserStaticsReportTime";

    static readonly Queue<float> fpsHistory = [];
    static float sessionStartTime;

    // Play up to here is already in the stored daily total.
    static float extraDailySessionTime;

    // Play up to here is already in the stored total of all sessions.
    static float accumStoredAt;

    /// <summary>Seconds since the start-up or the last resume.</summary>
    public static float ElapseTime => Clock - sessionStartTime;

    /// <summary>Today's seconds of play. Reading it adds the time since the last reading to the stored total.</summary>
    public static float DailySessionTime
    {
        get
        {
            var today = Today;
            var continues = Preferences.GetString(DailyDateKey) == today && Preferences.HasKey(DailyTimeKey);
            var total = continues ? Preferences.GetFloat(DailyTimeKey) + (Clock - extraDailySessionTime) : ElapseTime;
            Preferences.SetString(DailyDateKey, today);
            PreferenceUtil.SetAndSave(DailyTimeKey, total);
            extraDailySessionTime = Clock;
            return total;
        }
    }

    public static int DailySessionCount
    {
        get
        {
            if (Preferences.GetString(DailyCountDateKey) != Today)
            {
                Preferences.SetString(DailyCountDateKey, Today);
                DailySessionCount = 0;
            }

            return Preferences.GetInt(DailyCountKey);
        }
        set => PreferenceUtil.SetAndSave(DailyCountKey, value);
    }

    public static float AccumSessionTime
    {
        get => Preferences.GetFloat(AccumTimeKey) + Math.Min(ElapseTime, Clock - accumStoredAt);
        set => PreferenceUtil.SetAndSave(AccumTimeKey, value);
    }

    public static int AccumSessionCount
    {
        get => Preferences.GetInt(AccumCountKey);
        set => PreferenceUtil.SetAndSave(AccumCountKey, value);
    }

    public static string LastStageName
    {
        get => Preferences.GetString(LastStageKey, "initial");
        set => PreferenceUtil.SetAndSave(LastStageKey, value);
    }

    public static bool IsServerReportDate
    {
        get
        {
            var text = Preferences.GetString(ReportTimeKey);
            try
            {
                return !Preferences.HasKey(ReportTimeKey) || WallClock.Now > DateTime.Parse(text, CultureInfo.CurrentCulture);
            }
            catch (FormatException error)
            {
                Debugger.Error($"Profile.IsServerReportDate DateTime Parse error{text}, error message : {error.Message}");
                return true;
            }
        }
    }

    public static float UsedMemory => NativeInterface.GetUsedMemoryByMegabytes();

    public static float FPS => fpsHistory.Count == 0 ? 0 : fpsHistory.Average();

    static float Clock => (float)Time.Now;

    static string Today => SafeConvertUtil.DateTimeToString(WallClock.UtcNow, "yyyy-MM-dd");

    /// <summary>Adds the play since the last call to the stored total.</summary>
    public static void StoreAccumSessionTime()
    {
        PreferenceUtil.SetAndSave(AccumTimeKey, AccumSessionTime);
        accumStoredAt = Clock;
    }

    public static void UpdateSessionStartTime() => sessionStartTime = Clock;

    public static void UpdateFPSHistory(float fps)
    {
        fpsHistory.Enqueue(fps);
        if (fpsHistory.Count > MaxFpsSamples)
        {
            fpsHistory.Dequeue();
        }
    }
}
