namespace QorvPlatform;

/// <summary>Feeds the debug log to the crash reporter, and reports assertions as non-fatal errors.</summary>
public static class CrashlyticsInitializer
{
    static IFirebaseSdk Sdk => FirebaseInitializer.Sdk;

    /// <summary>Load phase: before the first scene.</summary>
    public static void OnRuntimeMethodLoad()
    {
        Debugger.OnSendAllowedLog += ConsumeLog;

        // A headless game is a guest in the process of a test or a tool, whose crashes are not the game's.
        if (!Application.IsHeadless)
        {
            AppDomain.CurrentDomain.UnhandledException += OnUnresolvedExceptionHandler;
        }

        FirebaseInitializer.InvokeWithInitSafety(() =>
        {
            Sdk.SetCrashUserId(Profile.VID);
            Sdk.SetCrashCustomKey("it", Profile.InstallTimeStr);
            Sdk.SetCrashCustomKey("iv", Profile.InstallVersion + Profile.InstallPrefix);
        });
    }

    public static void ReportCrashlyticsNonFatal(Exception error) =>
        FirebaseInitializer.InvokeWithInitSafety(() => Sdk.ReportNonFatal(error));

    static void ConsumeLog(LogLevel level, string message)
    {
        if (level == LogLevel.Assert)
        {
            ReportCrashlyticsNonFatal(new Exception(message));
        }
        else
        {
            FirebaseInitializer.InvokeWithInitSafety(() => Sdk.LogToCrashReport(message));
        }
    }

    static void OnUnresolvedExceptionHandler(object sender, UnhandledExceptionEventArgs args)
    {
        try
        {
            if (args.ExceptionObject.GetType() == typeof(Exception))
            {
                ReportCrashlyticsNonFatal((Exception)args.ExceptionObject);
            }
        }
        catch (Exception)
        {
            EngineLog.Info("CrashlyticsInitializer.OnUnresolvedExceptionHandler:: Failed to resolve exception");
        }
    }
}
