namespace Engine;

/// <summary>Movements that are not a straight line: arcs, paths, and punches and shakes, which end where they began.</summary>
public static class MotionTweens
{
    // Unrelated rates, so that a shake never looks like a circle or a line, without needing chance.
    const float ShakeRateX = 1;
    const float ShakeRateY = 1.37f;

    /// <summary>A throw that rises <paramref name="height"/> above the straight way at its middle.</summary>
    public static Tween<Vector2> ArcTo(this SceneObject obj, Vector2 position, float height, float seconds) =>
        obj.MoveTo(position, seconds).Arc(new Vector2(0, height)).Ease(Ease.Linear);

    /// <summary>Bends any movement so that its middle lies <paramref name="bulge"/> off the straight way.</summary>
    public static Tween<Vector2> Arc(this Tween<Vector2> move, Vector2 bulge) =>
        move.Along((from, to, t) => Vector2.Lerp(from, to, t) + bulge * (4 * t * (1 - t)));

    /// <summary>Follows a smooth curve from where the object is through all the points.</summary>
    public static Tween<Vector2> MoveAlong(this SceneObject obj, Vector2[] points, float seconds) =>
        obj.MoveTo(points[^1], seconds).Through(points[..^1]);

    /// <summary>Leads any movement through these points on a smooth curve.</summary>
    public static Tween<Vector2> Through(this Tween<Vector2> move, params Vector2[] points)
    {
        Spline? path = null;
        return move.Along((from, to, t) => (path ??= new Spline([from, .. points, to])).At(t));
    }

    public static Tween<Vector2> Punch(this SceneObject obj, Vector2 distance, float seconds, int swings = 3) =>
        obj.MoveBy(distance, seconds).Ease(t => Ring(t, swings));

    public static Tween<Vector2> PunchScale(this SceneObject obj, float amount, float seconds, int swings = 3) =>
        obj.ScaleTo(amount, seconds).Relative().Ease(t => Ring(t, swings));

    public static Tween<float> PunchRotation(this SceneObject obj, float degrees, float seconds, int swings = 3) =>
        obj.RotateBy(degrees, seconds).Ease(t => Ring(t, swings));

    public static Tween<Vector2> Shake(this SceneObject obj, float distance, float seconds, int swings = 10) =>
        obj.MoveBy(Vector2.Zero, seconds).Ease(Ease.Linear).Along((rest, _, t) =>
        {
            var angle = t * swings * MathF.PI;
            return rest + new Vector2(MathF.Sin(angle * ShakeRateX), MathF.Sin(angle * ShakeRateY)) * (distance * (1 - t));
        });

    /// <summary>Swings to either side of 0 and dies away; the first swing reaches about 1.</summary>
    static float Ring(float t, int swings)
    {
        var firstPeak = 0.5f / Math.Max(swings, 1);
        var left = (1 - t) / (1 - firstPeak);
        return MathF.Sin(t * swings * MathF.PI) * left * left;
    }
}
