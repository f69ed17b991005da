/*
 * Maps each key to one running or stopped TimeTracker and forwards the calls to it through With,
 * which makes an unknown key a null result instead of an exception.
 */
namespace QuibBloom;

/// <summary>Time trackers by key. Each call gives the tracker that it concerned, or null for an unknown key.</summary>
public sealed class TimeTrackerHolder
{
    readonly Dictionary<string, TimeTracker> TimeTrackers = [];

    /// <summary>
    /// A tracker already under the key is replaced, neither stopped nor disposed, so whoever still
    /// holds it can go on reading it.
    /// </summary>
    public TimeTracker StartTimeCheck(string key, string? name = null) => TimeTrackers[key] = new TimeTracker(name ?? key);

    public TimeTracker? GetTimeTracker(string key) => TimeTrackers.GetValueOrDefault(key);

    public TimeTracker? CheckTime(string key, string endTaskName) => With(key, tracker => tracker.CheckPoint(endTaskName));

    public TimeTracker? Stop(string key) => With(key, tracker => tracker.Stop());

    public TimeTracker? Restart(string key) => With(key, tracker => tracker.Restart());

    public TimeTracker? EndTimeTracking(string key) => With(key, tracker =>
    {
        tracker.Stop();
        // Only the key goes; the tracker keeps its traces for the log below and for the caller.
        TimeTrackers.Remove(key);
        Debugger.Verbose(tracker.ExportDebugLog());
    });

    public void Clear()
    {
        foreach (var tracker in TimeTrackers.Values)
        {
            tracker.Dispose();
        }

        TimeTrackers.Clear();
    }

    TimeTracker? With(string key, Action<TimeTracker> action)
    {
        // A miss leaves tracker null and skips the action. The tracker is fetched beforehand, so
        // an action may remove its own key.
        if (TimeTrackers.TryGetValue(key, out var tracker))
        {
            action(tracker);
        }

        return tracker;
    }
}
