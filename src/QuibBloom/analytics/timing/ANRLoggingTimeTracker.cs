using Rusket;

namespace QuibBloom;

/// <summary>
/// Times one step, from <see cref="Get"/> to its disposal, and reports it when it took long enough to look like a hang.
/// </summary>
public sealed class ANRLoggingTimeTracker() : TimeTracker("Temp"), IPoolable
{
    public const int FirstWarnMilliSeconds = 2500;
    public const int SecondWarnMilliSeconds = 1250;

    static readonly Pool<ANRLoggingTimeTracker> pool = new();

    public static ANRLoggingTimeTracker Get(string name)
    {
        var tracker = pool.Get();
        tracker.SetName(name);
        return tracker;
    }

    public void OnPrepared()
    {
        if (!TimeTraces.Contains(StartTrace))
        {
            TimeTraces.Add(StartTrace);
        }

        Restart();
    }

    public void OnAbandoned()
    {
        CheckEnd();
        var elapsed = TotalElapsedTime;
        if (elapsed > SecondWarnMilliSeconds)
        {
            var (grade, limit) =
                elapsed > FirstWarnMilliSeconds ? ("FistWarn", FirstWarnMilliSeconds) : ("SecondWarn", SecondWarnMilliSeconds);
            AnalyticsHelper.LogEvent(
                LogHelper.AssertEvent, $"{nameof(ANRLoggingTimeTracker)}_{Name}_{grade} The process took more than {limit} ms.");
        }

        TimeTraces.Clear();
    }

    public override string ExportDebugLog() =>
        $"TimeTracker_{Name} : Total {TotalElapsedTime}ms{(Count < 3 ? "" : $"\n{DescribeTraces()}")}";

    public override void Dispose()
    {
        // One without traces is in the pool already, and would be handed to two callers.
        if (Count > 0)
        {
            pool.Abandon(this);
        }
    }
}
