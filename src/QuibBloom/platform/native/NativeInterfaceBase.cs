/*
 * Gives each device request a virtual method with a default answer, so that an implementation
 * overrides just what its platform can do. NativeInterface holds one instance and calls it without
 * knowing which kind it is. Most defaults are constants or empty bodies, while version, identifier
 * and DPI are read from Application and DeviceInfo. A caller must not wait for a callback: of the
 * defaults that take one, only ChoosePhotoAlbum calls it.
 */
using SkiaSharp;

namespace Zintra.Native;

/// <summary>Everything the game may ask of a device, with the answers that hold where no device stands behind the call.</summary>
public class NativeInterfaceBase
{
    /// <summary>The identifier of a device that has none.</summary>
    public const string EmptyId = "empty";

    /// <summary>
    /// The codes that HasPermission and the GrantPermission callback are compared with. AndroidExt
    /// asks the player on the first and goes ahead on the second.
    /// </summary>
    public const int PermissionRequestable = 1;
    public const int PermissionGranted = 2;

    public virtual bool IsMusicPlaying() => false;

    /// <summary>
    /// Also what AndroidExt falls back on when it is not running on Android, so a change here
    /// reaches that class too.
    /// </summary>
    public virtual string GetCurrentLocaleID() => "KR";

    public virtual string GetBundleVersion() => Application.Version;

    public virtual int GetBundleVersionCode() => 0;

    public virtual int GetAndroidAPILevel() => 0;

    public virtual string GetBundleIdentifier() => Application.Identifier;

    public virtual string VendorIdentifier() => EmptyId;

    /// <summary>
    /// DeviceIds.Keep recognises this answer and stores a random id in its place; a different
    /// placeholder would be stored as if it were a real id.
    /// </summary>
    public virtual string AdvertiserIdentifier() => EmptyId;

    public virtual Vector2 GetContentSize() => Vector2.Zero;

    public virtual Vector2 GetDeviceSize() => Vector2.Zero;

    /// <summary>
    /// Says yes without looking at the url.
    /// </summary>
    public virtual bool CanOpenURL(string url) => true;

    public virtual void OpenURL(string url) { }

    public virtual void OpenStore(string appid) { }

    public virtual void OpenReviewPage(string appid) { }

    public virtual bool IsCloudAvailable() => false;

    public virtual bool SaveUserDataToCloud() => false;

    public virtual bool LoadUserDataFromCloud() => false;

    /// <summary>
    /// Leaves a log line and does not call the callback, so the player's choice never arrives.
    /// </summary>
    public virtual void SystemAlert(
        string title, string message, string positiveButton, string? negativeButton, Action<bool>? callback) =>
        EngineLog.Info($"SystemAlert {title} Fail : Not Impl.");

    /// <summary>
    /// Really opens the link, through the desktop shell, whereas OpenURL above does nothing by
    /// default.
    /// </summary>
    public virtual void ShowWebPage(string url) => DesktopShell.OpenLink(url);

    public virtual void ChoosePhotoAlbum(Action<SKImage?>? callback)
    {
        EngineLog.Info("ChoosePhotoAlbum is not implemented here");
        // Null tells the caller that no picture was chosen, so it can carry on at once.
        callback?.Invoke(null);
    }

    public virtual bool HasCamera() => true;

    public virtual void ShowShare(string title, string message) { }

    public virtual void ShowShare(string title, string message, Action<bool>? callback) { }

    public virtual void ShowShare(string title, string message, SKImage image, Action<bool>? callback) { }

    public virtual void TakePhoto(int width, int height, string fileName, Action<string>? callback) { }

    public virtual void GrantPermission(string permission, Action<int>? callback) { }

    /// <summary>
    /// Zero is neither of the two permission codes, so a caller that compares with them neither
    /// asks the player nor goes ahead.
    /// </summary>
    public virtual int HasPermission(string permission) => 0;

    public virtual void SelectAlbum(int width, int height, string fileName, Action<string>? callback) { }

    public virtual void ShowAlert(string title, string message, string positiveButton, Action<bool>? callback) { }

    public virtual void ShowAlert(
        string title, string message, string positiveButton, string negativeButton, Action<bool>? callback)
    {
    }

    public virtual float GetUsedMemoryByMegabytes() => 0;

    public virtual float GetScreenDPI() => DeviceInfo.Dpi;

    public virtual string GetWebViewVersion() => "Unknown";

    public virtual void SetPreferredMinViewSize(float width, float height) { }
}

/// <summary>A device that gives nothing but the neutral answers.</summary>
public sealed class DummyExt : NativeInterfaceBase;
