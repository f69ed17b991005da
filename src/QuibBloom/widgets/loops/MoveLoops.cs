/*
 * Three endless moves around RestPosition, which LoopAnimation reads on waking. Enabling calls
 * CreateLoop; disabling kills the tween and calls Rest, so a changed field counts only from the
 * next start.
 */
namespace QuibBloom;

/// <summary>Bobs by a small offset.</summary>
public sealed class AnimateUpDown : LoopAnimation
{
    public Vector2 offset = new(0, 0.15f);
    public float duration = 1;

    /// <summary>
    /// duration is one way: out and back take 2 seconds by default.
    /// </summary>
    protected override Tween CreateLoop() => Sway(offset, duration, Ease.OutQuad).Forever(LoopType.Yoyo);

    protected override void Rest() => Object.Position = RestPosition;
}

/// <summary>Drifts away and back, as a pointing arrow does.</summary>
public sealed class SlightMoveLoop : LoopAnimation
{
    public Vector2 moveTo = new(0, 1);
    public float dur = 1.5f;

    /// <summary>
    /// Here dur covers both ways, so 1.5 gives 0.75 seconds each.
    /// </summary>
    protected override Tween CreateLoop() => Sway(moveTo, dur / 2, Ease.OutSine).Forever();

    protected override void Rest() => Object.Position = RestPosition;
}

/// <summary>Jumps, bounces back down and takes a breath.</summary>
public sealed class JumpLoop : LoopAnimation
{
    const float Breath = 0.1f;

    public Vector2 targetPos;
    public float upDur = 0.2f;
    public float downDur = 1;

    /// <summary>
    /// targetPos is added to RestPosition; a pass lasts 0.2 + 1 + 0.1 = 1.3 seconds by default.
    /// </summary>
    protected override Tween CreateLoop() => new Sequence()
        .Append(Object.MoveTo(RestPosition + targetPos, upDur))
        .Append(Object.MoveTo(RestPosition, downDur).Ease(Ease.OutBounce))
        .Wait(Breath)
        .Forever();

    protected override void Rest() => Object.Position = RestPosition;
}
