namespace QorvModule.ResourceCacheSystem;

/// <summary>Pictures whose names come from data, such as a team's badge: an unknown name gives null and is no error.</summary>
public static class SpriteCacheHelper
{
    public static SpriteCacheManager? SpriteCacheManager { get; private set; }

    /// <summary>Adds to what is cached.</summary>
    public static void InitializeManually(params SpriteCacheScriptable?[]? scriptables)
    {
        if (scriptables?.OfType<SpriteCacheScriptable>().ToArray() is [_, ..] given)
        {
            (SpriteCacheManager ??= new()).AddSpriteCacheScriptables(given);
        }
    }

    public static void AddSpriteCacheScriptable(SpriteCacheScriptable scriptable) =>
        (SpriteCacheManager ??= new()).AddSpriteCacheScriptable(scriptable);

    public static void RemoveSpriteCacheScriptable(SpriteCacheScriptable scriptable) =>
        SpriteCacheManager?.RemoveSpriteCacheScriptable(scriptable);

    public static Art? Get(string spriteName) =>
        ResourcesCacheHelper.Expect(SpriteCacheManager, nameof(SpriteCacheScriptable))?.GetSprite(spriteName);
}
