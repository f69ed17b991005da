namespace Engine;

/// <summary>
/// An unseen rectangle that takes the pointer; the one drawn last wins. It follows a press until the release, also outside
/// itself. All points are in the world. A scroll view around it takes over a drag unless <see cref="Dragged"/> is set.
/// </summary>
public class TouchArea(Vector2 size = default) : SceneObject
{
    public Vector2 Size { get; set; } = size;
    public Vector2 Pivot { get; set; } = new(0.5f);

    /// <summary>Takes the pointer anywhere, whatever its size.</summary>
    public bool CoversWindow { get; set; }

    /// <summary>When false it still hides what lies behind it, but does nothing.</summary>
    public bool Interactable { get; set; } = true;

    public bool IsPressed => Input.Held == this;

    /// <summary>The mouse rests on it, or holds it and has not left it.</summary>
    public bool IsHovered => IsPressed ? Covers(Input.Pointer) : Input.Under == this;

    /// <summary>Nothing that takes the pointer lies over its middle, its own children aside.</summary>
    public bool IsUncovered => Input.AreaAt(WorldBounds.Center)?.IsUnder(this) == true;

    public Action<Vector2>? Pressed { get; set; }
    public Action<Vector2>? Dragged { get; set; }

    /// <summary>The press has ended by letting go, inside or outside.</summary>
    public Action<Vector2>? Released { get; set; }

    /// <summary>The press has ended in another way: something else took it, or the window lost the focus.</summary>
    public Action? Cancelled { get; set; }

    /// <summary>Pressed and released inside.</summary>
    public Action? Clicked { get; set; }

    /// <summary>The right mouse button has gone down on it.</summary>
    public Action<Vector2>? SecondaryPressed { get; set; }

    /// <summary>A mouse moves over it with no button down.</summary>
    public Action<Vector2>? Hovered { get; set; }

    public override Rect Bounds => Rect.Pivoted(Size, Pivot);

    /// <summary>Override this for a shape other than the rectangle.</summary>
    public virtual bool Covers(Vector2 world) =>
        CoversWindow || (WorldMatrix.GetDeterminant() != 0 && !Bounds.IsEmpty && Bounds.Contains(ToLocal(world)));

    protected internal virtual void OnClick() => Clicked?.Invoke();
}
