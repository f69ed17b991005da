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

    /// <summary>Calls a static method of a plugin's class, and releases the class again whatever comes of it.</summary>
    object? CallStatic(string className, string method, object[] arguments);

    /// <summary>Calls a getter ("getInt") of the private shared preferences of that name.</summary>
    object ReadSharedPreference(string name, string method, string key, object defaultValue);

    /// <summary>Starts a send intent whose subject and title are both <paramref name="title"/>.</summary>
    void StartShareIntent(string mimeType, string title, string text, string? streamFile);
}

public readonly record struct DisplayMetrics(int widthPixels, int heightPixels, float xdpi, float ydpi);
