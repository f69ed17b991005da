namespace Engine;

public enum Axis
{
    Horizontal,
    Vertical,
}

/// <summary>
/// Lines up its active children, left to right or top to bottom, and keeps them so. It leaves the other axis to them.
/// </summary>
public class Stack : SceneObject, ILayout
{
    readonly Axis axis;

    public Stack(Axis axis, float spacing = 0)
    {
        this.axis = axis;
        Spacing = spacing;
        Components.Add(new LayoutKeeper(this));
    }

    public float Spacing { get; set; }

    /// <summary>Which point of the line lies on the object's position: 0 its start, 0.5 its middle, 1 its end.</summary>
    public float Pivot { get; set; } = 0.5f;

    /// <summary>As of the last arranging.</summary>
    public float Length { get; private set; }

    /// <summary>Happens by itself once a step; call it to know places or the length right after a change.</summary>
    public void Arrange()
    {
        var used = 0f;
        foreach (var child in Children)
        {
            used += child.Active ? Span(child).Length + Spacing : 0;
        }

        Length = Math.Max(0, used - Spacing);
        var at = -Length * Pivot;
        foreach (var child in Children)
        {
            if (child.Active)
            {
                var (lead, length) = Span(child);
                child.Position = axis == Axis.Horizontal ? new(at + lead, child.Y) : new(child.X, -at - lead);
                at += length + Spacing;
            }
        }
    }

    // How far the child's origin lies behind its leading edge, and how long the child is.
    (float Lead, float Length) Span(SceneObject child)
    {
        var extent = child.Extent.Transform(Matrix3x2.CreateScale(child.Scale));
        return axis == Axis.Horizontal ? (-extent.Left, extent.Width) : (extent.Top, extent.Height);
    }
}
