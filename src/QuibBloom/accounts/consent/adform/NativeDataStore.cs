/*
 * Forwards typed reads to a single store behind INativeDataStoreInterface: the phone's shared
 * preferences when there is an AndroidHost, otherwise the game's own Preferences. Callers such as
 * CMPDataAccess need not know which one answers. Each read carries its own default, and the
 * default's type settles the type of the result.
 */
namespace QorvPlatform.Cmp;

/// <summary>Reads what the consent form has stored, wherever this platform keeps it. Nothing is cached.</summary>
public static class NativeDataStore
{
    /// <summary>
    /// Chosen once, when the class is initialised, and kept from then on. AndroidHost.Current must
    /// therefore be set before the first read; a host that appears later does not change the store.
    /// </summary>
    static readonly INativeDataStoreInterface impl =
        AndroidHost.Current != null ? new AndroidNativeDataStore() : new DesktopNativeDataStore();

    public static int GetInt(string key, int defaultValue) => impl.GetInt(key, defaultValue);

    public static float GetFloat(string key, float defaultValue) => impl.GetFloat(key, defaultValue);

    public static string GetString(string key, string defaultValue) => impl.GetString(key, defaultValue);
}

public interface INativeDataStoreInterface
{
    int GetInt(string key, int defaultValue);

    float GetFloat(string key, float defaultValue);

    string GetString(string key, string defaultValue);
}

/// <summary>The app's default shared preferences.</summary>
public sealed class AndroidNativeDataStore : INativeDataStoreInterface
{
    public int GetInt(string key, int defaultValue) => Read("getInt", key, defaultValue);

    public float GetFloat(string key, float defaultValue) => Read("getFloat", key, defaultValue);

    public string GetString(string key, string defaultValue) => Read("getString", key, defaultValue);

    /// <summary>
    /// The method name and the type of defaultValue have to belong together, as getInt and an int
    /// do, since the cast throws on a value of another type. The file is named after the app:
    /// com.example.game gives com.example.game_preferences. Without a host at the time of the call,
    /// the default comes back.
    /// </summary>
    static T Read<T>(string method, string key, T defaultValue) where T : notnull => AndroidHost.Current is { } phone
        ? (T)phone.System.ReadSharedPreference($"{Application.Identifier}_preferences", method, key, defaultValue)
        : defaultValue;
}

/// <summary>The game's own preferences, where <see cref="DesktopUmpSdk"/> writes.</summary>
public sealed class DesktopNativeDataStore : INativeDataStoreInterface
{
    public int GetInt(string key, int defaultValue) => Preferences.GetInt(key, defaultValue);

    public float GetFloat(string key, float defaultValue) => Preferences.GetFloat(key, defaultValue);

    public string GetString(string key, string defaultValue) => Preferences.GetString(key, defaultValue);
}

/// <summary>Holds nothing, and says so.</summary>
public sealed class DummyNativeDataStore : INativeDataStoreInterface
{
    public int GetInt(string key, int defaultValue) => Answer(nameof(GetInt), defaultValue);

    public float GetFloat(string key, float defaultValue) => Answer(nameof(GetFloat), defaultValue);

    public string GetString(string key, string defaultValue) => Answer(nameof(GetString), defaultValue);

    /// <summary>
    /// The logged line names the method, such as GetInt, and not the key that was asked for.
    /// </summary>
    static T Answer<T>(string read, T defaultValue)
    {
        EngineLog.Info($"this is DummyNativeDataStore :: {read}");
        return defaultValue;
    }
}
