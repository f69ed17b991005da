namespace QorvPlatform;

/// <summary>What the game uses of Google Play's in-app update plugin.</summary>
public interface IAppUpdateManager
{
    Task<AppUpdateResult> GetAppUpdateInfo();

    /// <summary>Ends when the store's update screen has closed.</summary>
    Task StartUpdate(AppUpdateInfo info, AppUpdateOptions options);
}

public enum AppUpdateType
{
    Flexible,
    Immediate,
}

public sealed record AppUpdateInfo(int AvailableVersionCode);

/// <summary>The store's answer: its information, or else the name of its error code.</summary>
public sealed record AppUpdateResult(AppUpdateInfo? Info, string Error = "");

public sealed record AppUpdateOptions(AppUpdateType AppUpdateType, bool AllowAssetPackDeletion = false);
