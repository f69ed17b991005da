namespace QuibBloom;

/// <summary>The bar of the popups: a groove that fills with sap, and room for a caption such as "3 / 5".</summary>
public sealed class MaskBarProgress : SceneObject
{
    const float Rim = 0.09f;

    /// <summary>The seconds that <see cref="SetProgress"/> takes unless it is told.</summary>
    public float dur = 0.5f;

    /// <summary>The room at the right end that is kept free of sap. The sap stops at it with its round end.</summary>
    public readonly Space mask;

    /// <summary>The mask's width at a full bar.</summary>
    public float minSize;

    /// <summary>The mask's width at an empty bar.</summary>
    public float maxSize;

    readonly Sprite groove;
    readonly SlicedBarProgress fill;
    readonly float inner;

    public MaskBarProgress(float width, float height = 0.62f)
    {
        inner = maxSize = width - 2 * Rim;
        groove = Add(new Sprite("bar") { Size = new(width, height) });
        fill = Add(new SlicedBarProgress("bar-fill", 0, inner) { X = -inner / 2, Height = height - 2 * Rim });
        mask = Add(new Space(inner, fill.Height));
        Caption = Add(new Label("", Lettering.Counter with { Size = height * 0.68f }) { MaxWidth = inner });
    }

    public Label Caption { get; }

    /// <summary>0 to 1.</summary>
    public float Percent
    {
        get => 1 - Math.Clamp((mask.Size.X - minSize) / (maxSize - minSize), 0, 1);
        set
        {
            mask.Size = mask.Size with { X = float.Lerp(maxSize, minSize, value) };
            mask.X = (inner - mask.Size.X) / 2;
            fill.Value = 1 - mask.Size.X / inner;
        }
    }

    public override Rect Bounds => groove.Bounds;

    public void SetProgress(float percent, Action? onSet = null, float _dur = -1) =>
        Tween.To(() => Percent, share => Percent = share, Math.Clamp(percent, 0, 1), _dur < 0 ? dur : _dur)
            .Target(this)
            .Then(onSet);
}
