namespace Engine;

/// <summary>
/// A window onto longer content, moved by dragging, flinging or the wheel, with a rubber band at both ends.
/// The content's origin is the middle of the top edge (or of the left edge) and it extends downwards (or to the right).
/// A drag across it goes to a view around it that scrolls that way.
/// </summary>
public class ScrollView : TouchArea
{
    const float Friction = 2.6f;
    const float SpringBack = 14;
    const float Resistance = 0.35f;
    const float WheelSpeed = 9;
    const float StopSpeed = 0.05f;

    readonly Mask frame;
    readonly float direction;
    float offset;
    float lastOffset;
    Vector2 grip;

    /// <param name="size">Of the window.</param>
    /// <param name="axis">The way in which it scrolls.</param>
    /// <param name="fromEnd">Mirrors it: the content starts at the bottom (or right) edge.</param>
    public ScrollView(Vector2 size, Axis axis = Axis.Vertical, bool fromEnd = false) : base(size)
    {
        direction = fromEnd ? -1 : 1;
        Axis = axis;
        frame = Add(new Mask(size) { Children = { Content } });
        Pressed = Grab;
        Dragged = Pull;
        Components.Add(new Ticker(Step));
        Place();
    }

    public Axis Axis { get; }

    /// <summary>Its content starts at the bottom, or at the right.</summary>
    public bool IsFromEnd => direction < 0;

    public SceneObject Content { get; } = new("Content");
    public float ContentLength { get; set; }

    /// <summary>Units a second, towards the content's end.</summary>
    public float Velocity { get; set; }

    /// <summary>Whether it may be pulled beyond its ends.</summary>
    public bool Elastic { get; set; } = true;

    /// <summary>When false it stays wherever a drag leaves it, even beyond an end, for its owner to move on.</summary>
    public bool Coasts { get; set; } = true;

    /// <summary>Called with the new offset whenever that changes.</summary>
    public Action<float>? Scrolled { get; set; }

    public float MaxOffset => Math.Max(0, ContentLength - (Axis == Axis.Vertical ? Size.Y : Size.X));

    /// <summary>How much of the content lies before the window. Setting it ends a fling.</summary>
    public float Offset
    {
        get => offset;
        set
        {
            Velocity = 0;
            MoveTo(lastOffset = Math.Clamp(value, 0, MaxOffset));
        }
    }

    /// <summary>Moves the content as a finger would: an elastic view may go beyond its ends.</summary>
    public void ScrollBy(float distance) => MoveTo(offset + distance);

    /// <summary>Flings the content so that it comes to rest there. A press stops it on the way, as it does any fling.</summary>
    public void GlideTo(float target) => Velocity = (Math.Clamp(target, 0, MaxOffset) - offset) * Friction;

    internal void Wheel(float notches) => Velocity -= notches * WheelSpeed * direction;

    protected virtual void OnScroll() => Scrolled?.Invoke(offset);

    void Grab(Vector2 point)
    {
        grip = ToLocal(point);
        Velocity = 0;
        lastOffset = offset;
    }

    void Pull(Vector2 point)
    {
        var moved = ToLocal(point) - grip;
        grip += moved;
        var beyond = offset < 0 || offset > MaxOffset;
        ScrollBy((Axis == Axis.Vertical ? moved.Y : -moved.X) * direction * (beyond ? Resistance : 1));
    }

    void Step()
    {
        const float step = Time.UnscaledDelta;
        var overshoot = offset - Math.Clamp(offset, 0, MaxOffset);
        if (!Coasts)
        {
            Place();
        }
        else if (IsPressed)
        {
            Velocity = float.Lerp(Velocity, (offset - lastOffset) / step, 0.4f);
        }
        else if (Math.Abs(Velocity) > StopSpeed || Math.Abs(overshoot) > 0.002f)
        {
            Velocity *= overshoot == 0 ? 1 - Friction * step : 0.6f;
            MoveTo(offset + (Velocity - overshoot * SpringBack) * step);
        }
        else
        {
            Offset = offset;
        }

        lastOffset = offset;
    }

    void MoveTo(float next)
    {
        if (!Elastic && (next < 0 || next > MaxOffset))
        {
            next = Math.Clamp(next, 0, MaxOffset);
            Velocity = 0;
        }

        // Placed even at the same offset, since the size may be new.
        var hasMoved = offset != next;
        offset = next;
        Place();
        if (hasMoved)
        {
            OnScroll();
        }
    }

    void Place()
    {
        var window = Bounds;
        frame.Size = Size;
        frame.Pivot = Pivot;
        Content.Position = window.Center
            + direction * (Axis == Axis.Vertical ? new Vector2(0, Size.Y / 2 + offset) : new(-Size.X / 2 - offset, 0));
    }
}
