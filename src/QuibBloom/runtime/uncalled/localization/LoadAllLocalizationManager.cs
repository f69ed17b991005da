/*
 * Fills the inherited string table and the static font, material and sprite caches from the texts
 * of one folder. Initialize loads everything before the base class initializes. The first visible
 * character of a text decides its path: an opening brace sends its name through both asset
 * loaders, and anything else is read as strings.
 */
using QorvModule.ResourceCacheSystem;
using QorvModule.RichTextCacheSystem;

namespace QorvModule.Localization;

/// <summary>
/// Loads the whole folder of translations: a JSON array is a string file, an object lists assets for the caches.
/// </summary>
public class LoadAllLocalizationManager : BaseLocalizationManager
{
    const string Folder = "Localization";

    public override void Initialize()
    {
        LoadResources();
        base.Initialize();
    }

    public void LoadResources()
    {
        foreach (var name in Resources.TextsIn(Folder))
        {
            // A text that cannot be loaded becomes "" and takes the string path.
            var text = Resources.LoadText(name) ?? "";
            if (text.AsSpan().TrimStart().StartsWith('{'))
            {
                LoadObsoleteResource(name);
                LoadResourceByType(name);
            }
            else
            {
                localizationString.LoadStringInfosFromJson(text);
            }
        }
    }

    static void LoadObsoleteResource(string name)
    {
        if (ResourcesCacheHelper.Load<FontCacheInfo>(name) is { fonts.Length: > 0 } older)
        {
            // The older list is wrapped in the present type, so the cache takes in one form only.
            FontAssetCacheHelper.AddFontAssetCacheScriptable(new() { fontAssets = older.fonts });
        }
    }

    static void LoadResourceByType(string name)
    {
        // Nothing in the object is checked for its kind, so it is loaded as each type in turn, and
        // a list with entries decides which caches get it.
        if (ResourcesCacheHelper.Load<FontAssetCacheScriptable>(name) is { fontAssets.Length: > 0 } fonts)
        {
            FontAssetCacheHelper.AddFontAssetCacheScriptable(fonts);
        }

        if (ResourcesCacheHelper.Load<MaterialCacheScriptable>(name) is { materials.Length: > 0 } materials)
        {
            MaterialCacheHelper.AddMaterialCacheScriptable(materials);
        }

        // Either list alone is enough to register the object.
        if (ResourcesCacheHelper.Load<SpriteCacheScriptable>(name) is { } art && art.sprites.Length + art.atlases.Length > 0)
        {
            SpriteCacheHelper.AddSpriteCacheScriptable(art);
        }
    }
}
