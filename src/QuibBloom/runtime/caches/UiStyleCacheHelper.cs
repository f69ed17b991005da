namespace QorvModule;

/// <summary>Looks of controls by name.</summary>
public static class UiStyleCacheHelper
{
    static readonly NamedCache<UiStyle> cache = new("UI STYLE", nameof(UiStyleCacheScriptable), style => style.name);

    /// <inheritdoc cref="MaterialCacheHelper.InitializeManually"/>
    public static void InitializeManually(params UiStyleCacheScriptable?[]? scriptables)
    {
        if (scriptables?.OfType<UiStyleCacheScriptable>().ToList() is [_, ..] given)
        {
            cache.Replace(given.SelectMany(scriptable => scriptable.uiStyles));
        }
    }

    public static UiStyle? Get(string name) => cache.Get(name);
}
