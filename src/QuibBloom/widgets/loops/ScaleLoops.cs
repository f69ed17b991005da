/*
 * Endless tweens of scale, one of which also fades. Each multiplies its factors by RestScale, so
 * an object that woke at scale 2 pulses around 2. LoopAnimation starts them on enabling and calls
 * Rest on disabling, which puts back what CreateLoop changed.
 */
namespace QuibBloom;

/// <summary>Swells and shrinks like a heart.</summary>
public sealed class HeartBeatLoop : LoopAnimation
{
    public float scale = 1.1f;
    public float dur = 1.5f;

    protected override Tween CreateLoop() => Pulse(new(scale), Vector2.One, dur / 2, Ease.OutSine);

    protected override void Rest() => Object.Scale = RestScale;
}

/// <summary>A quick pulse that waits for <see cref="LoopAnimation.StartAnimation"/>.</summary>
public sealed class AnimateScaleUpAndDown : LoopAnimation
{
    public Vector2 upScale = new(1.1f);
    public float duration = 0.45f;

    /// <summary>
    /// Left empty so that enabling does not start the pulse; disabling still stops it and restores
    /// the scale.
    /// </summary>
    protected override void OnEnable() { }

    /// <summary>
    /// duration is one way here, so a whole pulse takes 0.9 seconds by default.
    /// </summary>
    protected override Tween CreateLoop() => Pulse(upScale, Vector2.One, duration, Ease.OutQuad);

    protected override void Rest() => Object.Scale = RestScale;
}

/// <summary>Squashes by turns narrower and shorter.</summary>
public sealed class BboingAnimationForSprite : LoopAnimation
{
    public float scaleFactor = 0.1f;
    public float dur = 2;

    protected override Tween CreateLoop()
    {
        var horizontal = new Vector2(1 - scaleFactor, 1);
        var vertical = new Vector2(1, 1 - scaleFactor);
        // Pulse ends each pass on vertical, so the object must begin there too, or the first pass
        // would differ from the rest. With 0.1 it swings between (1, 0.9) and (0.9, 1).
        Object.Scale = RestScale * vertical;
        return Pulse(horizontal, vertical, dur / 2, Ease.OutSine);
    }

    protected override void Rest() => Object.Scale = RestScale;
}

/// <summary>A finger that keeps tapping.</summary>
public sealed class FingerAnimation : LoopAnimation
{
    public float scale = 0.8f;
    public float dur = 1;

    protected override Tween CreateLoop() => Object.ScaleTo(RestScale * scale, dur / 2).Ease(Ease.Linear).Forever(LoopType.Yoyo);

    protected override void Rest() => Object.Scale = RestScale;
}

/// <summary>Grows while it fades, like a ripple.</summary>
public sealed class AnimateFadeScale : LoopAnimation
{
    public Vector2 scale = new(2);

    /// <summary>The alpha at the end of a pass.</summary>
    public float color;

    public float duration = 0.3f;
    public LoopType loopType = LoopType.Restart;

    protected override Tween CreateLoop() =>
        new Sequence().Append(Object.ScaleTo(RestScale * scale, duration)).Join(Object.FadeTo(color, duration)).Forever(loopType);

    protected override void Rest()
    {
        Object.Scale = RestScale;
        // Waking records only position and scale, so alpha returns to a fixed 1.
        Object.Alpha = 1;
    }
}
