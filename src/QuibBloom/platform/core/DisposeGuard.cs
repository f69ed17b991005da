namespace QorvPlatform;

/// <summary>Runs one action on entering a <c>using</c> scope and another on leaving it.</summary>
public sealed class DisposeGuard : IDisposable
{
    readonly Action? end;

    public DisposeGuard(Action? start, Action? end)
    {
        start?.Invoke();
        this.end = end;
    }

    public void Dispose() => end?.Invoke();
}
