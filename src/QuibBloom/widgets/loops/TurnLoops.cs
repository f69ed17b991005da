namespace QuibBloom;

/// <summary>Turns rays of light slowly, a quarter at a time.</summary>
public sealed class AnimateShine : LoopAnimation
{
    public float animateSec = 8;

    // Each quarter starts again from upright, which cannot be seen on rays that repeat every quarter.
    protected override Tween CreateLoop() => Object.RotateTo(90, animateSec).Ease(Ease.Linear).Forever();

    protected override void Rest() => Object.Rotation = 0;
}

/// <summary>Spins at a steady rate.</summary>
public sealed class RotationLoop : Component
{
    /// <summary>Degrees a step. Steps are fixed, so the screen's refresh rate does not matter.</summary>
    public float speed = 5;

    public float angle;

    protected override void Update()
    {
        angle = (angle + speed) % 360;
        Object.Rotation = angle;
    }
}
