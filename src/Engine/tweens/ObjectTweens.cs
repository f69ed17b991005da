/*
 * Builds tweens that read and write a property of a scene object through a pair of lambdas.
 * Methods with a fixed goal pass these to Tween.To and tie the result to the object with Target;
 * the By methods reuse them and make the goal a distance with Relative. Unless From fixes the
 * start, the getter runs when the tween first applies, so a tween queued behind another starts
 * where that one ended.
 */
namespace Engine;

/// <summary>
/// Tweens of a scene object's own properties. They end with the object. Positions are local unless the name says world.
/// </summary>
public static class ObjectTweens
{
    public static Tween<Vector2> MoveTo(this SceneObject obj, Vector2 position, float seconds) =>
        Tween.To(() => obj.Position, value => obj.Position = value, position, seconds).Target(obj);

    /// <summary>
    /// From (2, 0), a distance of (3, 0) makes the goal (5, 0).
    /// </summary>
    public static Tween<Vector2> MoveBy(this SceneObject obj, Vector2 distance, float seconds) =>
        obj.MoveTo(distance, seconds).Relative();

    /// <summary>
    /// The setter reads the position anew at each write and replaces only X, so a tween of Y can
    /// run alongside.
    /// </summary>
    public static Tween<float> MoveXTo(this SceneObject obj, float x, float seconds) =>
        Tween.To(() => obj.Position.X, value => obj.Position = obj.Position with { X = value }, x, seconds).Target(obj);

    public static Tween<float> MoveYTo(this SceneObject obj, float y, float seconds) =>
        Tween.To(() => obj.Position.Y, value => obj.Position = obj.Position with { Y = value }, y, seconds).Target(obj);

    public static Tween<Vector2> ScaleTo(this SceneObject obj, Vector2 scale, float seconds) =>
        Tween.To(() => obj.Scale, value => obj.Scale = value, scale, seconds).Target(obj);

    /// <summary>
    /// With Relative the number is added to both axes, not multiplied: a scale of 1 and 0.2 give
    /// 1.2.
    /// </summary>
    public static Tween<Vector2> ScaleTo(this SceneObject obj, float scale, float seconds) =>
        obj.ScaleTo(new Vector2(scale), seconds);

    /// <summary>Takes the angle as it is written: from 0, 720 is two whole turns.</summary>
    public static Tween<float> RotateTo(this SceneObject obj, float degrees, float seconds) =>
        Tween.To(() => obj.Rotation, value => obj.Rotation = value, degrees, seconds).Target(obj);

    public static Tween<float> RotateBy(this SceneObject obj, float degrees, float seconds) =>
        obj.RotateTo(degrees, seconds).Relative();

    public static Tween<float> FadeTo(this SceneObject obj, float alpha, float seconds) =>
        Tween.To(() => obj.Alpha, value => obj.Alpha = value, alpha, seconds).Target(obj);

    public static Tween<Color> TintTo(this SceneObject obj, Color tint, float seconds) =>
        Tween.To(() => obj.Tint, value => obj.Tint = value, tint, seconds).Target(obj);

    /// <inheritdoc cref="Tweens.KillOf"/>
    public static void KillTweens(this SceneObject obj) => Tweens.KillOf(obj);
}
