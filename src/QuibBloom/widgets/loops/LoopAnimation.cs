namespace QuibBloom;

/// <summary>
/// An endless tween that runs while its object is active. It moves around the place and scale that the object had when it woke,
/// so whatever is moved later should be the parent of the animated object.
/// </summary>
public abstract class LoopAnimation : Component
{
    Tween? loop;

    protected Vector2 RestPosition { get; private set; }
    protected Vector2 RestScale { get; private set; } = Vector2.One;

    public void StartAnimation()
    {
        StopAnimation();
        Rest();
        loop = CreateLoop().Target(this);
    }

    /// <summary>Leaves the object where the loop was.</summary>
    public void StopAnimation() => loop?.Kill();

    protected abstract Tween CreateLoop();

    /// <summary>Undoes what the loop changes.</summary>
    protected abstract void Rest();

    protected override void Awake() => (RestPosition, RestScale) = (Object.Position, Object.Scale);

    protected override void OnEnable() => StartAnimation();

    protected override void OnDisable()
    {
        StopAnimation();
        Rest();
    }

    protected Sequence Pulse(Vector2 peak, Vector2 back, float halfSeconds, Ease ease) => new Sequence()
        .Append(Object.ScaleTo(RestScale * peak, halfSeconds).Ease(ease))
        .Append(Object.ScaleTo(RestScale * back, halfSeconds).Ease(ease))
        .Forever();

    protected Sequence Sway(Vector2 offset, float halfSeconds, Ease ease) => new Sequence()
        .Append(Object.MoveTo(RestPosition + offset, halfSeconds).Ease(ease))
        .Append(Object.MoveTo(RestPosition, halfSeconds).Ease(ease));
}
