/*
 * Finds pictures in two steps: first among those already known by name, then in each atlas in
 * turn. A picture found in an atlas joins the known ones, so the next request for it skips the
 * search. Each atlas remembers which names it supplied, so that they can leave with it.
 */
namespace QorvModule.ResourceCacheSystem;

/// <summary>Pictures by name: those listed directly, then those of the atlases in the order of their registration.</summary>
public sealed class SpriteCacheManager
{
    /// <summary>
    /// The lists hold the names supplied so far. Atlases are records, so two with the same prefix
    /// are one key.
    /// </summary>
    readonly OrderedDictionary<SpriteAtlas, List<string>> atlasCache = [];
    readonly Dictionary<string, Art> spriteCache = [];

    public SpriteCacheManager(params SpriteCacheScriptable[] scriptables) => AddSpriteCacheScriptables(scriptables);

    public void AddSpriteCacheScriptables(SpriteCacheScriptable[] scriptables) => scriptables.ForEach(AddSpriteCacheScriptable);

    public void AddSpriteCacheScriptable(SpriteCacheScriptable scriptable)
    {
        foreach (var sprite in scriptable.sprites.Select(Art.Get).OfType<Art>())
        {
            spriteCache.TryAdd(sprite.Name, sprite);
        }

        // An atlas that is already registered keeps its place and its list of names.
        scriptable.atlases.ForEach(atlas => atlasCache.TryAdd(atlas, []));
    }

    public void RemoveSpriteCacheScriptable(SpriteCacheScriptable scriptable)
    {
        // Pictures taken from an atlas sit in spriteCache as well; without their names they would
        // still be found after the atlas is gone.
        var taken = scriptable.atlases.SelectMany(atlas => atlasCache.Remove(atlas, out var names) ? names : []);
        scriptable.sprites.Concat(taken).ForEach(name => spriteCache.Remove(name));
    }

    public Art? GetSprite(string spriteName)
    {
        if (spriteCache.TryGetValue(spriteName, out var known))
        {
            return known;
        }

        foreach (var (atlas, taken) in atlasCache)
        {
            if (atlas.GetSprite(spriteName) is { } sprite)
            {
                // Must go with the store below, since removal relies on this list.
                taken.Add(spriteName);
                return spriteCache[spriteName] = sprite;
            }
        }

        // A miss is not remembered: the same name searches the atlases again, and can succeed once
        // a fitting one is added.
        EngineLog.Info($"<color=red> CANNOT FIND SPRITE: {spriteName}</color>");
        return null;
    }
}
