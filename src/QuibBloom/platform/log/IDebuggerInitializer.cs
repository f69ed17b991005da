namespace QorvPlatform.Diagnostics;

/// <summary>Decides whether log lines may leave the device. Asked on whichever thread logs.</summary>
public interface IDebuggerInitializer
{
    bool IsDebuggerBlocked();
}
