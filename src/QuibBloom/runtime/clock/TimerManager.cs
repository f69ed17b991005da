/*
 * Keeps one live timer per key in memory and mirrors its end as text in the preferences, where a
 * lookup turns when memory has none.
 */
using System.Globalization;

namespace QorvModule.Utility;

/// <summary>Countdowns by key that survive a restart.</summary>
public static class TimerManager
{
    static readonly Dictionary<string, Timer> cachedTimers = [];

    public static void SetTimer(string key, DateTime destTime)
    {
        if (cachedTimers.TryGetValue(key, out var timer))
        {
            // The same object is set anew, so whoever already holds it follows the new end.
            timer.Init(destTime);
        }
        else
        {
            cachedTimers[key] = timer = new Timer(destTime);
        }

        Preferences.SetString(key, timer.DestTimeString);
        Preferences.Save();
    }

    public static Timer? GetTimer(string key)
    {
        if (cachedTimers.TryGetValue(key, out var timer))
        {
            return timer;
        }

        // Text in any other format gives null. The timer built here is not cached, so another
        // lookup parses again.
        var stored = Preferences.GetString(key);
        return DateTime.TryParseExact(stored, Timer.StoredFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var end)
            ? new Timer(end)
            : null;
    }
}
