namespace QuibBloom;

// Overlays belong to the scene that showed them and go with it at the latest.
public static partial class Scene
{
    static readonly OrderedDictionary<string, SceneObject> overlays = [];

    /// <summary>Shows the overlay and gives its object. One that is shown already is entered again.</summary>
    public static SceneObject? ShowOverlay(string overlayName, object? param = null)
    {
        if (ScreenCache.Get(overlayName, "overlay") is not { } overlay)
        {
            return null;
        }

        overlays[overlayName] = overlay;
        overlay.Order = overlay.Get<IUIOverlay>()?.Order ?? Layer.Overlays;
        overlay.Active = true;
        Enter<IUIOverlay>(overlay, handler => handler.OnEnterUIOveray(param ?? overlay));
        return overlay;
    }

    public static void CloseOverlay(string overlayName)
    {
        if (overlays.Remove(overlayName, out var overlay))
        {
            Tell<IUIOverlay>(overlay, handler => handler.OnLeaveUIOveray());
            overlay.Active = overlays.ContainsKey(overlayName);
        }
    }

    static void CloseAllOverlays()
    {
        foreach (var name in overlays.Keys.ToArray())
        {
            CloseOverlay(name);
        }
    }
}
