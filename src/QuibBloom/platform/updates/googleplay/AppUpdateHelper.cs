namespace QorvModule.StoreUpdateGoogleStore;

/// <summary>Holds Google Play's update manager and what it last said. Without the plugin it stays uninitialised.</summary>
public static class AppUpdateHelper
{
    /// <summary>Makes one of the plugin's managers. A phone's launcher sets it; a desktop has none.</summary>
    public static Func<IAppUpdateManager>? Plugin { get; set; }

    public static IAppUpdateManager? AppUpdateManager { get; private set; }

    public static AppUpdateInfo? AppUpdateInfo { get; private set; }

    public static bool IsInitialized => AppUpdateInfo != null;

    public static bool IsSuccess => IsInitialized;

    /// <summary>Never throws; after a failure the next call tries again.</summary>
    public static async Task InitializeAsync(CancellationToken cancellationToken)
    {
        Debugger.Verbose("AppUpdateHelper.InitializeAsync");
        if (Plugin == null)
        {
            return;
        }

        AppUpdateResult result;
        try
        {
            AppUpdateManager = Plugin();
            result = await AppUpdateManager.GetAppUpdateInfo().WaitAsync(cancellationToken);
        }
        catch (Exception error)
        {
            result = new(null, error.ToString());
        }

        if (!result.IsSuccessful)
        {
            Debugger.Error("AppUpdateHelper.InitializeAsync Failed!");
            Debugger.Error(result.Error);
            return;
        }

        AppUpdateInfo = result.Info;
        Debugger.Verbose($"AppUpdateHelper Result: {AppUpdateInfo}");
        Debugger.Verbose("AppUpdateHelper: Success");
    }

    /// <summary>Only the failure of an immediate update reaches the caller: a flexible one can wait.</summary>
    public static async Task StartUpdate(AppUpdateOptions options)
    {
        Debugger.Verbose("AppUpdateHelper.StartUpdate");
        try
        {
            if (AppUpdateManager == null || AppUpdateInfo == null)
            {
                throw new InvalidOperationException("The store has not told of an update.");
            }

            await AppUpdateManager.StartUpdate(AppUpdateInfo, options);
        }
        catch (Exception error)
        {
            Debugger.Error($"StartUpdate throw Exception! Please check! {error.Message}");
            if (options.AppUpdateType == AppUpdateType.Immediate)
            {
                throw;
            }
        }

        Debugger.Verbose("AppUpdateHelper.StartUpdate Finished");
    }
}
