using System.Diagnostics.CodeAnalysis;

namespace QorvModule.StoreUpdateGoogleStore;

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
public sealed record AppUpdateResult(AppUpdateInfo? Info, string Error = "")
{
    [MemberNotNullWhen(true, nameof(Info))]
    public bool IsSuccessful => Info != null;
}

public sealed record AppUpdateOptions(AppUpdateType AppUpdateType, bool AllowAssetPackDeletion)
{
    public static AppUpdateOptions ImmediateAppUpdateOptions(bool allowAssetPackDeletion) =>
        new(AppUpdateType.Immediate, allowAssetPackDeletion);

    public static AppUpdateOptions FlexibleAppUpdateOptions(bool allowAssetPackDeletion) =>
        new(AppUpdateType.Flexible, allowAssetPackDeletion);
}
