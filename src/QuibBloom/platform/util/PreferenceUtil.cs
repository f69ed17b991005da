/*
 * Stores richer types as the strings and integers that Preferences can hold, and turns them back
 * on reading. Dates go through SafeConvertUtil and objects through SimpleJsonConverter.
 */
namespace QorvPlatform.Core;

/// <summary>Dates, truth values and objects on top of the preference store. Only <c>SetAndSave</c> saves.</summary>
public static class PreferenceUtil
{
    /// <summary>
    /// Changing this makes dates already stored unreadable. Fractions of a second and the time zone
    /// are lost: 12:30:45.9 comes back as 12:30:45 of unspecified kind.
    /// </summary>
    public const string DateTimeFormat = "yyyy-MM-dd HH:mm:ss";

    public static void SetDateTime(string key, DateTime dateTime) =>
        Preferences.SetString(key, SafeConvertUtil.DateTimeToString(dateTime, DateTimeFormat));

    /// <exception cref="FormatException">The key is missing or holds no date.</exception>
    public static DateTime GetDateTime(string key) =>
        SafeConvertUtil.StringToDateTime(Preferences.GetString(key), DateTimeFormat);

    /// <exception cref="FormatException">The key exists and holds no date.</exception>
    public static DateTime GetDateTime(string key, DateTime defaultValue) =>
        Preferences.HasKey(key) ? GetDateTime(key) : defaultValue;

    /// <summary>
    /// Returns false where GetDateTime would throw, and then leaves DateTime.MinValue in the
    /// result.
    /// </summary>
    public static bool TryGetDateTime(string key, out DateTime dateTime) =>
        SafeConvertUtil.TryStringToDateTime(Preferences.GetString(key), DateTimeFormat, out dateTime);

    public static void SetBool(string key, bool value) => Preferences.SetInt(key, value ? 1 : 0);

    /// <summary>
    /// Any number but 0 reads as true.
    /// </summary>
    public static bool GetBool(string key, bool defaultValue = false) => Preferences.GetInt(key, defaultValue ? 1 : 0) != 0;

    public static void SetObject(string key, object? obj) => Preferences.SetString(key, SimpleJsonConverter.Serialize(obj));

    public static T? GetObject<T>(string key)
    {
        var json = Preferences.GetString(key);
        // Empty text is not parsed; it gives null for a class and 0 for an int.
        return json.Length == 0 ? default : SimpleJsonConverter.Deserialize<T>(json);
    }

    /// <summary>
    /// The default serves only a missing key. A key that holds empty text still gives the type's
    /// own default.
    /// </summary>
    public static T? GetObject<T>(string key, T defaultValue) => Preferences.HasKey(key) ? GetObject<T>(key) : defaultValue;

    public static void SetAndSave(string key, int value)
    {
        Preferences.SetInt(key, value);
        Preferences.Save();
    }

    public static void SetAndSave(string key, float value)
    {
        Preferences.SetFloat(key, value);
        Preferences.Save();
    }

    public static void SetAndSave(string key, string value)
    {
        Preferences.SetString(key, value);
        Preferences.Save();
    }
}
