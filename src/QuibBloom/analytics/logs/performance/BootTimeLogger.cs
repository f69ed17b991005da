using static QorvModule.CommonLog.Constants;

namespace QuibBloom;

/// <summary>Reports how long the game took to its first scene.</summary>
public static class BootTimeLogger
{
    static bool hasEnteredFirstScene;
    static double sessionStart;

    /// <summary>Load phase: before the splash screen. A start that stops for the terms says nothing about speed.</summary>
    public static void RegisterEvent()
    {
        if (Platform.IsTOSAgreed)
        {
            Debugger.Verbose("BootTimeLogger.RegisterEvent");
            sessionStart = Time.RealSinceStart;
            GameSceneEvent.OnDidEnter += OnDidEnter;
        }
    }

    static void OnDidEnter()
    {
        if (hasEnteredFirstScene)
        {
            return;
        }

        hasEnteredFirstScene = true;
        var sinceLaunch = (float)Time.RealSinceStart;
        var sinceSessionStart = (float)Math.Round(sinceLaunch - sessionStart, 3);
        Debugger.Verbose($"BootTimeLogger.OnDidEnter: {sinceLaunch}, {sinceSessionStart}");
        AnalyticsHelper.LogEvent(BootTimeEventName, sinceLaunch, sinceSessionStart);
        Preferences.SetFloat("boottime", sinceLaunch);
    }
}
