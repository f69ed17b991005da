using SkiaSharp;

namespace QuibBloom;

/// <summary>
/// A path's cross-sections side by side, from one whose upper side faces down the map to one where it faces up. With it a single
/// band shows the shade below the path and the light above, where four bands would cover the same pixels again and again.
/// </summary>
static class PathPicture
{
    public const float Width = 1.24f;

    /// <summary>How much higher on the map the path's body lies than its rim.</summary>
    public const float BodyLift = 0.05f;

    // The sections in use keep this far from the picture's middle, and so away from its ends.
    const float Reach = 0.4f;

    static readonly Color Shade = Color.Hex(0x1b3a50, 0.25f);

    public static Art Of(Theme theme, PathColors colors) => Art.Define($"map-path-{theme}", new(1, Width), canvas =>
    {
        Stripe(canvas, 1.02f, -0.09f, Shade);
        Stripe(canvas, 0.96f, 0, colors.Edge);
        Stripe(canvas, 0.81f, BodyLift, colors.Body);
        Stripe(canvas, 0.48f, BodyLift, colors.Light);
    });

    /// <summary>Which column of the picture belongs to a band that is crossed in this direction.</summary>
    public static float ColumnFor(Vector2 across) => 0.5f + across.Y * Reach;

    static void Stripe(SKCanvas canvas, float width, float lift, Color color)
    {
        using var paint = new SKPaint { Color = ZNTool.ColorToUInt(color), IsAntialias = true };
        canvas.Save();
        canvas.Skew(0, lift / Reach);
        canvas.DrawRect(-1, -width / 2, 2, width, paint);
        canvas.Restore();
    }
}
