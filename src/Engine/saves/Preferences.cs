using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>The values kept on this device. Until <see cref="Open"/> they live in memory only. Safe on any thread.</summary>
public static class Preferences
{
    /// <summary>The name of the save in the data folder.</summary>
    public const string FileName = "preferences.db";

    static volatile PreferenceStore store = new(null);

    /// <inheritdoc cref="SaveDamage"/>
    public static SaveDamage Damage => store.Damage;

    /// <inheritdoc cref="PreferenceStore.IsFailing"/>
    public static bool IsFailing => store.IsFailing;

    /// <inheritdoc cref="PreferenceStore.IsShutOut"/>
    public static bool IsShutOut => store.IsShutOut;

    /// <summary>Reads <paramref name="file"/> and saves into it from now on; null keeps everything in memory.</summary>
    public static void Open(string? file)
    {
        store.Dispose();
        store = new PreferenceStore(file);
    }

    /// <inheritdoc cref="PreferenceStore.EndFrame"/>
    public static void EndFrame() => store.EndFrame();

    /// <inheritdoc cref="PreferenceStore.Settle"/>
    internal static void Settle() => store.Settle();

    /// <inheritdoc cref="PreferenceStore.Dispose"/>
    public static void Close() => store.Dispose();

    public static int GetInt(string key, int defaultValue = 0) => store.Get(key) is int value ? value : defaultValue;

    public static float GetFloat(string key, float defaultValue = 0) => store.Get(key) is float value ? value : defaultValue;

    [return: NotNullIfNotNull(nameof(defaultValue))]
    public static string? GetString(string key, string? defaultValue = "") => store.Get(key) as string ?? defaultValue;

    public static void SetInt(string key, int value) => store.Set(key, value);

    public static void SetFloat(string key, float value) => store.Set(key, value);

    public static void SetString(string key, string? value) => store.Set(key, value ?? "");

    public static bool HasKey(string key) => store.Get(key) is not null;

    public static void DeleteKey(string key) => store.Delete(key);

    /// <inheritdoc cref="PreferenceStore.DeleteAll"/>
    public static void DeleteAll() => store.DeleteAll();

    /// <summary>Has everything changed up to the end of this frame written, all of it or none. Cheap; call it freely.</summary>
    public static void Save() => _ = store.Save();

    /// <inheritdoc cref="PreferenceStore.Save"/>
    public static Task<bool> SaveAsync() => store.SaveAwaited();
}
