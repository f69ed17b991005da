namespace QorvPlatform;

/// <summary>The Java interface through which the plugin reports, on a thread of its own, what the player did.</summary>
public interface NativeInterfaceListener
{
    void alertButtonClicked(string positiveButton);

    void alertButtonCanceled();

    void showShareClosed(bool isCanceled);

    void takePhotoSucceeded(string filePath);

    void takePhotoCanceled();

    void selectAlbumSucceeded(string filePath);

    void selectAlbumCanceled();

    void OnPermissionGranted(int granted);
}
