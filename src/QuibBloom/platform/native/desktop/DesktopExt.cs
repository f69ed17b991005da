using SkiaSharp;

namespace Zintra.Native;

/// <summary>The device as a desktop is one. What it has no screen for is answered at once, as cancelled.</summary>
public class DesktopExt : NativeInterfaceBase
{
    public override string GetCurrentLocaleID() => DeviceInfo.Region;

    /// <summary>Four digits for minor and two for patch: 20.1020.3 is 20102003.</summary>
    public override int GetBundleVersionCode() => Version.TryParse(Application.Version, out var version)
        ? (version.Major * 1000000) + (version.Minor * 100) + Math.Max(version.Build, 0)
        : 0;

    public override string VendorIdentifier() => DeviceIds.ToVendorId(DeviceIds.Stable(AdvertiserIdentifier));

    public override Vector2 GetContentSize() => new(View.PixelWidth, View.PixelHeight);

    public override Vector2 GetDeviceSize() => GetContentSize();

    public override float GetUsedMemoryByMegabytes() => (float)Environment.WorkingSet / DeviceInfo.BytesPerMegabyte;

    public override bool CanOpenURL(string url) => DesktopShell.IsWebLink(url, out _);

    public override void OpenURL(string url) => DesktopShell.OpenLink(url);

    /// <summary>A desktop has no store to look an id up in; a store page given as a web address opens.</summary>
    public override void OpenStore(string appid)
    {
        if (CanOpenURL(appid))
        {
            OpenURL(appid);
        }
        else
        {
            Debugger.Info("A desktop has no store to open");
            Platform.SetRecoverPoint("");
        }
    }

    public override void OpenReviewPage(string appid) => OpenStore(appid);

    public override void SystemAlert(
        string title, string message, string positiveButton, string? negativeButton, Action<bool>? callback) =>
        ShowAlert(title, message, positiveButton, negativeButton ?? "", callback);

    public override void ShowAlert(string title, string message, string positiveButton, Action<bool>? callback) =>
        ShowAlert(title, message, positiveButton, "", callback);

    public override void ShowAlert(
        string title, string message, string positiveButton, string negativeButton, Action<bool>? callback)
    {
        Alerts.Show(new Alert(title, message, positiveButton, negativeButton, isPositive =>
        {
            // The game's own box pauses nothing, so its recover point would swallow the player's next real return.
            Platform.SetRecoverPoint("");
            callback?.Invoke(isPositive);
        }));
    }

    public override bool HasCamera() => false;

    public override void ShowShare(string title, string message, Action<bool>? callback) => callback?.Invoke(true);

    public override void ShowShare(string title, string message, SKImage image, Action<bool>? callback) => callback?.Invoke(true);

    public override void TakePhoto(int width, int height, string fileName, Action<string>? callback) => callback?.Invoke("");

    public override void SelectAlbum(int width, int height, string fileName, Action<string>? callback) => callback?.Invoke("");

    public override void GrantPermission(string permission, Action<int>? callback) => callback?.Invoke(HasPermission(permission));
}
