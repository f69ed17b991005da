namespace StandIn;

/// <summary>A clock that shows what it was set to, for a run in which nothing may depend on real time.</summary>
public sealed class StillClock : TimeProvider
{
    public DateTimeOffset Now { get; set; }

    public override DateTimeOffset GetUtcNow() => Now;
}
