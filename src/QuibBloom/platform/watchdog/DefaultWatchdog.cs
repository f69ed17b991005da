namespace Vessik.Implementations;

/// <summary>Stands in where no device watches: it remembers the time-out and never has a hang to report.</summary>
public sealed class DefaultWatchdog : IWatchdog
{
    public float Timeout
    {
        get;
        set
        {
            EngineLog.Info(FormattableString.Invariant($"[Watchdog] Timeout set to {value:F2}s"));
            field = value;
        }
    }

    public void StartWatchdog(float timeout)
    {
        Timeout = timeout;
        EngineLog.Info("[Watchdog] ANR Watchdog started.");
    }

    public string GetStacktrace() => "";
}
