namespace QorvModule;

/// <summary>The faces that a translation may ask for.</summary>
public static class FontAssetCacheHelper
{
    public const string AutoLoadKey = "autoLoadFontAsset";

    static readonly NamedCache<string> cache = new("FONT ASSET", nameof(FontAssetCacheScriptable), face => face);

    public static void InitializeOnLoad()
    {
        if (Configuration.Get(AutoLoadKey, true) && ResourcesCacheHelper.Load<FontAssetCacheScriptable>() is { } shipped)
        {
            InitializeManually(shipped);
        }
    }

    /// <summary>Replaces all that is cached.</summary>
    public static void InitializeManually(params FontAssetCacheScriptable[] scriptables) =>
        cache.Replace(scriptables.SelectMany(scriptable => scriptable.fontAssets));

    public static void AddFontAssetCacheScriptable(FontAssetCacheScriptable scriptable) => cache.Add(scriptable.fontAssets);

    public static void RemoveFontAssetCacheScriptable(FontAssetCacheScriptable scriptable) => cache.Remove(scriptable.fontAssets);

    public static string? Get(string fontName) => cache.Get(fontName);
}
