/*
 * Sends an "Enter" record on construction and a "Leave" record when told, measuring the time and
 * the frames shown between them. The state makes repeated calls harmless, and an instance that has
 * left can enter again. Records also carry the day's launch count and a running number shared by
 * the instances.
 */
using static QorvModule.CommonLog.Constants;
using static QorvModule.CommonLog.LogHelper;

namespace QuibBloom;

/// <summary>Brackets a screen or a step with two records, the second with its time and its frame rate.</summary>
public sealed class PerformanceInfoLogger
{
    static readonly DailyCounter connectionOrder =
        new("PERFORMANCE_INFO_LOGGER_CONNECTION_ORDER", "PERFORMANCE_INFO_LOGGER_CONNECTION_ORDER_DATE");

    /// <summary>
    /// Raised by Enter alone; Leave writes the number as it then stands.
    /// </summary>
    static int movementOrder;

    readonly ChanceClock clock = new();
    readonly string where;
    int startFrameCount;
    State state;

    public PerformanceInfoLogger(string where)
    {
        this.where = where;
        Enter();
    }

    public enum State
    {
        NONE,
        ENTERED,
        LEAVED,
    }

    /// <summary>Load phase: after the first scene. Counts the day's launches.</summary>
    public static void Initialize() => connectionOrder.Raise();

    public void Enter()
    {
        if (state == State.ENTERED)
        {
            return;
        }

        state = State.ENTERED;
        movementOrder++;
        Send("Enter", "", "");
        // Started after the record is sent, so that sending is not part of the measured time.
        clock.ResetAll();
        clock.WorkOn();
        startFrameCount = Time.ShownFrames;
    }

    public void Leave()
    {
        if (state != State.LEAVED)
        {
            state = State.LEAVED;
            Send("Leave", clock.CalcTime(), FrameRate(startFrameCount, clock));
        }
    }

    /// <summary>
    /// Frames shown since the start divided by the seconds: 120 frames in 2 seconds give 60. With
    /// no time elapsed the rate is 0, which avoids a division by zero.
    /// </summary>
    internal static string FrameRate(int startFrameCount, ChanceClock clock) =>
        TwoDecimals(clock.GetSeconds() is > 0 and var seconds ? (Time.ShownFrames - startFrameCount) / seconds : 0);

    void Send(string timing, string elapsed, string frameRate) =>
        Log(PerformanceInfoEventName, "movement", connectionOrder.Value, movementOrder, timing, where, elapsed, frameRate);
}
