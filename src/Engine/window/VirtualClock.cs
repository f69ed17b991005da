namespace Engine;

/// <summary>
/// A wall clock that moves only when it is told to. Its local time is UTC, so a run is the same on every machine.
/// </summary>
public sealed class VirtualClock(DateTimeOffset start) : TimeProvider
{
    long ticks;

    /// <summary>Set it to turn the date forwards or back as a player could; measured durations do not notice.</summary>
    public DateTimeOffset Now { get; set; } = start;

    /// <summary>Where the player is.</summary>
    public TimeZoneInfo Zone { get; set; } = TimeZoneInfo.Utc;

    public override TimeZoneInfo LocalTimeZone => Zone;
    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => Now.ToUniversalTime();

    public override long GetTimestamp() => ticks;

    public void Advance(TimeSpan span)
    {
        Now += span;
        ticks += span.Ticks;
    }
}
