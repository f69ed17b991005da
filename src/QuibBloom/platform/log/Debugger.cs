using System.Runtime.CompilerServices;
using StackTrace = System.Diagnostics.StackTrace;

namespace QorvPlatform.Diagnostics;

/// <summary>
/// The program's one levelled log, usable from any thread. Lines at or above the current level show on the console;
/// every line also reaches <see cref="OnSendAllowedLog"/>, unless the player has not allowed that.
/// </summary>
public static class Debugger
{
    public const string AssertPrefix = "[ASSERT]_";

    static readonly IDebuggerWriter debuggerWriter = new EngineDebuggerWriter();
    static readonly HashSet<string> allowedCategories = [];
    static IDebuggerInitializer? debuggerInitializer;
    static bool enableLocalLog;

    [ThreadStatic]
    static bool isSending;

    /// <summary>Raised on the logging thread. Lines that a subscriber logs itself go to the console only.</summary>
    public static event Action<LogLevel, string>? OnSendAllowedLog;

    public static LogLevel CurrentLogLevel { get; set; } = LogLevel.Info;

    public static int mainThreadId { get; set; }

    public static bool IsMainThread => Environment.CurrentManagedThreadId == mainThreadId;

    public static bool EnableLocalLog
    {
        get => enableLocalLog;
        set
        {
            enableLocalLog = value;
            InitializeLogLevel();
        }
    }

    /// <summary>Load phase: subsystem registration.</summary>
    public static IDebuggerInitializer DebuggerInitializer
    {
        set
        {
            debuggerInitializer = value;
            InitializeLogLevel();
            EngineLog.LineWritten -= OnLogCallbackHandler;
            EngineLog.LineWritten += OnLogCallbackHandler;
            allowedCategories.Clear();
        }
    }

    /// <summary>Load phase: before the splash screen.</summary>
    public static void OnRuntimeMethodLoad() => mainThreadId = Environment.CurrentManagedThreadId;

    public static void SetCurrentLogLevel(LogLevel level) => CurrentLogLevel = level;

    public static void SetStackTraceMode(LogLevel level, int stackTraceType) =>
        debuggerWriter.SetStackTraceMode(level, stackTraceType);

    public static void Verbose(string message) => Log(LogLevel.Verbose, message);

    public static void Debug(string message) => Log(LogLevel.Debug, message);

    public static void Info(string message) => Log(LogLevel.Info, message);

    public static void Warning(string message) => Log(LogLevel.Warning, message);

    public static void Error(string message) => Log(LogLevel.Error, message);

    public static void Log(string message) => Verbose(message);

    public static void LogWarning(string message) => Warning(message);

    public static void LogError(string message) => Error(message);

    public static void Log(LogLevel level, string message)
    {
        var line = IsMainThread ? $"M|{Time.FrameCount}|{message}" : $"T{Environment.CurrentManagedThreadId}|{message}";
        if (level < CurrentLogLevel)
        {
            InvokeSendAllowedLog(level, line);
        }
        else
        {
            // Reaches the event too, by way of the console's callback.
            debuggerWriter.Log(level, line);
        }
    }

    public static void LogWithCategory(string category, LogLevel level, string message)
    {
        if (level >= CurrentLogLevel && allowedCategories.Contains(category))
        {
            Log(level, message);
        }
    }

    /// <summary>Logs a broken assumption with the caller's stack. Never throws: the caller carries on.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    public static void Assert(bool condition, string message = "")
    {
        if (condition)
        {
            return;
        }

        var text = $"{AssertPrefix}{message.Replace(' ', '_')}\n{new StackTrace(skipFrames: 1)}";
        if (CurrentLogLevel <= LogLevel.Assert)
        {
            debuggerWriter.Log(LogLevel.Assert, text);
        }

        InvokeSendAllowedLog(LogLevel.Assert, text);
    }

    /// <summary>Does nothing: templates are code, so the compiler has already checked a component's references.</summary>
    public static void AssertInspector(Component component)
    {
    }

    static void InitializeLogLevel() => CurrentLogLevel = enableLocalLog ? LogLevel.Verbose : LogLevel.Info;

    static void OnLogCallbackHandler(string text, string stackTrace, LogKind kind) =>
        InvokeSendAllowedLog(LogLevelMethods.FromLogType(kind), text);

    static void InvokeSendAllowedLog(LogLevel level, string message)
    {
        // The blocked test and the subscribers may log; letting those lines back in would never end.
        if (isSending || debuggerInitializer == null || OnSendAllowedLog is not { } subscribers)
        {
            return;
        }

        isSending = true;
        try
        {
            if (!debuggerInitializer.IsDebuggerBlocked())
            {
                subscribers(level, message);
            }
        }
        catch (Exception error)
        {
            EngineLog.Error($"Debugger.OnSendAllowedLog failed: {error}");
        }
        finally
        {
            isSending = false;
        }
    }
}
