namespace Engine;

public enum LogKind
{
    Error,
    Assert,
    Warning,
    Log,
    Exception,
}

/// <summary>The console that every line of the program ends up in. Any thread may write.</summary>
public static class EngineLog
{
    /// <summary>Text, stack trace (empty but for exceptions) and kind of every line, on the thread that wrote it.</summary>
    public static event Action<string, string, LogKind>? LineWritten;

    /// <summary>Where the lines are printed; null prints nothing.</summary>
    public static TextWriter? Output { get; set; } = Console.Out;

    public static void Info(string text) => Write(LogKind.Log, text);

    public static void Warning(string text) => Write(LogKind.Warning, text);

    public static void Error(string text) => Write(LogKind.Error, text);

    public static void Exception(Exception error, object? owner = null)
    {
        var cause = error.GetBaseException();
        Write(LogKind.Exception, $"{cause.GetType().Name}: {cause.Message}{(owner == null ? "" : $" (in {owner})")}",
            cause.StackTrace ?? "");
    }

    public static void Write(LogKind kind, string text, string stackTrace = "")
    {
        var line = kind == LogKind.Log ? text : $"[{kind}] {text}";
        Print(stackTrace.Length == 0 ? line : $"{line}\n{stackTrace}");
        try
        {
            LineWritten?.Invoke(text, stackTrace, kind);
        }
        catch (Exception error)
        {
            // Not through Write: the same listener would throw again.
            Print($"[{LogKind.Exception}] A log listener failed: {error}");
        }
    }

    /// <summary>Runs each listener of the action; one that throws is logged and does not keep the others from running.</summary>
    public static void Guard(Action? action)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(action))
        {
            try
            {
                listener();
            }
            catch (Exception error)
            {
                Exception(error);
            }
        }
    }

    /// <inheritdoc cref="Guard(Action?)"/>
    public static void Guard<T>(Action<T>? action, T argument)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(action))
        {
            try
            {
                listener(argument);
            }
            catch (Exception error)
            {
                Exception(error);
            }
        }
    }

    static void Print(string text)
    {
        try
        {
            Output?.WriteLine(text);
        }
        catch (IOException)
        {
            // The terminal was closed or the disk is full. The game goes on, and there is nowhere left to say so.
        }
    }
}
