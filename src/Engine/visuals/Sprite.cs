namespace Engine;

/// <summary>A picture, centred on the object unless it is given another pivot.</summary>
public class Sprite : SceneObject
{
    Vector2? size;
    float? width;
    float? height;

    public Sprite(string? image = null) : base(image) => Image = image;

    public Sprite(Art art) : base(art.Name) => Art = art;

    public Art? Art { get; set; }

    /// <summary>The picture's name; null or empty shows nothing.</summary>
    public string? Image
    {
        get => Art?.Name;
        set => Art = string.IsNullOrEmpty(value) ? null : Art.Get(value);
    }

    /// <summary>The picture's own size until it is set. A sliced picture keeps its corners at any size.</summary>
    public Vector2 Size
    {
        get
        {
            var own = Art?.Size ?? Vector2.Zero;
            if (size != null || own == Vector2.Zero || (width ?? height) == null)
            {
                return size ?? own;
            }

            return Art!.Inset > 0
                ? new(width ?? own.X, height ?? own.Y)
                : own * Math.Min(width / own.X ?? float.MaxValue, height / own.Y ?? float.MaxValue);
        }
        set
        {
            size = value;
            width = null;
            height = null;
        }
    }

    /// <summary>
    /// Setting it keeps a plain picture's proportions; with <see cref="Height"/> too, the picture fits into both.
    /// </summary>
    public float Width
    {
        get => Size.X;
        set => (size, width) = size is { } both ? (both with { X = value }, null) : ((Vector2?)null, (float?)value);
    }

    /// <inheritdoc cref="Width"/>
    public float Height
    {
        get => Size.Y;
        set => (size, height) = size is { } both ? (both with { Y = value }, null) : ((Vector2?)null, (float?)value);
    }

    /// <summary>The point of the picture that lies on the object's position, from (0, 0) bottom left to (1, 1).</summary>
    public Vector2 Pivot { get; set; } = new(0.5f);

    /// <summary>Adds its light to what is behind.</summary>
    public bool Additive { get; set; }

    public bool Grey { get; set; }

    /// <summary>The share that shows, clockwise from twelve o'clock: a dial.</summary>
    public float Sweep { get; set; } = 1;

    public override Rect Bounds => Rect.Pivoted(Size, Pivot);

    protected internal override void Draw(Painter painter)
    {
        if (Art == null)
        {
            return;
        }

        if (Sweep < 1)
        {
            painter.Sector(Art, Bounds, Sweep);
        }
        else
        {
            painter.Picture(Art, Bounds, Additive, Grey);
        }
    }
}
