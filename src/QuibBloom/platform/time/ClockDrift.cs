namespace QorvModule.TimeUtility;

/// <summary>
/// Notices that the device's clock and the stopwatch have drifted apart. The machine has slept, through which many a stopwatch
/// stands still, or somebody has set the clock.
/// </summary>
public sealed class ClockDrift
{
    // More than two honest clocks drift in a day.
    static readonly TimeSpan Tolerance = TimeSpan.FromSeconds(10);

    readonly DateTime since = WallClock.UtcNow;
    readonly long sinceStamp = Time.Clock.GetTimestamp();

    public bool HasHappened => (WallClock.UtcNow - since - Time.Clock.GetElapsedTime(sinceStamp)).Duration() > Tolerance;
}
