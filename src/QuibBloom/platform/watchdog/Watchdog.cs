using System.Diagnostics.CodeAnalysis;
using Vessik.Implementations;

namespace Vessik;

/// <summary>Tells the loading scene whether the previous run ended in a hang.</summary>
public static class Watchdog
{
    const float StartTimeout = 9;
    const float SmallestChange = 0.01f;

    static IWatchdog? watchdog;

    /// <summary>Seconds for which the main thread may stand still.</summary>
    public static float Timeout
    {
        get => Started()?.Timeout ?? 0;
        set
        {
            if (Started() is { } started && Math.Abs(started.Timeout - value) > SmallestChange)
            {
                started.Timeout = value;
            }
        }
    }

    /// <summary>Load phase: after the first scene.</summary>
    public static void Start()
    {
        if (watchdog == null)
        {
            watchdog = AndroidHost.Current is { } android ? new AndroidWatchdog(android.Watchdog) : new DefaultWatchdog();
            watchdog.StartWatchdog(StartTimeout);
        }
    }

    public static bool TryGetStacktrace([NotNullWhen(true)] out string? stacktrace)
    {
        stacktrace = Started()?.GetStacktrace();
        return !string.IsNullOrEmpty(stacktrace);
    }

    static IWatchdog? Started()
    {
        if (watchdog == null)
        {
            EngineLog.Error("[Watchdog] Not started.");
        }

        return watchdog;
    }
}
