using QorvModule.ResourceCacheSystem;
using QorvModule.RichTextCacheSystem;

namespace QorvModule.Localization;

/// <summary>
/// The shared string table. It is empty, and every key shows as itself, until <see cref="Initialize"/> is called.
/// </summary>
public static class LocalizationHelper
{
    static ILocalizationManager? manager;

    public static ILocalizationManager Manager => manager ??= new LoadAllLocalizationManager();

    /// <summary>Possible only before the first use.</summary>
    public static void SetManager(ILocalizationManager localizationManager) => manager = manager == null
        ? localizationManager
        : throw new LocalizationHelperInitializedException("ILocalizationManager already initialized");

    public static void Initialize() => Manager.Initialize();

    public static void ChangeLanguage(AppLanguage language) => Manager.ChangeLanguage(language);

    public static AppLanguage GetLanguage() => Manager.GetLanguage();

    public static void AddListener(ILocalizationListener listener) => Manager.AddListener(listener);

    public static void RemoveListener(ILocalizationListener listener) => Manager.RemoveListener(listener);

    public static string GetString(string key) => Manager.GetString(key);

    public static bool TryGetString(string key, out string message) => Manager.TryGetString(key, out message);

    public static string? GetFont(string key) => Resolve(key, FontAssetCacheHelper.Get);

    public static TextStyle? GetMaterial(string key) => Resolve(key, MaterialCacheHelper.Get);

    public static Art? GetSprite(string key) => Resolve(key, SpriteCacheHelper.Get);

    static T? Resolve<T>(string key, Func<string, T?> cache) where T : class =>
        GetString(key) is var name && string.IsNullOrWhiteSpace(name) ? null : cache(name);
}

/// <summary>The shared manager was to be replaced after its first use.</summary>
public sealed class LocalizationHelperInitializedException(string message) : Exception(message);
