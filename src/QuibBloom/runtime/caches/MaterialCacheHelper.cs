/*
 * Holds the one shared MaterialCacheManager and passes calls on to it. Initialization puts a new
 * manager in place, while adding a list extends the present one or makes the first.
 */
namespace QorvModule.ResourceCacheSystem;

/// <summary>Looks of letters by name.</summary>
public static class MaterialCacheHelper
{
    public static MaterialCacheManager? MaterialCacheManager { get; private set; }

    /// <summary>Replaces all that is cached, unless no asset is given.</summary>
    public static void InitializeManually(params MaterialCacheScriptable?[]? scriptables)
    {
        // OfType drops nulls and the pattern asks for at least one survivor, so a failed Load,
        // which gives null, leaves the present manager alone.
        if (scriptables?.OfType<MaterialCacheScriptable>().ToArray() is [_, ..] given)
        {
            MaterialCacheManager = new(given);
        }
    }

    public static void AddMaterialCacheScriptable(MaterialCacheScriptable scriptable) =>
        (MaterialCacheManager ??= new()).AddMaterialCacheScriptable(scriptable);

    public static void RemoveMaterialCacheScriptable(MaterialCacheScriptable scriptable) =>
        MaterialCacheManager?.RemoveMaterialCacheScriptable(scriptable);

    /// <summary>
    /// Logs an error and gives null without a manager or for an unknown name.
    /// </summary>
    public static TextStyle? Get(string materialName) =>
        ResourcesCacheHelper.Expect(MaterialCacheManager, nameof(MaterialCacheScriptable))?.GetMaterial(materialName);
}
