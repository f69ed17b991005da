/*
 * Builds a timeline in which the object waits above its resting place, falls to it and then sways,
 * while the rocker turns. CreateLoop lifts the object before it adds the tweens, and Rest sets the
 * position and rotation back.
 */
namespace QuibBloom;

/// <summary>Drops a character in from above, then lets it hover and rock.</summary>
public sealed class BabyUpAndDown : LoopAnimation
{
    const float DropHeight = 8.5f;
    const float DropDelay = 0.5f;
    const float DropSeconds = 1;
    const float HoverHeight = 0.2f;
    const float HoverPause = 0.1f;

    /// <summary>What rocks; the object itself unless set.</summary>
    public SceneObject? baby;

    public float duration = 1;

    SceneObject Rocker => baby ?? Object;

    protected override Tween CreateLoop()
    {
        Object.Y += DropHeight;
        var rocking = new Sequence()
            .Append(Rocker.RotateTo(3, 1).Ease(Ease.Linear))
            .Append(Rocker.RotateTo(-6, 2).Ease(Ease.Linear))
            .Append(Rocker.RotateTo(3, 1).Ease(Ease.Linear));
        // The fall runs from 0.5 to 0.5 + 1 = 1.5, and swaying starts at 1.5, so the two don't
        // move the object at the same time.
        return new Sequence()
            .Insert(DropDelay, rocking.Forever())
            .Insert(DropDelay, Object.MoveTo(RestPosition, DropSeconds).Ease(Ease.OutBack, 0.5f))
            .Insert(DropDelay + DropSeconds, Sway(new(0, HoverHeight), duration, Ease.Linear).Wait(HoverPause).Forever());
    }

    protected override void Rest()
    {
        Object.Position = RestPosition;
        Rocker.Rotation = 0;
    }
}
