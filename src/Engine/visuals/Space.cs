namespace Engine;

/// <summary>A fixed room in a layout: a gap, or a holder whose children may move without pushing the neighbours.</summary>
public class Space(float width, float height) : SceneObject
{
    public Vector2 Size { get; set; } = new(width, height);

    // An empty rectangle would hand the measuring on to the children.
    public override Rect Bounds => Rect.Around(Vector2.Zero, Vector2.Max(Size, new(0.001f)));
}
