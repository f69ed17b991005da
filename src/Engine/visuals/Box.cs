namespace Engine;

/// <summary>A rectangle of plain colour, or fading from its top to its bottom.</summary>
public class Box(Vector2 size, Color color) : SceneObject
{
    public Vector2 Size { get; set; } = size;
    public Vector2 Pivot { get; set; } = new(0.5f);
    public Color Color { get; set; } = color;
    public Color? BottomColor { get; set; }

    public override Rect Bounds => Rect.Pivoted(Size, Pivot);

    protected internal override void Draw(Painter painter) => painter.Fill(Bounds, Color, BottomColor ?? Color);
}
