/*
 * Runs callbacks when their period has passed, with the start of each count kept in the
 * preferences so that it outlasts a run. Add gathers callbacks under one PeriodicCondition for
 * each period, and Start begins an endless loop that checks the conditions every ten seconds.
 */
namespace QorvPlatform.AnalyticsBase;

/// <summary>Calls back whenever a period has passed, also across runs.</summary>
public static class PeriodicTimer
{
    const double LookSeconds = 10;

    static readonly Dictionary<string, PeriodicCondition> conditions = [];

    public static void Add(TimeSpan period, Action callback)
    {
        // Periods equal in days, hours and minutes share a condition, one day giving PC_1_0_0. The
        // key also names the stored date, so changing its format restarts the counts from the
        // install's midnight.
        var key = $"PC_{period.Days}_{period.Hours}_{period.Minutes}";
        conditions.TryAdd(key, new PeriodicCondition(key, period));
        conditions[key].OnTimeCallback += callback;
    }

    public static void Start() => Watch().Forget();

    static async Task Watch()
    {
        while (true)
        {
            foreach (var condition in conditions.Values)
            {
                condition.Check();
            }

            await Frame.Delay(LookSeconds);
        }
    }
}

/// <summary>One period, counted from the midnight before it last ended, or before the install.</summary>
public sealed class PeriodicCondition(string key, TimeSpan period)
{
    public event Action? OnTimeCallback;

    public TimeSpan Period => period;

    public void Check()
    {
        var fromKey = $"{key}_From";
        var from = Preferences.HasKey(fromKey) ? StoredDate.Read(fromKey) : Profile.InstallTime.Date;
        if (WallClock.Now - from > Period)
        {
            EngineLog.Guard(OnTimeCallback);
            // Midnight and not the present time: a daily callback made on Tuesday at 15:00 is due
            // again just after Wednesday 00:00. Several periods missed between runs bring one
            // callback.
            StoredDate.Write(fromKey, WallClock.Now.Date);
        }
    }
}
