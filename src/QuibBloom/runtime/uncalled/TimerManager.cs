/*
 * SetTimer keeps one Timer for each key in memory and stores its end as text; GetTimer prefers
 * memory and falls back on that text.
 */
namespace QorvModule.Utility;

/// <summary>Countdowns by key that survive a restart.</summary>
public static class TimerManager
{
    static readonly Dictionary<string, Timer> cachedTimers = [];

    public static void SetTimer(string key, DateTime destTime)
    {
        if (cachedTimers.TryGetValue(key, out var timer))
        {
            // Moves the timer in place, so anyone already holding it sees the new end.
            timer.Init(destTime);
        }
        else
        {
            cachedTimers[key] = timer = new Timer(destTime);
        }

        PreferenceUtil.SetAndSave(key, timer.DestTimeString);
    }

    public static Timer? GetTimer(string key)
    {
        if (cachedTimers.TryGetValue(key, out var timer))
        {
            return timer;
        }

        var stored = Preferences.GetString(key);
        return SafeConvertUtil.TryStringToDateTime(stored, Timer.StoredFormat, out var end) ? new Timer(end) : null;
    }
}
