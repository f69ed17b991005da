namespace QuibBloom;

/// <summary>A sliced picture that stretches to the right of its position and so keeps both its round ends.</summary>
public sealed class SlicedBarProgress : Sprite
{
    readonly float minWidth;
    readonly float maxWidth;

    public SlicedBarProgress(string image, float minDimensionX, float maxDimensionX) : base(image)
    {
        minWidth = minDimensionX;
        maxWidth = maxDimensionX;
        Pivot = new(0, 0.5f);

        // Set, it no longer follows the picture, and the height keeps still while the width changes.
        Size = Size;
        Value = 0;
    }

    /// <summary>0 to 1.</summary>
    public float Value
    {
        get => (Width - minWidth) / (maxWidth - minWidth);
        set => Width = float.Lerp(minWidth, maxWidth, Math.Clamp(value, 0, 1));
    }

    public void Set(float value, float dur, Action? onSet = null)
    {
        Debugger.Assert(value is >= 0 and <= 1, "");
        if (dur == 0)
        {
            Value = value;
            onSet?.Invoke();
            return;
        }

        Tween.To(() => Width, width => Width = width, float.Lerp(minWidth, maxWidth, value), dur).Target(this).Then(onSet);
    }
}
