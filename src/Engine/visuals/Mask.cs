namespace Engine;

/// <summary>Shows its children, and lets them be tapped, only within its rectangle.</summary>
public class Mask(Vector2 size) : SceneObject
{
    public Vector2 Size { get; set; } = size;
    public Vector2 Pivot { get; set; } = new(0.5f);
    public float CornerRadius { get; set; }

    /// <summary>A picture, stretched over the rectangle, whose ink is the mask. Costs two extra layers a frame.</summary>
    public Art? Shape { get; set; }

    public override Rect Bounds => Rect.Pivoted(Size, Pivot);

    internal override void DrawChildren(Painter painter)
    {
        if (Shape != null)
        {
            painter.Stencilled(this, Shape, Bounds);
        }
        else if (!Bounds.IsEmpty)
        {
            painter.Clipped(this, Bounds, CornerRadius);
        }
    }
}
