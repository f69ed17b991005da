/*
 * Wraps a NamedCache of font faces, which lists can join and leave; lookups need the exact name,
 * and an unknown one logs an error and gives null.
 */
using QorvModule.ResourceCacheSystem;

namespace QorvModule.RichTextCacheSystem;

/// <summary>The faces of all the lists that it was given.</summary>
public sealed class FontAssetCacheManager
{
    /// <summary>
    /// A face is just its name, so it serves as its own key.
    /// </summary>
    readonly NamedCache<string> faces = new("FONT ASSET", face => face);

    public FontAssetCacheManager(params FontAssetCacheScriptable[] scriptables) =>
        scriptables.ForEach(AddFontAssetCacheScriptable);

    public void AddFontAssetCacheScriptable(FontAssetCacheScriptable scriptable) => faces.Add(scriptable.fontAssets);

    public void RemoveFontAssetCacheScriptable(FontAssetCacheScriptable scriptable) => faces.Remove(scriptable.fontAssets);

    public string? GetFontAsset(string fontName) => faces.Get(fontName);
}
