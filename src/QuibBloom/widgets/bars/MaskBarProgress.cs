namespace QuibBloom;

/// <summary>The bar of the popups: a groove that fills with sap, and room for a caption such as "3 / 5".</summary>
public sealed class MaskBarProgress : SceneObject
{
    const float Rim = 0.09f;

    /// <summary>The seconds that <see cref="SetProgress"/> takes unless it is told.</summary>
    public float dur = 0.5f;

    readonly Sprite groove;
    readonly SlicedBarProgress fill;

    public MaskBarProgress(float width, float height = 0.62f)
    {
        var inner = width - 2 * Rim;
        groove = Add(new Sprite("bar") { Size = new(width, height) });
        fill = Add(new SlicedBarProgress("bar-fill", 0, inner) { X = -inner / 2, Height = height - 2 * Rim });
        Caption = Add(new Label("", Lettering.Counter with { Size = height * 0.68f }) { MaxWidth = inner });
    }

    public Label Caption { get; }

    /// <summary>0 to 1.</summary>
    public float Percent
    {
        get => fill.Value;
        set => fill.Value = value;
    }

    public override Rect Bounds => groove.Bounds;

    public void SetProgress(float percent, Action? onSet = null, float seconds = -1) =>
        Tween.To(() => Percent, share => Percent = share, Math.Clamp(percent, 0, 1), seconds < 0 ? dur : seconds)
            .Target(this)
            .Then(onSet);
}
