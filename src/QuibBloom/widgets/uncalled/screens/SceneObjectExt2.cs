using System.Runtime.CompilerServices;

namespace VARovovi;

/// <summary>
/// Animations in one call. Each returns its tween, for a sequence or more settings, and first ends the object's last one
/// of the same kind, motion or colour. Fades act on an object with all that is below it.
/// </summary>
public static class SceneObjectExt2
{
    static readonly ConditionalWeakTable<SceneObject, StrongBox<float>> unseen = [];

    /// <param name="dur">The seconds for all turns together; a negative time repeats them for ever.</param>
    public static Tween Round(this SceneObject go, int count, float dur, bool clockwise) =>
        go.RotateTo(count * (clockwise ? -360 : 360), Math.Abs(dur))
            .Ease(Ease.Linear)
            .Loops(dur < 0 ? Tween.Endless : 1)
            .Id(Finish(MotionOf(go)));

    /// <summary>Jumps to the angle and springs back.</summary>
    public static Tween ShakeRot(this SceneObject go, float dur, float angle)
    {
        var id = Finish(MotionOf(go));
        var tilt = MathF.IEEERemainder(angle - go.Rotation, 360);
        return go.RotateBy(tilt, dur).From().Ease(Ease.OutElastic, 0.1f, 0.15f).Id(id);
    }

    public static Tween Bounce(this SceneObject go, float offsetY, int count, float period, string? tweenId = null)
    {
        var id = Finish(MotionOf(go));
        return go.MoveAlong([go.Position + new Vector2(0, offsetY), go.Position], period)
            .Ease(Ease.OutBounce)
            .Loops(count)
            .Id(tweenId ?? id);
    }

    /// <summary>Turns unseen at once, even when the fade is to begin later.</summary>
    public static Tween FadeIn(this SceneObject go, float duration, float targetAlpha = 1, Action? onComplete = null) =>
        go.FadeTo(targetAlpha, duration).From(0).Id(ColorOf(go)).OnStart(go.Activate).Then(onComplete);

    public static Tween FadeOut(this SceneObject go, float duration, bool deActivate, Action? onComplete = null) =>
        go.FadeTo(0, duration).Id(Finish(ColorOf(go))).OnStart(go.Activate).Then(() => go.Deactivate(deActivate, onComplete));

    /// <param name="count">How often it fades in and out; -1 for ever.</param>
    public static Tween Blink2(this SceneObject go, int count, float period, float alphaMax)
    {
        Tweens.Kill(ColorOf(go));
        return go.FadeIn(period / 2, alphaMax).Loops(2 * count, LoopType.Yoyo);
    }

    public static Tween ChangeColor(this SceneObject go, Color targetColor, float duration, Action? onComplete = null) =>
        go.TintTo(targetColor, duration).Id(ColorOf(go)).OnStart(go.Activate).Then(onComplete);

    /// <summary>Shows the object, also after a <see cref="Deactivate"/> that had only made it unseen.</summary>
    public static void Activate(this SceneObject go)
    {
        go.Active = true;
        if (unseen.Remove(go, out var alpha))
        {
            go.Alpha = alpha.Value;
        }
    }

    /// <param name="autoDestruct">
    /// True makes the object inactive; false only makes it unseen, so that its components run on.
    /// </param>
    public static void Deactivate(this SceneObject go, bool autoDestruct, Action? onComplete = null)
    {
        if (go.IsDestroyed)
        {
            return;
        }

        if (autoDestruct)
        {
            go.Active = false;
        }
        else
        {
            unseen.TryAdd(go, new(go.Alpha));
            go.Alpha = 0;
        }

        onComplete?.Invoke();
    }

    static string MotionOf(SceneObject go) => $"Motion_{go.Id}";

    static string ColorOf(SceneObject go) => $"Color_{go.Id}";

    static string Finish(string id)
    {
        // What is endless cannot complete, and would fight the new tween.
        Tweens.Complete(id);
        Tweens.Kill(id);
        return id;
    }
}
