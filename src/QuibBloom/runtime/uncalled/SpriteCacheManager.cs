using QorvModule.ResourceCacheSystem;

namespace QorvModule.Utility;

/// <summary>A cache of pictures that a scene carries and fills by itself, apart from the shared one.</summary>
public sealed class SpriteCacheManager : SingletonComponent<SpriteCacheManager>
{
    public SpriteAtlas[] atlases = [];
    public string[] sprites = [];

    readonly ResourceCacheSystem.SpriteCacheManager cache = new();

    public Art? GetSprite(string spriteName) => cache.GetSprite(spriteName);

    protected override void Init() => cache.AddSpriteCacheScriptable(new() { atlases = atlases, sprites = sprites });
}
