/*
 * Follows the open stage from StartStageEvent to EndStageEvent, with loggingStageEvent telling
 * whether one is open. Both log a numbered funnel event for low levels and the stage name to
 * Firebase alone. A start must come before its end: an end with no open stage logs no event and
 * returns false.
 */
namespace QorvPlatform.AnalyticsBase;

// The start and the end of a stage, of which one is open at a time.
public sealed partial class AnalyticsManager
{
    /// <summary>
    /// Lies outside the funnel range, so a stage without a level number can pass it and gets no
    /// funnel event.
    /// </summary>
    public const int NoLevel = int.MaxValue;

    double startTime;
    bool loggingStageEvent;
    int lastPlayedLevel = NoLevel;

    /// <returns>False when a stage is still open; the new one takes its place all the same.</returns>
    public bool StartStageEvent(string? stage, int level)
    {
        Debugger.Verbose($"AnalyticsManager.StartStageEvent: {stage} T: {Time.Now}");
        var wasOpen = loggingStageEvent;
        if (wasOpen)
        {
            Debugger.Warning(
                "AnalyticsManager.StartStageEvent: exception stageEvent can only one at a time! : "
                + $"Profile.LastStageName : {Profile.LastStageName},  stage : {stage}");
        }
        else
        {
            loggingStageEvent = true;
            LogFunnel(Constants.ENTER_LEVEL, level);
            LogLevelName(Constants.FirRecommendEvents.LEVEL_START, stage);
        }

        // Runs for an overlapping start too, which logs no start event. Starting 3, then 4, logs
        // enter_level3 only; clearing 4 then logs cleared_level4.
        lastPlayedLevel = level;
        Profile.LastStageName = stage ?? "";
        startTime = Time.Now;
        Debugger.Verbose($"AnalyticsManager.StartStageEvent: {Profile.LastStageName} is the stage from T: {startTime}");
        return !wasOpen;
    }

    public bool EndStageEvent(bool isCleared, int level)
    {
        Debugger.Verbose($"AnalyticsManager.EndStageEvent: {Profile.LastStageName} T: {Time.Now} after {Time.Now - startTime}");
        if (!loggingStageEvent)
        {
            Debugger.Warning(
                "AnalyticsManager.EndStageEvent: exception AnalyticsManager.EndStageEvent::First, call startStageEvent");
            return false;
        }

        loggingStageEvent = false;
        // A mismatch is only reported; the funnel event below uses the level passed in, not the
        // remembered one.
        Debugger.Assert(level == lastPlayedLevel, $"level:{level} Should be lastPlayedLevel:{lastPlayedLevel}!!!");
        if (isCleared)
        {
            LogFunnel(Constants.CLEARED_LEVEL, level);
        }

        LogLevelName(Constants.FirRecommendEvents.LEVEL_END, Profile.LastStageName);
        return true;
    }

    static void LogFunnel(string step, int level)
    {
        // With a maximum of 5, level 5 gives "enter_level5", while 0, 6 and NoLevel give nothing.
        if (level is >= 1 and <= Constants.MAX_FUNNEL_LEVEL)
        {
            AnalyticsHelper.LogEvent($"{step}{level}", 1);
        }
    }

    void LogLevelName(string eventName, string? stage) =>
        LogEvent(eventName, ANALYTICS_TYPE.FIREBASE, new EventParameters().Add("level_name", stage ?? ""));
}
