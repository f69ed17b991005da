namespace Engine;

/// <summary>
/// A window onto longer content, moved by dragging, flinging or the wheel, with a rubber band at both ends.
/// The content's origin is the middle of the top edge (or of the left edge) and it extends downwards (or to the right).
/// </summary>
public class ScrollView : TouchArea
{
    const float Friction = 2.6f;
    const float SpringBack = 14;
    const float Resistance = 0.35f;
    const float WheelSpeed = 9;
    const float StopSpeed = 0.05f;

    readonly Mask frame;
    float offset;
    float lastOffset;
    Vector2 grip;

    public ScrollView(Vector2 size, Axis axis = Axis.Vertical) : base(size)
    {
        Axis = axis;
        frame = Add(new Mask(size) { Children = { Content } });
        Pressed = Grab;
        Dragged = Pull;
        Components.Add(new Ticker(Step));
        Place();
    }

    public Axis Axis { get; }
    public SceneObject Content { get; } = new("Content");
    public float ContentLength { get; set; }

    /// <summary>Units a second, towards the content's end.</summary>
    public float Velocity { get; set; }

    /// <summary>Whether it may be pulled beyond its ends.</summary>
    public bool Elastic { get; set; } = true;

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

    internal void Wheel(float notches) => Velocity -= notches * WheelSpeed;

    void Grab(Vector2 point) => (grip, Velocity, lastOffset) = (ToLocal(point), 0, offset);

    void Pull(Vector2 point)
    {
        var moved = ToLocal(point) - grip;
        grip += moved;
        var beyond = offset < 0 || offset > MaxOffset;
        MoveTo(offset + (Axis == Axis.Vertical ? moved.Y : -moved.X) * (beyond ? Resistance : 1));
    }

    void Step()
    {
        const float step = Time.UnscaledDelta;
        var overshoot = offset - Math.Clamp(offset, 0, MaxOffset);
        if (IsPressed)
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
            (next, Velocity) = (Math.Clamp(next, 0, MaxOffset), 0);
        }

        // Placed even at the same offset, since the size may be new.
        (var hasMoved, offset) = (offset != next, next);
        Place();
        if (hasMoved)
        {
            Scrolled?.Invoke(offset);
        }
    }

    void Place()
    {
        var window = Bounds;
        (frame.Size, frame.Pivot) = (Size, Pivot);
        Content.Position = Axis == Axis.Vertical
            ? new(window.Center.X, window.Top + offset)
            : new(window.Left - offset, window.Center.Y);
    }
}
