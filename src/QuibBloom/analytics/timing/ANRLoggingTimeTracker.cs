namespace QuibBloom;

/// <summary>
/// Times one step, from <see cref="Get"/> to its disposal, and reports it when it took long enough to look like a hang.
/// </summary>
public sealed class ANRLoggingTimeTracker : IDisposable
{
    public const int FirstWarnMilliSeconds = 2500;
    public const int SecondWarnMilliSeconds = 1250;

    readonly long start = Time.Clock.GetTimestamp();

    public string Name { get; private init; } = "";

    public static ANRLoggingTimeTracker Get(string name) => new() { Name = name };

    public void Dispose()
    {
        var elapsed = (long)Time.Clock.GetElapsedTime(start).TotalMilliseconds;
        Debugger.Verbose($"{Name} :: End Process after {elapsed} ms");
        if (elapsed > SecondWarnMilliSeconds)
        {
            var (grade, limit) =
                elapsed > FirstWarnMilliSeconds ? ("FistWarn", FirstWarnMilliSeconds) : ("SecondWarn", SecondWarnMilliSeconds);
            AnalyticsHelper.LogEvent(
                "custom_assert", $"{nameof(ANRLoggingTimeTracker)}_{Name}_{grade} The process took more than {limit} ms.");
        }
    }
}
