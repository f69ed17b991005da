namespace QorvModule.ResourceCacheSystem;

/// <summary>The looks of controls of all the lists that it was made from.</summary>
public sealed class UiStyleCacheManager
{
    readonly NamedCache<UiStyle> uiStyleCache = new("UI STYLE", style => style.name);

    public UiStyleCacheManager(UiStyleCacheScriptable[] scriptables) =>
        uiStyleCache.Add(scriptables.SelectMany(scriptable => scriptable.uiStyles));

    public UiStyle? GetUiStyle(string name) => uiStyleCache.Get(name);
}
