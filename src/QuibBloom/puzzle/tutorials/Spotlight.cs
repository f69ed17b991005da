/*
 * Builds the darkness from two rings of triangles that meet edge to edge: a narrow one that fades
 * from clear to Dim, and a solid one that runs on past the window. Draw chooses the radii, and
 * Ring cuts each ring into quads between neighbouring spokes.
 */
namespace QuibBloom;

/// <summary>Darkens the whole window but for a soft round hole around its own position.</summary>
sealed class Spotlight : SceneObject
{
    const int Segments = 48;
    const float Feather = 0.15f;

    public Spotlight() => Wide = true;

    public float Radius { get; set; }
    public Color Dim { get; set; }

    protected override void Draw(Painter painter)
    {
        // The fade straddles Radius: with 2 it runs from 1.85 to 2.15.
        Ring(painter, Radius - Feather, Dim.WithAlpha(0), Radius + Feather);
        Ring(painter, Radius + Feather, Dim, View.Window.Size.Length() + Radius);
    }

    void Ring(Painter painter, float inner, Color innerColor, float outer)
    {
        for (var i = 0; i < Segments; i++)
        {
            Vector2 from = Spoke(i), to = Spoke(i + 1);
            Vertex a = new(from * inner, default, innerColor), b = new(to * inner, default, innerColor);
            Vertex c = new(to * outer, default, Dim), d = new(from * outer, default, Dim);
            painter.Triangles(null, [a, b, c, a, c, d]);
        }
    }

    /// <summary>
    /// Spoke(48) is a full turn and lands on Spoke(0), which closes the ring.
    /// </summary>
    static Vector2 Spoke(int i)
    {
        var (sin, cos) = float.SinCosPi(2f * i / Segments);
        return new(cos, sin);
    }
}
