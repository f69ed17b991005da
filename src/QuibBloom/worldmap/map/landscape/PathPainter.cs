using SkiaSharp;

namespace QuibBloom;

/// <summary>Draws a trail as bands of triangles: no picture of it has to be made, however fast the map scrolls.</summary>
static class PathPainter
{
    const float DotScale = 0.09f / DotSize;
    const float DotSize = 0.12f;
    const float BodyLift = 0.05f;

    // The colours turn into the next theme's over this height around the border.
    const float BlendHeight = 3;

    static readonly Color Shade = Color.Hex(0x1b3a50, 0.25f);

    // Laid across a band, its clear margins give the band smooth edges.
    static readonly Art Stroke =
        Art.Define("map-stroke", new(0.2f, 0.8f), canvas => canvas.DrawRect(-1, -0.37f, 2, 0.74f, White()));
    static readonly Art Dot = Art.Define("map-dot", new(DotSize), canvas => canvas.DrawCircle(0, 0, DotSize * 0.45f, White()));

    public static void Draw(Painter painter, UnitPlan plan, Rect window)
    {
        if (plan.Trail is not { } trail)
        {
            return;
        }

        var (first, last) = (trail.IndexAt(window.Bottom - 1), trail.IndexAt(window.Top + 1));
        Band(1.1f, -0.09f, static _ => Shade);
        Band(1.04f, 0, static colors => colors.Edge);
        Band(0.88f, BodyLift, static colors => colors.Body);
        Band(0.52f, BodyLift, static colors => colors.Light);
        for (var i = first + first % 2; i < last; i += 2)
        {
            var at = trail.Points[i];
            painter.Picture(Dot, at + new Vector2(0, BodyLift), new(DotScale), 0, ColorsAt(plan, at.Y).Edge.WithAlpha(0.7f));
        }

        foreach (var (place, isRiver) in plan.Crossings)
        {
            var kit = place.Y < plan.Length ? plan.Kit : plan.RegionAbove.Kit;
            var art = isRiver ? kit.Bridge : kit.Stairs;
            painter.Picture(art, Rect.Around(place - new Vector2(0, BodyLift), art.Size));
        }

        void Band(float width, float lift, Func<PathColors, Color> pick)
        {
            Vertex left = default, right = default;
            for (var i = first; i <= last; i++)
            {
                var (middle, across) = (trail.Points[i] + new Vector2(0, lift), Across(trail.Points, i) * width / 2);
                var color = pick(ColorsAt(plan, middle.Y));
                var nextLeft = new Vertex(middle - across, new(0.5f, 0), color);
                var nextRight = new Vertex(middle + across, new(0.5f, 1), color);
                if (i > first)
                {
                    painter.Triangles(Stroke, [left, right, nextRight, left, nextRight, nextLeft]);
                }

                (left, right) = (nextLeft, nextRight);
            }
        }
    }

    static Vector2 Across(Vector2[] points, int i)
    {
        var along = Vector2.Normalize(points[Math.Min(i + 1, points.Length - 1)] - points[Math.Max(i - 1, 0)]);
        return new(along.Y, -along.X);
    }

    static PathColors ColorsAt(UnitPlan plan, float y) => (y - plan.Length) / BlendHeight + 0.5f is > 0 and var share
        ? PathColors.Lerp(plan.Kit.Path, plan.RegionAbove.Kit.Path, Math.Min(share, 1))
        : plan.Kit.Path;

    static SKPaint White() => new() { Color = SKColors.White, IsAntialias = true };
}
