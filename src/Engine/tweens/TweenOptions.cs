namespace Engine;

/// <summary>The fluent set-up of tweens and sequences. They are extensions so that a chain keeps its type.</summary>
public static class TweenOptions
{
    /// <summary>Unless told otherwise a tween eases with OutQuad and a sequence is linear.</summary>
    /// <param name="strength">The overshoot of the back eases, the amplitude of the elastic ones.</param>
    /// <param name="period">The share of the time that one elastic swing takes.</param>
    public static T Ease<T>(this T tween, Ease ease, float strength = Easing.DefaultStrength, float period = 0) where T : Tween
    {
        tween.Curve = ease;
        tween.Strength = strength;
        tween.Period = period;
        tween.OwnCurve = null;
        return tween;
    }

    public static T Ease<T>(this T tween, Func<float, float> curve) where T : Tween
    {
        tween.OwnCurve = curve;
        return tween;
    }

    /// <summary>Waits once before the first pass.</summary>
    public static T Delay<T>(this T tween, float seconds) where T : Tween
    {
        tween.DelaySeconds = Math.Max(seconds, 0);
        return tween;
    }

    /// <param name="count">
    /// The number of passes, the way back of a yoyo counting as one; <see cref="Tween.Endless"/> for no end.
    /// </param>
    public static T Loops<T>(this T tween, int count, LoopType type = LoopType.Restart) where T : Tween
    {
        tween.LoopCount = count < 0 ? Tween.Endless : Math.Max(count, 1);
        tween.LoopKind = type;
        return tween;
    }

    public static T Forever<T>(this T tween, LoopType type = LoopType.Restart) where T : Tween =>
        tween.Loops(Tween.Endless, type);

    /// <summary>Names it for <see cref="Tweens"/>. Several tweens may share an id.</summary>
    public static T Id<T>(this T tween, string id) where T : Tween
    {
        tween.Name = id;
        return tween;
    }

    /// <summary>Says whom it belongs to. It is killed when that is a scene object or component and gets destroyed.</summary>
    public static T Target<T>(this T tween, object target) where T : Tween
    {
        tween.Subject = target;
        return tween;
    }

    /// <summary>Plays at its own pace whatever the time scale.</summary>
    public static T Unscaled<T>(this T tween) where T : Tween
    {
        tween.IsUnscaled = true;
        return tween;
    }

    /// <summary>Runs once, after the delay and before the start value is read.</summary>
    public static T OnStart<T>(this T tween, Action? callback) where T : Tween
    {
        tween.Started += callback;
        return tween;
    }

    public static T OnUpdate<T>(this T tween, Action? callback) where T : Tween
    {
        tween.Updated += callback;
        return tween;
    }

    /// <summary>Runs when it completes, and not when it is killed.</summary>
    public static T Then<T>(this T tween, Action? callback) where T : Tween
    {
        tween.Completed += callback;
        return tween;
    }

    /// <summary>
    /// Runs exactly once however it ends: killed, orphaned, or after the completion callback. The place to let go of locks.
    /// </summary>
    public static T OnKill<T>(this T tween, Action? callback) where T : Tween
    {
        tween.Killed += callback;
        return tween;
    }
}
