namespace QorvModule.ResourceCacheSystem;

/// <summary>The pictures whose names begin alike; the empty prefix stands for all of them.</summary>
public sealed record SpriteAtlas(string prefix)
{
    public Art? GetSprite(string name) =>
        name.StartsWith(prefix, StringComparison.Ordinal) && Art.Has(name) ? Art.Get(name) : null;
}

/// <summary>A look of letters that can be asked for by name.</summary>
public sealed record TextMaterial(string name, TextStyle style);

/// <summary>A control's background picture with the letters that go on it.</summary>
public sealed record UiStyle(string name, string? background, TextStyle? text);

/// <summary>A settings text that lists pictures by name, and atlases to take others from on demand.</summary>
public class SpriteCacheScriptable
{
    public SpriteAtlas[] atlases = [];
    public string[] sprites = [];
}

/// <summary>A settings text that lists looks of letters.</summary>
public class MaterialCacheScriptable
{
    public TextMaterial[] materials = [];
}

/// <summary>A settings text that lists faces as <see cref="TextStyle.Font"/> takes them.</summary>
public sealed class FontAssetCacheScriptable
{
    public string[] fontAssets = [];
}

/// <summary>A settings text that lists looks of controls.</summary>
public sealed class UiStyleCacheScriptable
{
    public UiStyle[] uiStyles = [];
}
