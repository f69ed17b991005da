namespace QuibBloom;

/// <summary>A stopwatch on <see cref="Time.Clock"/>, so that a run on a virtual clock logs the same times every time.</summary>
public sealed class ClockWatch
{
    TimeSpan earlier;
    long? startedAt;

    public bool IsRunning => startedAt != null;

    public TimeSpan Elapsed => startedAt is { } start ? earlier + Time.Clock.GetElapsedTime(start) : earlier;

    public long ElapsedMilliseconds => (long)Elapsed.TotalMilliseconds;

    public void Start() => startedAt ??= Time.Clock.GetTimestamp();

    public void Stop()
    {
        earlier = Elapsed;
        startedAt = null;
    }

    public void Reset()
    {
        earlier = TimeSpan.Zero;
        startedAt = null;
    }

    public void Restart()
    {
        Reset();
        Start();
    }
}
