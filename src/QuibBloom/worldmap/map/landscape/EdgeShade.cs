/*
 * Shades the view in window coordinates: one fade down from the top, then on either side a band
 * that deepens over FadeWidth and a solid one beyond it.
 */
namespace QuibBloom;

/// <summary>Lets the land sink into dusk behind the counters and beside the playfield, which keeps the eye on the path.</summary>
sealed class EdgeShade : SceneObject
{
    const float FadeWidth = 5;
    const float TopHeight = 2.6f;

    static readonly Color Dusk = Color.Hex(0x0a3a66, 0.52f);

    protected override void Draw(Painter painter)
    {
        var (window, edge) = (View.Window, View.Field.Right);
        painter.Fill(window with { Bottom = window.Top - TopHeight }, Dusk, Dusk.WithAlpha(0));
        // The sides are skipped unless the window is wider than the field, with 0.01 to absorb
        // rounding; side is -1, then 1.
        for (var side = -1; side <= 1 && window.Right > edge + 0.01f; side += 2)
        {
            Band(painter, window, side * edge, Dusk.WithAlpha(0), side * (edge + FadeWidth));
            // A whole window width further out is enough to reach the window's edge.
            Band(painter, window, side * (edge + FadeWidth), Dusk, side * (edge + FadeWidth + window.Width));
        }
    }

    static void Band(Painter painter, Rect window, float from, Color inner, float to)
    {
        Vertex a = new(new(from, window.Top), default, inner), b = new(new(from, window.Bottom), default, inner);
        Vertex c = new(new(to, window.Bottom), default, Dusk), d = new(new(to, window.Top), default, Dusk);
        painter.Triangles(null, [a, b, c, a, c, d]);
    }
}
