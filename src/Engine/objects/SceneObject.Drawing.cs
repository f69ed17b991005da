namespace Engine;

public partial class SceneObject
{
    /// <summary>
    /// The room that this takes in a layout, in its own space: its bounds, or else all that its active children take.
    /// </summary>
    public Rect Extent
    {
        get
        {
            var extent = Bounds;
            if (!extent.IsEmpty)
            {
                return extent;
            }

            foreach (var child in Children.InDrawOrder())
            {
                if (child.Active && child.Extent is { IsEmpty: false } own)
                {
                    var placed = own.Transform(child.LocalMatrix);
                    extent = extent.IsEmpty ? placed : extent.Union(placed);
                }
            }

            return extent;
        }
    }

    /// <summary>May differ from <see cref="LocalMatrix"/> for motion that is only for the eye.</summary>
    internal virtual Matrix3x2 DrawMatrix => LocalMatrix;

    /// <summary>Puts down this object's own picture, under those of its children.</summary>
    protected internal virtual void Draw(Painter painter) { }

    internal virtual void DrawChildren(Painter painter) => painter.Children(this);
}
