namespace QorvModule;

/// <summary>Looks of letters by name.</summary>
public static class MaterialCacheHelper
{
    static readonly NamedCache<TextMaterial> cache = new("MATERIAL", nameof(MaterialCacheScriptable), material => material.name);

    /// <summary>Replaces all that is cached, unless no asset is given.</summary>
    public static void InitializeManually(params MaterialCacheScriptable?[]? scriptables)
    {
        if (scriptables?.OfType<MaterialCacheScriptable>().ToList() is [_, ..] given)
        {
            cache.Replace(given.SelectMany(scriptable => scriptable.materials));
        }
    }

    public static void AddMaterialCacheScriptable(MaterialCacheScriptable scriptable) => cache.Add(scriptable.materials);

    public static void RemoveMaterialCacheScriptable(MaterialCacheScriptable scriptable) => cache.Remove(scriptable.materials);

    public static TextStyle? Get(string materialName) => cache.Get(materialName)?.style;
}
