namespace StandIn;

/// <summary>A clock that runs on from a date of its own, to keep step with a game in virtual time.</summary>
public sealed class ShiftedClock(DateTimeOffset start) : TimeProvider
{
    long shift = (start - System.GetUtcNow()).Ticks;

    public override DateTimeOffset GetUtcNow() => System.GetUtcNow().AddTicks(Interlocked.Read(ref shift));

    public void Advance(TimeSpan span) => Interlocked.Add(ref shift, span.Ticks);
}
