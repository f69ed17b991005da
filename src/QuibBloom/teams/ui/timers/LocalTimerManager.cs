/*
 * Keeps each timer under a key, in a cache and as JSON in the preferences. SetTimer starts or
 * restarts one, tells the key's listeners and stores it; TryGetTimer looks in the cache first and
 * loads from the preferences only when it finds nothing there.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text.Json;

namespace QorvPlatform.Tessar.Ui;

/// <summary>Keeps timers in the preferences. Their dates have no zone, and come back as they were handed in.</summary>
public static partial class LocalTimerManager
{
    /// <summary>
    /// Both writes and reads the stored dates, so changing it makes timers already stored
    /// unreadable. Fractions of a second are dropped.
    /// </summary>
    public const string TimerDateFormat = "yyyy/MM/dd HH:mm:ss";

    static readonly Dictionary<string, Timer> CachedTimers = [];

    public static Dictionary<string, HashSet<ITimerListener>> Listeners { get; } = [];

    public static Timer SetTimer(string key, DateTime dest)
    {
        // A restart keeps the same Timer object, so whoever holds it sees the new dates.
        var timer = CachedTimers[key] = CachedTimers.GetValueOrDefault(key) ?? new Timer(dest);
        timer.Update(dest);
        // Runs over a copy, so a listener may add or remove listeners for the key while it is
        // being called.
        foreach (var listener in Listeners.GetValueOrDefault(key)?.ToList() ?? [])
        {
            (listener as ITimerAddListener)?.OnTimerAdded(key, timer);
            (listener as ITimerEndListener)?.IsEventInvoked = false;
        }

        SaveTimer(key, timer);
        return timer;
    }

    public static void SaveTimer(string key, Timer timer)
    {
        Preferences.SetString(key, JsonSerializer.Serialize(new SerializedTimer(Write(timer.StartTime), Write(timer.DestTime))));
        Preferences.Save();
    }

    public static bool TryGetTimer(string key, [NotNullWhen(true)] out Timer? timer)
    {
        timer = CachedTimers.GetValueOrDefault(key) ?? LoadTimer(key);
        if (timer != null)
        {
            CachedTimers[key] = timer;
        }

        return timer != null;
    }

    public static Timer? LoadTimer(string key)
    {
        try
        {
            var text = Preferences.GetString(key);
            var stored = text == "" ? null : JsonSerializer.Deserialize<SerializedTimer>(text);
            // Both dates must parse, or there is no timer.
            return Read(stored?.startTimeString) is { } start && Read(stored?.destTimeString) is { } dest
                ? new(start, dest)
                : null;
        }
        catch (JsonException error)
        {
            // The timer service asks three times a second, and would have this logged as often.
            RemoveTimer(key);
            Debugger.Error(error.Message);
            return null;
        }
    }

    public static void RemoveTimer(string key)
    {
        // Both places must be cleared, or TryGetTimer would bring the timer back from the other.
        CachedTimers.Remove(key);
        Preferences.DeleteKey(key);
    }

    static string Write(DateTime date) => date.ToString(TimerDateFormat, CultureInfo.InvariantCulture);

    static DateTime? Read(string? text) =>
        DateTime.TryParseExact(text, TimerDateFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var date)
            ? date
            : null;

    /// <summary>Starts its timer again, to end at the next local midnight.</summary>
    public sealed class TomorrowTimerListener : ITimerEndListener
    {
        public bool IsEventInvoked { get; set; }

        /// <summary>
        /// A timer that ends on Monday at 18:00 runs again until Tuesday at 00:00.
        /// </summary>
        public void OnTimerEnd(string timerKey, Timer timer) => SetTimer(timerKey, DateTimeWrapper.Tomorrow);
    }
}
