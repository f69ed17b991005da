/*
 * Passes the game's device requests to one NativeInterfaceBase, picked on first use: AndroidExt
 * where an Android host is present, DesktopExt otherwise. Plain queries are forwarded as they are.
 * Alerts, shares, photo screens, links and the review page go through Opening, which sets a
 * recover point on Platform before it hands out the implementation. Country, display metrics and
 * DPI are cached in static fields; the last two come from AndroidHost and DeviceInfo, not from the
 * implementation.
 */
using SkiaSharp;
using Zintra.Native;

namespace Zintra;

/// <summary>
/// The one door to the device. An alert's callback gets true for the positive button and false for anything else;
/// a share's callback gets true when it was cancelled.
/// </summary>
public static class NativeInterface
{
    /// <summary>
    /// The screen diagonal from which IsTablet says yes; exactly this length counts.
    /// </summary>
    const float TabletInches = 6;

    static NativeInterfaceBase? impl;
    /// <summary>
    /// Empty means not known yet, so an implementation that answers with an empty string is asked
    /// again on the next call.
    /// </summary>
    static string currentLocaleID = "";
    static DisplayMetrics? displayMetrics;
    /// <summary>
    /// Zero means not measured yet. Any other value stays for the rest of the run.
    /// </summary>
    static float screenDPI;

    /// <summary>Nothing off Android.</summary>
    public static DisplayMetrics? DisplayMetrics => displayMetrics ??= AndroidHost.Current?.System.GetDisplayMetrics();

    /// <summary>
    /// For frequent readers: only the first read goes through GetScreenDPI, which works the density
    /// out anew on each call.
    /// </summary>
    public static float ScreenDPI => screenDPI != 0 ? screenDPI : screenDPI = GetScreenDPI();

    /// <summary>Settable so that a test can put the player into another country or onto another device.</summary>
    internal static NativeInterfaceBase Implementation
    {
        // The host is looked at only while impl is null. An Android host that appears after the
        // first use no longer changes the choice, so it must be in place before anything here asks
        // for the implementation.
        get => impl ??= AndroidHost.Current is { } android ? new AndroidExt(android) : new DesktopExt();
        set
        {
            impl = value;
            // Without this the former implementation's country would still be returned. The
            // metrics and the DPI can stay, because they do not depend on the implementation.
            currentLocaleID = "";
        }
    }

    /// <summary>The device's country, such as "DE". Asked once a run.</summary>
    public static string GetCurrentLocaleID() =>
        currentLocaleID.Length > 0 ? currentLocaleID : currentLocaleID = Implementation.GetCurrentLocaleID();

    /// <summary>
    /// An answer of "empty" is replaced by Profile.UUID. Nothing is stored under the device id's
    /// key here, unlike in StaticAdvertiserIdentifier.
    /// </summary>
    public static string AdvertiserIdentifier() =>
        Implementation.AdvertiserIdentifier() is not NativeInterfaceBase.EmptyId and var id ? id : Profile.UUID;

    /// <summary>The advertising id as it was first seen, or a random id that is kept in its place.</summary>
    public static string StaticAdvertiserIdentifier() => Preferences.HasKey(DeviceIds.Key)
        ? Preferences.GetString(DeviceIds.Key)
        : DeviceIds.Keep(Implementation.AdvertiserIdentifier());

    /// <summary>
    /// The vertical density of the Android screen; where there are no metrics, the window's density
    /// or the desktop default from DeviceInfo.
    /// </summary>
    public static float GetScreenDPI() => DisplayMetrics?.ydpi ?? DeviceInfo.Dpi;

    /// <summary>
    /// Turns pixels into inches on each axis and measures the diagonal. 1200 x 1920 pixels at 240
    /// per inch are 5 x 8 inches, about 9.4 across, so a tablet; 1080 x 1920 at 480 are 2.25 x 4,
    /// about 4.6, so not. Without metrics the answer is false.
    /// </summary>
    public static bool IsTablet() =>
        DisplayMetrics is { } screen
        && float.Hypot(screen.widthPixels / screen.xdpi, screen.heightPixels / screen.ydpi) >= TabletInches;

    public static bool IsMusicPlaying() => Implementation.IsMusicPlaying();

    public static string GetBundleVersion() => Implementation.GetBundleVersion();

    public static string GetBundleIdentifier() => Implementation.GetBundleIdentifier();

    public static int GetBundleVersionCode() => Implementation.GetBundleVersionCode();

    public static int GetAndroidAPILevel() => Implementation.GetAndroidAPILevel();

    public static string VendorIdentifier() => Implementation.VendorIdentifier();

    public static float GetUsedMemoryByMegabytes() => Implementation.GetUsedMemoryByMegabytes();

    public static string GetWebViewVersion() => Implementation.GetWebViewVersion();

    public static Vector2 GetContentSize() => Implementation.GetContentSize();

    public static Vector2 GetDeviceSize() => Implementation.GetDeviceSize();

    public static bool CanOpenURL(string url) => Implementation.CanOpenURL(url);

    public static bool IsCloudAvailable() => Implementation.IsCloudAvailable();

    public static bool HasCamera() => Implementation.HasCamera();

    /// <summary>
    /// The answer is a code to compare with PermissionRequestable and PermissionGranted, not a yes
    /// or no.
    /// </summary>
    public static int HasPermission(string permission) => Implementation.HasPermission(permission);

    public static void GrantPermission(string permission, Action<int>? callback) =>
        Implementation.GrantPermission(permission, callback);

    public static void OpenStore(string appid) => Implementation.OpenStore(appid);

    public static void SetPreferredMinViewSize(float width, float height) =>
        Implementation.SetPreferredMinViewSize(width, height);

    public static void SystemAlert(
        string title, string message, string positiveButton, string? negativeButton, Action<bool>? callback) =>
        Opening("alert").SystemAlert(title, message, positiveButton, negativeButton, callback);

    public static void ShowAlert(string title, string message, string positiveButton, Action<bool>? callback) =>
        Opening("showalert").ShowAlert(title, message, positiveButton, callback);

    public static void ShowAlert(
        string title, string message, string positiveButton, string negativeButton, Action<bool>? callback) =>
        Opening("showalert").ShowAlert(title, message, positiveButton, negativeButton, callback);

    public static void OpenURL(string url) => Opening("openurl").OpenURL(url);

    public static void OpenReviewPage(string appid) => Opening("openReviewPage").OpenReviewPage(appid);

    public static void ShowWebPage(string url) => Opening("webpage").ShowWebPage(url);

    public static void ChoosePhotoAlbum(Action<SKImage?>? callback) => Opening("photoalbum").ChoosePhotoAlbum(callback);

    public static void ShowShare(string title, string message) => Opening("showshare").ShowShare(title, message);

    public static void ShowShare(string title, string message, Action<bool>? callback) =>
        Opening("showshare").ShowShare(title, message, callback);

    public static void ShowShare(string title, string message, SKImage image, Action<bool>? callback) =>
        Opening("showshare").ShowShare(title, message, image, callback);

    public static void TakePhoto(int width, int height, string fileName, Action<string>? callback) =>
        Opening("takephoto").TakePhoto(width, height, fileName, callback);

    public static void SelectAlbum(int width, int height, string fileName, Action<string>? callback) =>
        Opening("selectalbum").SelectAlbum(width, height, fileName, callback);

    static NativeInterfaceBase Opening(string recoverPoint)
    {
        // Comes before the implementation is returned, and callers invoke their method on that
        // result, so the recover point is set by the time the screen opens.
        Platform.SetRecoverPoint(recoverPoint);
        return Implementation;
    }
}
