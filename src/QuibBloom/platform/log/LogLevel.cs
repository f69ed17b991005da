namespace QorvPlatform.Diagnostics;

/// <summary>How much a log line matters. The console shows the lines at or above the current level.</summary>
public enum LogLevel
{
    Verbose,
    Debug,
    Info,
    Warning,
    Error,
    Assert,
    Silent,
}
