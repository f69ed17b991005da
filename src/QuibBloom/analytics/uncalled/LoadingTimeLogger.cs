using static QorvModule.CommonLog.Constants;

namespace QuibBloom;

/// <summary>Reports the time from the launch to <see cref="SendLog"/>, unless the player was away in between.</summary>
public sealed class LoadingTimeLogger : ICommonLogger
{
    readonly IntPreference totalRunCounter = new("LOADING_TIME_LOGGER_TOTAL_RUN_COUNT");
    readonly DailyCounter dailyRunCounter = new("LOADING_TIME_LOGGER_DAILY_RUN_COUNT", "LOADING_TIME_LOGGER_SEND_DATE");
    bool hasBeenPaused;
    bool hasBeenSent;

    public LoadingTimeLogger()
    {
        totalRunCounter.Set(totalRunCounter.Get() + 1);
        dailyRunCounter.Raise();
        CommonLogEventSender.Register(this);
    }

    public void OnApplicationPause(bool isPaused) => hasBeenPaused |= isPaused;

    public void SendLog()
    {
        Debugger.Verbose($"LoadingTimeLogger.SendLog: hasBeenPaused {hasBeenPaused}, hasBeenSent {hasBeenSent}");
        if (!hasBeenPaused && !hasBeenSent)
        {
            hasBeenSent = true;
            AnalyticsHelper.LogEvent(
                LoadingTimeEventName, totalRunCounter.Get(), dailyRunCounter.Value, (float)Time.RealSinceStart);
        }

        // Here and not in a finalizer, which the registry's own reference would keep from ever running.
        CommonLogEventSender.Unregister(this);
    }
}
