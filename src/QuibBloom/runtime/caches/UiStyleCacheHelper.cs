/*
 * Keeps the shared UiStyleCacheManager, which initialization replaces as a whole, and looks styles
 * up in it.
 */
namespace QorvModule.ResourceCacheSystem;

/// <summary>Looks of controls by name.</summary>
public static class UiStyleCacheHelper
{
    public static UiStyleCacheManager? UiStyleCacheManager { get; private set; }

    /// <inheritdoc cref="MaterialCacheHelper.InitializeManually"/>
    public static void InitializeManually(params UiStyleCacheScriptable?[]? scriptables)
    {
        // Nulls are dropped first; if nothing is left, the present manager stays.
        if (scriptables?.OfType<UiStyleCacheScriptable>().ToArray() is [_, ..] given)
        {
            UiStyleCacheManager = new(given);
        }
    }

    /// <summary>
    /// Gives null and logs an error before initialization too.
    /// </summary>
    public static UiStyle? Get(string name) =>
        ResourcesCacheHelper.Expect(UiStyleCacheManager, nameof(UiStyleCacheScriptable))?.GetUiStyle(name);
}
