/*
 * Opens the plugin's native screens and brings their answers back to the caller's callback. Each
 * kind of screen has its own PendingReply for that callback. OpenScreen registers the callback,
 * then sets the listener, then opens the screen; when the player is done, the listener's event
 * goes through Reply, which logs it and delivers the value. Permission requests follow the same
 * path without OpenScreen, and sharing an image bypasses it by starting a share intent directly.
 */
using SkiaSharp;

namespace Zintra.Native;

// The native screens, whose answers come later through a listener.
public sealed partial class AndroidExt
{
    /// <summary>
    /// Asked for before an image is shared, because the picture is first written to a file.
    /// </summary>
    const string StoragePermission = "android.permission.WRITE_EXTERNAL_STORAGE";

    readonly PendingReply<bool> alert = new();
    readonly PendingReply<bool> share = new();
    readonly PendingReply<string> photo = new();
    readonly PendingReply<string> album = new();
    readonly PendingReply<int> permissionReply = new();

    /// <summary>
    /// A missing negative button becomes an empty label, the same form that the one-button
    /// ShowAlert passes on.
    /// </summary>
    public override void SystemAlert(
        string title, string message, string positiveButton, string? negativeButton, Action<bool>? callback) =>
        ShowAlert(title, message, positiveButton, negativeButton ?? "", callback);

    public override void ShowAlert(string title, string message, string positiveButton, Action<bool>? callback) =>
        ShowAlert(title, message, positiveButton, "", callback);

    public override void ShowAlert(
        string title, string message, string positiveButton, string negativeButton, Action<bool>? callback)
    {
        // One alert at a time: while the first still waits for its answer, a second is dropped
        // with its callback uncalled, so the answer cannot reach the wrong caller.
        if (alert.IsWaiting)
        {
            EngineLog.Info("alertCallBack is not null!! 2nd call is ignored..");
            return;
        }

        var listener = new NativeInterfaceManager
        {
            onAlertButtonClicked = label => Reply($"alertButtonClickedEvent: {label}", alert, label == positiveButton),
            onAlertButtonCanceled = () => Reply("alertCanceledEvent", alert, false),
        };
        OpenScreen(alert, callback, listener, () => Plugin.showAlert(title, message, positiveButton, negativeButton));
    }

    public override void ShowShare(string title, string message)
    {
        if (ApplicationUtil.IsRuntimeAndroid)
        {
            Plugin.showShare(title, message);
        }
    }

    public override void ShowShare(string title, string message, Action<bool>? callback)
    {
        var listener = new NativeInterfaceManager { onShareClosed = isCanceled => Reply("shareClosedEvent", share, isCanceled) };
        OpenScreen(share, callback, listener, () => Plugin.showShare(title, message));
    }

    /// <summary>Android's share screen never reports its end, so the callback is called only when just the text went.</summary>
    public override void ShowShare(string title, string message, SKImage image, Action<bool>? callback)
    {
        // Without the permission the text is shared alone, by the overload that does report back
        // to the callback.
        if (!HasImageSharePermission())
        {
            ShowShare(title, message, callback);
            return;
        }

        // The name is fixed, so each share overwrites the picture of the one before.
        var file = Path.Combine(Application.DataPath, "shot.png");
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(file, png.ToArray());
        host.System.StartShareIntent("image/*", title, message, File.Exists(file) ? file : null);
    }

    public override void ChoosePhotoAlbum(Action<SKImage?>? callback) =>
        EngineLog.Error("ChoosePhotoAlbum need Native Module Installed");

    /// <summary>
    /// The callback hears only of a photo that was taken, and gets its path. Cancelling leaves a
    /// log line and delivers nothing; SelectAlbum works the same way.
    /// </summary>
    public override void TakePhoto(int width, int height, string fileName, Action<string>? callback)
    {
        var listener = new NativeInterfaceManager
        {
            onTakePhotoSucceeded = path => Reply($"takePhotoSucceededEvent: {path}", photo, path),
            onTakePhotoCanceled = () => EngineLog.Info("takePhotoCanceledEvent: "),
        };
        OpenScreen(photo, callback, listener, () => Plugin.takePhoto(width, height, fileName));
    }

    public override void SelectAlbum(int width, int height, string fileName, Action<string>? callback)
    {
        var listener = new NativeInterfaceManager
        {
            onSelectAlbumSucceeded = path => Reply($"selectAlbumSucceededEvent: {path}", album, path),
            onSelectAlbumCanceled = () => EngineLog.Info("selectAlbumCanceledEvent: "),
        };
        OpenScreen(album, callback, listener, () => Plugin.selectAlbum(width, height, fileName));
    }

    /// <summary>
    /// Has no check for the Android runtime, unlike OpenScreen, and always reaches for the plugin.
    /// </summary>
    public override void GrantPermission(string permission, Action<int>? callback)
    {
        Debugger.Verbose($"AndroidExt.GrantPermission : {permission}");
        permissionReply.Request(callback, () =>
        {
            Plugin.setListener(new NativeInterfaceManager { onPermissionGranted = OnPermissionReply });
            Plugin.grantPermission(permission);
        });
    }

    static void Reply<T>(string line, PendingReply<T> pending, T reply)
    {
        // Logged first, so the event stands in the log ahead of whatever the callback writes.
        EngineLog.Info(line);
        pending.Deliver(reply);
    }

    void OnPermissionReply(int code)
    {
        Debugger.Verbose($"AndroidExt.PermissionRequestCallback : permissionGranted - {code}");
        permissionReply.Deliver(code);
    }

    /// <summary>
    /// Off Android this does nothing at all: no screen opens, nothing is registered and the
    /// callback is not called.
    /// </summary>
    void OpenScreen<T>(PendingReply<T> pending, Action<T>? callback, NativeInterfaceManager listener, Action open)
    {
        if (ApplicationUtil.IsRuntimeAndroid)
        {
            pending.Request(callback, () =>
            {
                // Must come before open, so that the screen's events find the listener made for
                // this request.
                Plugin.setListener(listener);
                open();
            });
        }
    }

    // The main thread does not wait for the player: a permission granted later serves the next share.
    bool HasImageSharePermission()
    {
        Debugger.Verbose($"AndroidExt.HasImageSharePermission : permissionKey - {StoragePermission}");
        var state = HasPermission(StoragePermission);
        if (state == PermissionRequestable)
        {
            // The reply changes this answer only if it arrives before GrantPermission returns. A
            // later one writes to a local that has already been read, and this share goes out as
            // text.
            GrantPermission(StoragePermission, reply => state = reply);
        }

        return state == PermissionGranted;
    }
}
