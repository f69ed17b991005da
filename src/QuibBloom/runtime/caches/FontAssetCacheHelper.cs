/*
 * Gives the whole program one shared FontAssetCacheManager, which is null until a list is loaded
 * or added. InitializeOnLoad fills it from the settings text, the add and remove methods change it
 * later, and Get reads from it.
 */
using QorvModule.ResourceCacheSystem;

namespace QorvModule.RichTextCacheSystem;

/// <summary>The faces that a translation may ask for.</summary>
public static class FontAssetCacheHelper
{
    public const string AutoLoadKey = "autoLoadFontAsset";

    public static FontAssetCacheManager? FontAssetCacheManager { get; private set; }

    public static void InitializeOnLoad()
    {
        // Loading is on unless the configuration turns it off. Without the text the manager stays
        // as it was.
        if (Configuration.Get(AutoLoadKey, true) && ResourcesCacheHelper.Load<FontAssetCacheScriptable>() is { } shipped)
        {
            InitializeManually(shipped);
        }
    }

    /// <summary>Replaces all that is cached.</summary>
    public static void InitializeManually(params FontAssetCacheScriptable[] scriptables) =>
        FontAssetCacheManager = new(scriptables);

    /// <summary>
    /// Makes the manager on first use, so a list can be added without any initialization.
    /// </summary>
    public static void AddFontAssetCacheScriptable(FontAssetCacheScriptable scriptable) =>
        (FontAssetCacheManager ??= new()).AddFontAssetCacheScriptable(scriptable);

    public static void RemoveFontAssetCacheScriptable(FontAssetCacheScriptable scriptable) =>
        FontAssetCacheManager?.RemoveFontAssetCacheScriptable(scriptable);

    /// <summary>
    /// Null, with an error line, both for a missing manager and for an unknown face.
    /// </summary>
    public static string? Get(string fontName) =>
        ResourcesCacheHelper.Expect(FontAssetCacheManager, nameof(FontAssetCacheScriptable))?.GetFontAsset(fontName);
}
