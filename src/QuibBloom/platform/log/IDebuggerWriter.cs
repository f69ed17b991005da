namespace QorvPlatform.Diagnostics;

/// <summary>Where the debug log's visible lines go.</summary>
public interface IDebuggerWriter
{
    void Log(LogLevel level, string message);

    void SetStackTraceMode(LogLevel level, int stackTraceType);
}
