/*
 * A static front for one shared TimeTrackerHolder that adds debug output and a history of the
 * trackers started. A flow is started, checked any number of times and ended under one key; the
 * TrackType overloads only turn the enum into its name. The work runs inside LogHelper.Guard,
 * under a place name that tells where it failed.
 */
namespace QuibBloom;

/// <summary>Times flows that span several calls, for the debug log only. Nothing here throws.</summary>
public static class TimeTrackLogger
{
    const string StartPlace = "TimeTrackLogger.StartTimeCheck";
    const string CheckPlace = "TimeTrackLogger.TimeCheckPoint";

    public enum TrackType
    {
        BeforePlatformInit,
        PlatformInit,
        LoadScene,
        SwitchScene,
        SwitchSceneWithoutLoading,
    }

    public static TimeTrackerHolder TimeTrackerHolder { get; } = new();

    public static List<TimeTracker> TimeTrackerHistories { get; } = [];

    /// <summary>
    /// The key is the enum's name, so TrackType.LoadScene and the string "LoadScene" address the
    /// same tracker.
    /// </summary>
    public static void StartTimeCheck(TrackType key, string? name = null) => StartTimeCheck(key.ToString(), name);

    public static void CheckTime(TrackType key, string endTaskName) => CheckTime(key.ToString(), endTaskName);

    public static void EndTimeCheck(TrackType key) => EndTimeCheck(key.ToString());

    public static void StartTimeCheck(string key, string? name = null) => LogHelper.Guard(StartPlace, () =>
    {
        var tracker = TimeTrackerHolder.StartTimeCheck(key, name);
        // Starting a key again replaces its tracker in the holder, but the earlier one stays
        // listed here until Clear.
        TimeTrackerHistories.Add(tracker);
        Print(tracker, "Start TimeTracking");
    });

    public static void CheckTime(string key, string endTaskName) => LogHelper.Guard(CheckPlace, () =>
    {
        if (TimeTrackerHolder.CheckTime(key, endTaskName) is { } tracker)
        {
            Print(tracker, $"{endTaskName} ({tracker.LastElapsedTime}ms)");
        }
        else
        {
            // An unknown key starts its timing at this moment; the check point itself is not
            // recorded, since there is no earlier time to measure it from.
            StartTimeCheck(key, $"{key}_AutoCreated");
        }
    });

    public static void EndTimeCheck(string key) => LogHelper.Guard(CheckPlace, () =>
    {
        // The tracker is stopped but stays under its key, so a later check still finds it, with a
        // watch that stands still.
        var tracker = TimeTrackerHolder.Stop(key) ?? throw new KeyNotFoundException($"Nothing is being timed as {key}");
        // One log per chunk of 15 times, numbered from 1: 20 check points give a "_1" with 15
        // values and a "_2" with 5.
        foreach (var (index, times) in tracker.ExportOcelinLog().Index())
        {
            LogHelper.SendCustomLog($"TimeTrack_{key}_{index + 1}", times);
        }

        Print(tracker, $"End TimeTracking (Total {tracker.TotalElapsedTime}ms)");
    });

    public static void EndWithCheck(string key)
    {
        // Comes first so that the last stretch is among the exported times. It also creates a
        // missing tracker, which EndTimeCheck would otherwise reject.
        CheckTime(key, "End Process");
        EndTimeCheck(key);
    }

    /// <summary>Does nothing: every check point is printed as it is made.</summary>
    public static void ShowLatestLogOnDebug()
    {
    }

    public static void Clear()
    {
        TimeTrackerHolder.Clear();
        TimeTrackerHistories.Clear();
    }

    static void Print(TimeTracker tracker, string text) =>
        Debugger.Verbose($"Called {tracker.Name} :: {tracker.Count} :: {text}");
}
