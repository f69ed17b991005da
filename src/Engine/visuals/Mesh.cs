using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Free triangles, with a picture or in plain colours.</summary>
public class Mesh(string? image = null) : SceneObject
{
    public Art? Art { get; set; } = image == null ? null : Art.Get(image);

    /// <summary>Every three make a triangle.</summary>
    public List<Vertex> Corners { get; } = [];

    public bool Additive { get; set; }

    public override Rect Bounds => Corners.Count == 0
        ? default
        : Corners.Select(corner => Rect.Around(corner.Position, Vector2.Zero)).Aggregate((all, next) => all.Union(next));

    /// <summary>Four corners in their order around the quad.</summary>
    public void AddQuad(Vertex a, Vertex b, Vertex c, Vertex d) => Corners.AddRange(a, b, c, a, c, d);

    protected internal override void Draw(Painter painter) =>
        painter.Triangles(Art, CollectionsMarshal.AsSpan(Corners), Additive);
}
