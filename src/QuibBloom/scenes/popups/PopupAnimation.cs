namespace QuibBloom;

/// <summary>The usual way in and out: a panel springs from and to the middle, anything else fades.</summary>
public sealed class PopupAnimation : Component, IAnimationHandler
{
    const float OpenFromZoom = 0.65f;
    const float CloseToZoom = 0.2f;
    const float Overshoot = 1.4f;

    // The popup is readable well before it has come to rest.
    const float FadeInShare = 0.48f;

    public Direction openDirection = Direction.Middle;
    public float openDuration = 0.25f;
    public Direction closeDirection = Direction.Middle;
    public float closeDuration = 0.15f;

    /// <summary>The part that springs, for a popup that has things fixed to the screen's edges; else all of it does.</summary>
    public SceneObject? panel;

    public enum Direction
    {
        None,
        Middle,
    }

    SceneObject Panel => panel ?? Object;

    public static PopupAnimation For(PopupKind kind) => kind == PopupKind.Large
        ? new()
        : new() { openDirection = Direction.None, closeDirection = Direction.None };

    public void Reset()
    {
        Object.Alpha = 1;
        Panel.Zoom = 1;
    }

    public IEnumerator Show() => Motion.Over(openDuration, share =>
    {
        // A panel is solid from its first frame to its last: its parts would fade one by one and show through each other.
        var springs = openDirection == Direction.Middle;
        Object.Alpha = springs ? 1 : Math.Min(share / FadeInShare, 1);
        if (springs)
        {
            Panel.Zoom = float.Lerp(OpenFromZoom, 1, Ease.OutBack.At(share, Overshoot));
        }
    });

    public IEnumerator Hide() => Motion.Over(closeDuration, share =>
    {
        var gone = Ease.InQuad.At(share);
        if (closeDirection == Direction.Middle)
        {
            Panel.Zoom = float.Lerp(1, CloseToZoom, gone);
        }
        else
        {
            Object.Alpha = 1 - gone;
        }
    });
}
