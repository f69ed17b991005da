/*
 * Getters go through Read, which asks Preferences only for a key its dictionary lacks, and setters
 * write the dictionary and Preferences together. Each type has its own dictionary.
 */
namespace QorvModule.Utility;

/// <summary>Remembers the first answer for each key, a fallback too, and never notices writes that go around it.</summary>
public static class PreferenceCacher
{
    static readonly Dictionary<string, int> CachedInts = [];
    static readonly Dictionary<string, float> CachedFloats = [];
    static readonly Dictionary<string, string?> CachedStrings = [];

    public static int GetInt(string key, int defaultValue = 0) => Read(CachedInts, key, defaultValue, Preferences.GetInt);

    public static float GetFloat(string key, float defaultValue = 0) =>
        Read(CachedFloats, key, defaultValue, Preferences.GetFloat);

    public static string? GetString(string key, string? defaultValue = "") =>
        Read(CachedStrings, key, defaultValue, Preferences.GetString);

    public static void SetInt(string key, int value) => Preferences.SetInt(key, CachedInts[key] = value);

    public static void SetFloat(string key, float value) => Preferences.SetFloat(key, CachedFloats[key] = value);

    public static void SetString(string key, string? value) => Preferences.SetString(key, CachedStrings[key] = value);

    /// <summary>
    /// Forgets the remembered answers only; the preferences stay, and the next read loads them
    /// again.
    /// </summary>
    public static void Clear()
    {
        CachedInts.Clear();
        CachedFloats.Clear();
        CachedStrings.Clear();
    }

    /// <summary>
    /// With no stored value, GetInt("a", 5) remembers 5, and a later GetInt("a", 7) still gives 5
    /// until a set or Clear. A remembered null counts as known too.
    /// </summary>
    static T Read<T>(Dictionary<string, T> cache, string key, T fallback, Func<string, T, T> load) =>
        cache.TryGetValue(key, out var known) ? known : cache[key] = load(key, fallback);
}
