/*
 * Holds a rectangle as four edges, which nothing puts in order. Width and Height may therefore be
 * negative, and IsEmpty tells such a rectangle, or one without area, from a real one. Pivoted and
 * Transform both end in Around, which works from a middle and a size.
 */
namespace Engine;

/// <summary>An upright rectangle with y up.</summary>
public readonly record struct Rect(float Left, float Bottom, float Right, float Top)
{
    public float Width => Right - Left;
    public float Height => Top - Bottom;
    public Vector2 Size => new(Width, Height);
    public Vector2 Center => new((Left + Right) / 2, (Bottom + Top) / 2);
    public bool IsEmpty => Right <= Left || Top <= Bottom;

    public static Rect Around(Vector2 center, Vector2 size) =>
        new(center.X - size.X / 2, center.Y - size.Y / 2, center.X + size.X / 2, center.Y + size.Y / 2);

    /// <summary>A rectangle whose <paramref name="pivot"/> (0 to 1 on each axis) lies on the origin.</summary>
    public static Rect Pivoted(Vector2 size, Vector2 pivot) => Around((new Vector2(0.5f) - pivot) * size, size);

    /// <summary>
    /// Edges count here, but not in Overlaps, where rectangles that merely touch stay apart.
    /// </summary>
    public bool Contains(Vector2 point) => point.X >= Left && point.X <= Right && point.Y >= Bottom && point.Y <= Top;

    public bool Overlaps(Rect other) => other.Right > Left && other.Left < Right && other.Top > Bottom && other.Bottom < Top;

    /// <summary>
    /// Without common ground the edges cross: 0 to 2 with 3 to 5 gives Left 3 and Right 2, which
    /// IsEmpty reports.
    /// </summary>
    public Rect Intersect(Rect other) =>
        new(Math.Max(Left, other.Left), Math.Max(Bottom, other.Bottom), Math.Min(Right, other.Right), Math.Min(Top, other.Top));

    public Rect Union(Rect other) =>
        new(Math.Min(Left, other.Left), Math.Min(Bottom, other.Bottom), Math.Max(Right, other.Right), Math.Max(Top, other.Top));

    public Rect Grow(float margin) => new(Left - margin, Bottom - margin, Right + margin, Top + margin);

    /// <summary>The smallest upright rectangle around this one after the transform.</summary>
    public Rect Transform(in Matrix3x2 m)
    {
        float halfWidth = Math.Abs(Width) / 2, halfHeight = Math.Abs(Height) / 2;
        // Absolute values add up the reach of both half sides whatever their direction: a quarter
        // turn of 4 by 2 gives a reach of (1, 2), so 2 by 4.
        var reach = new Vector2(
            Math.Abs(m.M11) * halfWidth + Math.Abs(m.M21) * halfHeight,
            Math.Abs(m.M12) * halfWidth + Math.Abs(m.M22) * halfHeight);
        return Around(Vector2.Transform(Center, m), reach * 2);
    }
}
