/*
 * Unpacks lists of named letter styles into a NamedCache and hands out the style alone. When two
 * lists share a name, the one added first is kept.
 */
namespace QorvModule.ResourceCacheSystem;

/// <summary>The looks of letters of all the lists that it was given.</summary>
public sealed class MaterialCacheManager
{
    readonly NamedCache<TextMaterial> materialCache = new("MATERIAL", material => material.name);

    public MaterialCacheManager(params MaterialCacheScriptable[] scriptables) => scriptables.ForEach(AddMaterialCacheScriptable);

    public void AddMaterialCacheScriptable(MaterialCacheScriptable scriptable) => materialCache.Add(scriptable.materials);

    /// <summary>
    /// Goes by name, not by which list brought the entry.
    /// </summary>
    public void RemoveMaterialCacheScriptable(MaterialCacheScriptable scriptable) => materialCache.Remove(scriptable.materials);

    public TextStyle? GetMaterial(string materialName) => materialCache.Get(materialName)?.style;
}
