namespace QuibBloom;

/// <summary>The game's reports to its own debug log. No analytics service hears of them.</summary>
public static class LogHelper
{
    public const string AssertEvent = "custom_assert";

    public static void SendCustomLog(string eventName, params object?[] ps) =>
        Debugger.Verbose($"<color=orange>CustomLog : {eventName}{string.Concat(ps.Select(value => $" / {value}"))} </color>");

    /// <param name="sendCrashlyticsLog">Also fails an assertion, which the crash reporter picks up.</param>
    public static void SendAssertLog(string where, string msg, bool sendCrashlyticsLog)
    {
        try
        {
            Debugger.Assert(!sendCrashlyticsLog, $"({where}) {msg}");
            SendCustomLog(AssertEvent, where, "None", msg);
        }
        catch (Exception error)
        {
            SendCustomLog("custom_assert_error", error.GetType().Name, where);
        }
    }

    /// <summary>Runs what must not fail its caller, and reports it as an assertion if it throws.</summary>
    public static void Guard(string where, Action action)
    {
        try
        {
            action();
        }
        catch (Exception error)
        {
            SendAssertLog(where, $"{error.GetType().Name} : {error.Message} | {error.StackTrace}", sendCrashlyticsLog: true);
        }
    }
}

/// <summary>The game's verbose lines. The console shows no colour.</summary>
public static class ColoredDebugger
{
    public static void Log(object? message) => Debugger.Verbose($"{message}");
}

/// <summary>A place for a developer's passing log. As shipped it writes nothing.</summary>
public static class TestLog
{
    public static void Print(string log) => TaskManager.ExecuteOnMainThread(() => PrintInternal(log));

    public static void Send(string log)
    {
    }

    static void PrintInternal(string log)
    {
    }
}
