/*
 * Draws the stretch of a unit's trail around the window: paving, then dots, then bridges and
 * stairs over both. Around the upper border two bands overlap, this unit's and the next one's, and
 * ShareOfNext drives both the fade of the upper band and the colour of the dots. A plan without a
 * trail draws nothing.
 */
using SkiaSharp;

namespace QuibBloom;

/// <summary>Draws a trail as a band of triangles: no picture of it has to be made, however fast the map scrolls.</summary>
static class PathPainter
{
    const float DotScale = 0.09f / DotSize;
    const float DotSize = 0.12f;

    // The colours turn into the next theme's over this height around the border.
    const float BlendHeight = 3;

    static readonly Vector2 BodyLift = new(0, PathPicture.BodyLift);
    static readonly Art Dot = Art.Define("map-dot", new(DotSize), canvas =>
        canvas.DrawCircle(0, 0, DotSize * 0.45f, new SKPaint { Color = SKColors.White, IsAntialias = true }));

    public static void Draw(Painter painter, UnitPlan plan, Rect window)
    {
        if (plan.Trail is not { } trail)
        {
            return;
        }

        var first = trail.IndexAt(window.Bottom - 1);
        var last = trail.IndexAt(window.Top + 1);
        var here = plan.Kit;
        var above = plan.RegionAbove.Kit;
        Band(here, first, Math.Min(last, trail.IndexAt(plan.Length + BlendHeight / 2)), fadesIn: false);
        // Fades in over the lower band, which stays opaque, so no ground shows through. With a
        // length of 30 the two overlap from about 28.5 to 31.5.
        Band(above, Math.Max(first, trail.IndexAt(plan.Length - BlendHeight / 2)), last, fadesIn: true);
        // Rounds up to an even index, 7 to 8, so the same points carry dots however the map
        // scrolls.
        for (var i = first + first % 2; i < last; i += 2)
        {
            var at = trail.Points[i];
            var color = Color.Lerp(here.Path.Edge, above.Path.Edge, ShareOfNext(plan, at.Y));
            painter.Picture(Dot, at + BodyLift, new(DotScale), 0, color.WithAlpha(0.7f));
        }

        foreach (var (place, isRiver) in plan.Crossings)
        {
            var kit = place.Y < plan.Length ? here : above;
            var art = isRiver ? kit.Bridge : kit.Stairs;
            painter.Picture(art, Rect.Around(place - BodyLift, art.Size));
        }

        void Band(ThemeKit kit, int from, int to, bool fadesIn)
        {
            Vertex left = default, right = default;
            for (var i = from; i <= to; i++)
            {
                var middle = trail.Points[i];
                var across = Across(trail.Points, i);
                var column = PathPicture.ColumnFor(across);
                var color = Color.White.WithAlpha(fadesIn ? ShareOfNext(plan, middle.Y) : 1);
                var nextLeft = new Vertex(middle - across * PathPicture.Width / 2, new(column, 0), color);
                var nextRight = new Vertex(middle + across * PathPicture.Width / 2, new(column, 1), color);
                // The first point only sets the edge that the next piece starts from.
                if (i > from)
                {
                    painter.Triangles(kit.Paving, [left, right, nextRight, left, nextRight, nextLeft]);
                }

                (left, right) = (nextLeft, nextRight);
            }
        }
    }

    static Vector2 Across(Vector2[] points, int i)
    {
        // At either end the point itself stands in for the missing neighbour. The two points must
        // differ, or Normalize gives NaN.
        var along = Vector2.Normalize(points[Math.Min(i + 1, points.Length - 1)] - points[Math.Max(i - 1, 0)]);
        // A quarter turn to the right: a path going up, (0, 1), is crossed along (1, 0).
        return new(along.Y, -along.X);
    }

    static float ShareOfNext(UnitPlan plan, float y) => Math.Clamp((y - plan.Length) / BlendHeight + 0.5f, 0, 1);
}
