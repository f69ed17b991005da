/*
 * Moves the target between 0 and its height, and ties two input curtains to the page's own
 * enabling. OnEnable raises the curtains and OnDisable drops them, whatever the position of the
 * panel.
 */
namespace QuibBloom;

/// <summary>Slides the cheat panel out at the top and back. While the page is open, no tap reaches the map.</summary>
public sealed class CheatPadOnOffHandler(SceneObject target, float height) : Component
{
    readonly Curtain curtain_Level = new() { Order = Layer.Scene + 1, Active = false };
    /// <summary>
    /// Just below the panels, so that the page itself can still be tapped; the other curtain lies
    /// just above the scene.
    /// </summary>
    readonly Curtain curtain_overlay = new() { Order = Layer.Panels - 1, Active = false };
    bool isCurrentlyShow = true;

    public void OnClickToggleButton()
    {
        target.Y = isCurrentlyShow ? height : 0;
        isCurrentlyShow = !isCurrentlyShow;
    }

    protected override void OnEnable()
    {
        // A panel left slid out comes back whenever the page is enabled.
        if (!isCurrentlyShow)
        {
            OnClickToggleButton();
        }

        // Without a map scene both curtains stay inactive.
        if (Scene.currentScene?.Get<WorldSceneHandler>() is { } map)
        {
            World.Keep(curtain_Level).Position = map.GetCurtainPosition();
            World.Keep(curtain_overlay).Position = SettingOverlayHandler.Instance?.GetCurtainPosition() ?? default;
            curtain_Level.Active = curtain_overlay.Active = true;
        }
    }

    protected override void OnDisable() => curtain_Level.Active = curtain_overlay.Active = false;
}
