using StackTrace = System.Diagnostics.StackTrace;

namespace QorvPlatform.Diagnostics;

/// <summary>Writes the debug log to the engine console.</summary>
public sealed class EngineDebuggerWriter : IDebuggerWriter
{
    readonly bool[] isTraced = new bool[Enum.GetValues<LogKind>().Length];

    public void Log(LogLevel level, string message)
    {
        // The debug log forwards assertions itself; as console assertions they would be reported twice.
        var kind = level == LogLevel.Assert ? LogKind.Error : level.ToLogType();
        EngineLog.Write(kind, message, isTraced[(int)kind] ? new StackTrace().ToString() : "");
    }

    /// <summary>0 attaches no stack trace to the lines of that level's kind; any other mode attaches one.</summary>
    public void SetStackTraceMode(LogLevel level, int stackTraceType) => isTraced[(int)level.ToLogType()] = stackTraceType != 0;
}
