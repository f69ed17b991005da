namespace Engine;

public partial class SceneObject
{
    int order;

    public Vector2 Position { get; set; }
    public Vector2 Scale { get; set; } = Vector2.One;

    /// <summary>Degrees, counter-clockwise.</summary>
    public float Rotation { get; set; }

    /// <summary>Multiplied down the tree.</summary>
    public float Alpha { get; set; } = 1;

    /// <summary>Multiplied down the tree.</summary>
    public Color Tint { get; set; } = Color.White;

    /// <summary>Lets this subtree draw and take taps beside the playfield, in a window that is wider than it.</summary>
    public bool Wide { get; set; }

    /// <summary>Siblings are drawn by rising order, equal ones in the order in which they were added.</summary>
    public int Order
    {
        get => order;
        set
        {
            if (order != value)
            {
                order = value;
                Parent?.Children.Invalidate();
            }
        }
    }

    public float X
    {
        get => Position.X;
        set => Position = new(value, Position.Y);
    }

    public float Y
    {
        get => Position.Y;
        set => Position = new(Position.X, value);
    }

    /// <summary>The scale, alike on both axes.</summary>
    public float Zoom
    {
        get => Scale.Y;
        set => Scale = new(value);
    }

    /// <summary>What this object itself covers, in its own space; empty for one that only groups others.</summary>
    public virtual Rect Bounds => default;

    public Rect WorldBounds => Bounds.Transform(WorldMatrix);

    public Vector2 WorldPosition
    {
        get => Parent?.ToWorld(Position) ?? Position;
        set => Position = Parent?.ToLocal(value) ?? value;
    }

    public Vector2 WorldScale => Scale * (Parent?.WorldScale ?? Vector2.One);

    public float WorldRotation => Rotation + (Parent?.WorldRotation ?? 0);

    public Matrix3x2 LocalMatrix
    {
        get
        {
            var (sin, cos) = Rotation == 0 ? (0, 1) : MathF.SinCos(float.DegreesToRadians(Rotation));
            return new(cos * Scale.X, sin * Scale.X, -sin * Scale.Y, cos * Scale.Y, Position.X, Position.Y);
        }
    }

    public Matrix3x2 WorldMatrix => Parent == null ? LocalMatrix : LocalMatrix * Parent.WorldMatrix;

    public Vector2 ToWorld(Vector2 local) => Vector2.Transform(local, WorldMatrix);

    /// <summary>An object scaled to nothing has no inside; every point then maps to its origin.</summary>
    public Vector2 ToLocal(Vector2 world) =>
        Matrix3x2.Invert(WorldMatrix, out var inverse) ? Vector2.Transform(world, inverse) : Vector2.Zero;

    void PlaceAt(Matrix3x2 world)
    {
        if (!Matrix3x2.Invert(Parent!.WorldMatrix, out var inverse))
        {
            return;
        }

        var local = world * inverse;
        var mirror = local.GetDeterminant() < 0 ? -1 : 1;
        Position = local.Translation;
        Scale = new(mirror * float.Hypot(local.M11, local.M12), float.Hypot(local.M21, local.M22));
        Rotation = float.RadiansToDegrees(MathF.Atan2(mirror * local.M12, mirror * local.M11));
    }
}
