/*
 * Each class ties one key to the typed calls of PreferenceCacher and holds no value itself, so two
 * objects with the same key and type share one remembered answer. Set passes the value on but does
 * not save.
 */
using System.Globalization;

namespace QorvModule.Utility;

/// <summary>One integer of <see cref="PreferenceCacher"/>.</summary>
public sealed class CachedIntPreference(string key)
{
    public int Get(int defaultValue = 0) => PreferenceCacher.GetInt(key, defaultValue);

    public void Set(int value) => PreferenceCacher.SetInt(key, value);
}

/// <summary>One float of <see cref="PreferenceCacher"/>.</summary>
public sealed class CachedFloatPreference(string key)
{
    public float Get(float defaultValue = 0) => PreferenceCacher.GetFloat(key, defaultValue);

    public void Set(float value) => PreferenceCacher.SetFloat(key, value);
}

/// <summary>One text of <see cref="PreferenceCacher"/>.</summary>
public sealed class CachedStringPreference(string key)
{
    public string? Get(string? defaultValue = "") => PreferenceCacher.GetString(key, defaultValue);

    public void Set(string? value) => PreferenceCacher.SetString(key, value);
}

/// <summary>One date of <see cref="PreferenceCacher"/>, to the second.</summary>
public sealed class CachedDateTimePreference(string key, DateTime defaultValue)
{
    /// <summary>
    /// The cacher remembers the text and not the date, so each Get parses again; text that does not
    /// parse gives defaultValue.
    /// </summary>
    public DateTime Get() =>
        DateTime.TryParse(PreferenceCacher.GetString(key), CultureInfo.InvariantCulture, out var date) ? date : defaultValue;

    /// <summary>
    /// The invariant culture on both sides keeps dates readable after a language change. The format
    /// drops fractions: 10:15:30.750 returns as 10:15:30.
    /// </summary>
    public void Set(DateTime date) => PreferenceCacher.SetString(key, date.ToString(CultureInfo.InvariantCulture));

    public void SetNow() => Set(WallClock.Now);
}
