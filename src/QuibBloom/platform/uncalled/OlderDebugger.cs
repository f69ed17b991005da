/*
 * Forwards each call unchanged to the class aliased as Present and keeps no state of its own. The
 * alias is needed because a plain Debugger inside this namespace means this very class, so the
 * calls would recurse.
 */
using Present = QorvPlatform.Diagnostics.Debugger;

namespace Zintra.Diagnostics;

/// <summary>The log under its older name. New code calls <see cref="Present"/>, where every call here ends.</summary>
public static class Debugger
{
    /// <summary>
    /// The value lives in Present, so a change made through either name shows through both.
    /// </summary>
    public static bool EnableLocalLog
    {
        get => Present.EnableLocalLog;
        set => Present.EnableLocalLog = value;
    }

    public static void SetCurrentLogLevel(LogLevel level) => Present.SetCurrentLogLevel(level);

    public static void Verbose(string message) => Present.Verbose(message);

    public static void Log(string message) => Present.Log(message);

    public static void Debug(string message) => Present.Debug(message);

    public static void Info(string message) => Present.Info(message);

    public static void Warning(string message) => Present.Warning(message);

    public static void LogWarning(string message) => Present.LogWarning(message);

    public static void Error(string message) => Present.Error(message);

    public static void LogError(string message) => Present.LogError(message);

    public static void Assert(bool condition, string message = "") => Present.Assert(condition, message);

    public static void AssertInspector(Component component) => Present.AssertInspector(component);
}
