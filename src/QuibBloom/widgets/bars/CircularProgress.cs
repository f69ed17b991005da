namespace QuibBloom;

/// <summary>A ring that fills clockwise from the top. At its own size it fits around a badge's plate.</summary>
public sealed class CircularProgress : SceneObject
{
    /// <summary>The shares of the whole ring that are lit at 0 and at 1, for a ring that is partly covered.</summary>
    public float startPortion, endPortion = 1;

    readonly Sprite fill = new("ring-fill") { Sweep = 0 };

    public CircularProgress() => Children.Add([new Sprite("ring-groove"), fill]);

    /// <summary>0 to 1.</summary>
    public float Percent
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            fill.Sweep = float.Lerp(startPortion, endPortion, field);
        }
    }

    public void Animate(float to, Action? onEnd, float dur = 0.3f, Ease ease = Ease.Linear) =>
        Tween.Value(Percent, to, dur, share => Percent = share).Ease(ease).Target(this).Then(onEnd);
}
