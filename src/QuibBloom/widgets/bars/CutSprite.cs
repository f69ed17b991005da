namespace QuibBloom;

/// <summary>A picture of which only a part shows, measured from its bottom left corner.</summary>
public abstract class CutSprite : SceneObject
{
    readonly Sprite picture;
    readonly Mask window;

    /// <param name="size">The picture's own size unless given.</param>
    protected CutSprite(string image, Vector2? size)
    {
        picture = new Sprite(image) { Pivot = Vector2.Zero };
        picture.Size = size ?? picture.Size;
        window = Add(new Mask(picture.Size) { Pivot = Vector2.Zero, Position = -picture.Size / 2, Children = { picture } });
    }

    public override Rect Bounds => Rect.Around(Vector2.Zero, picture.Size);

    /// <summary>Rounds the part that shows, for a bar whose cut end would otherwise be square.</summary>
    public float CornerRadius
    {
        get => window.CornerRadius;
        set => window.CornerRadius = value;
    }

    /// <summary>The part that shows.</summary>
    public Rect Shown => window.Bounds.Transform(window.LocalMatrix);

    /// <param name="slides">Shows the picture's far end, which then travels with the cut.</param>
    protected void Cut(Vector2 share, bool slides = false)
    {
        window.Size = picture.Size * Vector2.Clamp(share, Vector2.Zero, Vector2.One);
        picture.Position = slides ? window.Size - picture.Size : Vector2.Zero;
    }
}
