namespace QorvPlatform;

/// <summary>What the bridge needs of Android's and Google Play's own classes, on the current activity.</summary>
public interface IAndroidSystem
{
    /// <summary>Of the default locale.</summary>
    string? Country { get; }

    string? Language { get; }

    int ApiLevel { get; }

    int NumberOfCameras { get; }

    bool HasVibrator { get; }

    /// <summary>In pixels.</summary>
    Vector2 RootViewSize { get; }

    DisplayMetrics GetDisplayMetrics();

    bool HasSystemFeature(string feature);

    /// <summary>Nothing when Play services have no advertising info.</summary>
    string? GetAdvertisingId();

    string? GetSecureSetting(string key);

    bool HasPermission(string permission);

    void RequestPermission(string permission);

    void OpenUrl(string url);

    /// <summary>Of the system service "vibrator".</summary>
    void Vibrate(long milliseconds);

    /// <summary>Starts a send intent whose subject and title are both <paramref name="title"/>.</summary>
    void StartShareIntent(string mimeType, string title, string text, string? streamFile);
}

public readonly record struct DisplayMetrics(int widthPixels, int heightPixels, float xdpi, float ydpi);
