/*
 * Turns the plugin's listener calls into delegate calls. Each method runs its matching field
 * directly on the calling thread, so a handler that needs the main thread must switch to it
 * itself. A report whose field is null is dropped.
 */
namespace QorvPlatform;

/// <summary>Passes each of the plugin's reports on to the delegate that is set for it.</summary>
public sealed class NativeInterfaceManager : NativeInterfaceListener
{
    /// <summary>
    /// Assigning a field replaces its earlier handler, and a handler stays set after a report,
    /// unlike the one-shot callback in PendingReply.
    /// </summary>
    public Action<string>? onAlertButtonClicked;
    public Action? onAlertButtonCanceled;
    public Action<bool>? onShareClosed;
    public Action<string>? onTakePhotoSucceeded;
    public Action? onTakePhotoCanceled;
    public Action<string>? onSelectAlbumSucceeded;
    public Action? onSelectAlbumCanceled;
    public Action<int>? onPermissionGranted;

    public void alertButtonClicked(string positiveButton) => onAlertButtonClicked?.Invoke(positiveButton);

    public void alertButtonCanceled() => onAlertButtonCanceled?.Invoke();

    public void showShareClosed(bool isCanceled) => onShareClosed?.Invoke(isCanceled);

    public void takePhotoSucceeded(string filePath) => onTakePhotoSucceeded?.Invoke(filePath);

    public void takePhotoCanceled() => onTakePhotoCanceled?.Invoke();

    public void selectAlbumSucceeded(string filePath) => onSelectAlbumSucceeded?.Invoke(filePath);

    public void selectAlbumCanceled() => onSelectAlbumCanceled?.Invoke();

    public void OnPermissionGranted(int granted) => onPermissionGranted?.Invoke(granted);
}
