namespace QorvPlatform;

/// <summary>The Android class "com.zintra.zintraext.zintraext" and its companions, under their Java names.</summary>
public interface IAndroidPlugin
{
    /// <summary>False on a system that lacks the background tasks which the plugin needs.</summary>
    bool init();

    int GetBundleVersionCode();

    (int x, int y) GetDeviceSize();

    bool CanOpenURL(string url);

    void OpenURL(string url);

    void OpenStore(string appid);

    /// <summary>The plugin holds one listener: that of the latest request.</summary>
    void setListener(NativeInterfaceListener listener);

    void showAlert(string title, string message, string positiveButton, string negativeButton);

    void showShare(string title, string message);

    void takePhoto(int width, int height, string fileName);

    void selectAlbum(int width, int height, string fileName);

    void grantPermission(string permission);

    int HasPermission(string permission);

    /// <summary>The memory in use, in megabytes.</summary>
    long getPSS();

    int GetMediaVolume();

    void SetMediaVolume(int volume);

    void makePlusOneButton(string url, int annotation, int size, int x, int y);

    void removePlusOneButton();

    /// <summary>Of the class "WebViewChecker".</summary>
    string GetWebViewVersion();

    /// <summary>Of the plugin's application object.</summary>
    void SetListener(MemoryReporter listener);
}
