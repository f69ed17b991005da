using QorvModule.ResourceCacheSystem;

namespace QorvModule.Localization;

/// <summary>The older form of <see cref="FontAssetCacheScriptable"/>.</summary>
public sealed class FontCacheInfo
{
    public string[] fonts = [];
}

/// <summary>Only the name is older: its text reads as the present one, so the cache takes it as it is.</summary>
public sealed class MaterialCacheInfo : MaterialCacheScriptable;

/// <inheritdoc cref="MaterialCacheInfo"/>
public sealed class SpriteCacheInfo : SpriteCacheScriptable;
