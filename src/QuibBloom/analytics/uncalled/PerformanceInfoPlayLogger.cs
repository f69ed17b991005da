/*
 * Samples the frame rate in consecutive windows of LOGGING_SECONDS and logs one event per window.
 * The constructor starts the loop without awaiting it, AddMoveCount feeds the move total that it
 * reads, and Finish reaches it through the cancellation token.
 */
using static QorvModule.CommonLog.Constants;
using static QorvModule.CommonLog.LogHelper;

namespace QuibBloom;

/// <summary>Reports the frame rate of a play every ten seconds, until <see cref="Finish"/>.</summary>
public sealed class PerformanceInfoPlayLogger
{
    public const int LOGGING_SECONDS = 10;

    /// <summary>
    /// Raised once per logger, so all events of one play carry the same number.
    /// </summary>
    readonly int order =
        new DailyCounter("PERFORMANCE_INFO_PLAY_LOGGER_ORDER", "PERFORMANCE_INFO_PLAY_LOGGER_ORDER_DATE").Raise();

    readonly CancellationTokenSource tokenSource = new();
    int moveCount;
    FinishReason finishReason;

    public PerformanceInfoPlayLogger() => Sample().Forget();

    public enum FinishReason
    {
        EXIT = -1,
        NONE = 0,
        CLEAR = 1,
    }

    public void AddMoveCount(int count) => moveCount += count;

    public void Finish(FinishReason reason)
    {
        finishReason = reason;
        tokenSource.Cancel();
    }

    async Task Sample()
    {
        // Counts nominal time, 10, 20, 30 and so on, rather than measuring it. The frame count and
        // the clock are taken anew in each window, while moveCount runs on over the whole play.
        for (var seconds = LOGGING_SECONDS; ; seconds += LOGGING_SECONDS)
        {
            var startFrameCount = Time.ShownFrames;
            var clock = new ChanceClock();
            clock.WorkOn();
            await Frame.Delay(LOGGING_SECONDS, tokenSource.Token);
            var frameRate = PerformanceInfoLogger.FrameRate(startFrameCount, clock);
            Log(
                PerformanceInfoEventName,
                "performance", order, seconds, BrimwellStage.StageName, moveCount, frameRate, (int)finishReason);
        }
    }
}
