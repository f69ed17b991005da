/*
 * Fits an object to a window whose proportions differ from the layout's, in one pass during Awake.
 * Awake stores the starting position and scale, picks the layout's aspect for the window's
 * orientation, and runs FitAcross, then FitUpright if the window is narrower than the layout. Both
 * passes compute from the stored position, so it has to be recorded before they run.
 */
namespace QuibBloom;

/// <summary>Moves and scales its object once, on waking, from a layout for a 2:3 screen to the window's proportions.</summary>
public sealed class GUIAnchor2 : Component
{
    /// <summary>Proportions outside it are left alone.</summary>
    public Range range = new(0, 2);

    public Anchor anchor;
    public eScaleType scale;

    /// <summary>The strength of every adjustment.</summary>
    public float rate = 1;

    Vector2 position;
    Vector2 localScale;
    float _aspect = 1.5f;

    public enum eScaleType
    {
        NONE,
        ALL,
        HORIZON,
        ORTH_ALL,
        ORTH_HORIZON,
    }

    static float HalfHeight => View.Window.Height / 2;

    public static bool IsPortrate() => View.PixelHeight >= View.PixelWidth;

    protected override void Awake()
    {
        position = Object.WorldPosition;
        localScale = Object.Scale;
        if (anchor is { left: true, right: true } or { top: true, bottom: true })
        {
            // Opposite edges spread the object around the camera, for which the view's middle has to stand in.
            EngineLog.Warning("Invalid Camera !!!");
        }

        // A landscape window is measured against 3:2, the portrait 2:3 on its side; a square
        // window counts as portrait.
        _aspect = IsPortrate() ? 2f / 3 : 1.5f;
        var actual = (float)View.PixelWidth / View.PixelHeight;
        // Both limits are exclusive: with the default range a window of exactly 2:1 is left alone.
        if (actual == _aspect || actual <= range.min || actual >= range.max)
        {
            return;
        }

        FitAcross(actual);
        if (actual < _aspect)
        {
            FitUpright(actual);
        }
    }

    void FitAcross(float actual)
    {
        // At rate 1, a 1000 by 2000 window gives 0.5 / 0.667, a stretch of 0.75. With a half
        // height of 5 the shift is 5 * (0.5 - 0.667) = -0.83, so a right anchor moves 0.83 to the
        // left and a left anchor as far to the right.
        var stretch = rate * actual / _aspect;
        if (Moved(position.X, anchor.right, anchor.left, stretch, rate * HalfHeight * (actual - _aspect)) is { } x)
        {
            Object.WorldPosition = position with { X = x };
        }

        Rescale(eScaleType.ALL, eScaleType.HORIZON, stretch, new(stretch, 1));
    }

    void FitUpright(float actual)
    {
        var stretch = rate * _aspect / actual;
        if (Moved(position.Y, anchor.top, anchor.bottom, stretch, rate * HalfHeight * (_aspect / actual - 1)) is { } y)
        {
            Object.WorldPosition = position with { Y = y };
        }

        Rescale(eScaleType.ORTH_ALL, eScaleType.ORTH_HORIZON, stretch, new(1, stretch));
    }

    /// <summary>
    /// Null when neither edge is set, which tells the caller to leave the position as it is.
    /// </summary>
    static float? Moved(float place, bool toHigh, bool toLow, float stretch, float shift) => (toHigh, toLow) switch
    {
        (true, true) => place * stretch,
        (true, false) => place + shift,
        (false, true) => place - shift,
        _ => null,
    };

    /// <summary>
    /// The scale type holds one value, so at most one of the two passes changes the scale; NONE
    /// matches neither.
    /// </summary>
    void Rescale(eScaleType whole, eScaleType oneAxis, float stretch, Vector2 axisStretch) =>
        Object.Scale = scale == whole ? Object.Scale * stretch : scale == oneAxis ? localScale * axisStretch : Object.Scale;

    public readonly record struct Range(float min, float max)
    {
        public override string ToString() => FormattableString.Invariant($"min({min}), max({max})");
    }

    /// <summary>The edges that the object sticks to.</summary>
    public readonly record struct Anchor(bool left = false, bool right = false, bool top = false, bool bottom = false);
}
