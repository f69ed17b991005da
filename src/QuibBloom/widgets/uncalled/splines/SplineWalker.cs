/*
 * Each frame turns the elapsed time into a share of the pass, folds an overshoot back at either
 * end, and places the object there in world space.
 */
namespace QuibBloom;

public enum SplineWalkerMode
{
    Once,
    Loop,
    PingPong,
}

/// <summary>Moves its object along a spline.</summary>
public sealed class SplineWalker(BezierSpline spline) : Component
{
    /// <summary>Seconds for one pass.</summary>
    public float duration = 1;

    public bool lookForward;
    public SplineWalkerMode mode;
    public float progress;
    public bool goingForward = true;

    protected override void Update()
    {
        // A duration of zero would divide by zero; the frame's own time stands in as the least
        // divisor.
        progress += (goingForward ? Time.Delta : -Time.Delta) / Math.Max(duration, Time.UnscaledDelta);
        if (progress < 0)
        {
            progress = -progress;
            goingForward = true;
        }
        else if (progress > 1)
        {
            (progress, goingForward) = mode switch
            {
                SplineWalkerMode.Loop => (progress - 1, true),
                SplineWalkerMode.PingPong => (2 - progress, false),
                _ => (1, true),
            };
        }

        Object.WorldPosition = spline.GetPoint(progress);
        if (lookForward)
        {
            // The heading is a world angle, so the difference is added to Rotation, which keeps a
            // turned parent from skewing it.
            Object.Rotation += spline.GetHeading(progress) - Object.WorldRotation;
        }
    }
}
