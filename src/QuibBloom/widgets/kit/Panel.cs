namespace QuibBloom;

/// <summary>
/// A popup's board: frame, title banner and close button, centred on its origin. Children lie on the field,
/// between <see cref="Top"/> and <see cref="Bottom"/>; one with a negative order peeps out from behind.
/// </summary>
public sealed partial class Panel : SceneObject
{
    const float Margin = 0.72f;
    const float BannerShare = 0.9f;
    const float TitleShare = 0.68f;

    // The frame's picture has room around it for the corner flowers.
    static readonly Vector2 Overhang = new(0.46f, 0.5f);

    readonly SceneObject head;

    /// <param name="title">Null leaves the banner out.</param>
    /// <param name="height">From the frame's lower edge to its upper one.</param>
    /// <param name="close">Null leaves the close button out.</param>
    /// <param name="width">From the frame's left edge to its right one.</param>
    public Panel(string? title, float height, Action? close = null, float width = 8.9f)
    {
        Frame = Add(new Sprite(Skin.Frame));
        Banner = new Sprite(Skin.Banner) { Width = Math.Min(width * BannerShare, 8) };
        Title = new Label(title ?? "", Lettering.OnBanner) { Y = 0.28f, MaxWidth = Banner.Width * TitleShare };
        CloseButton = Add(new CloseButton { Clicked = close, Active = close != null, Order = 2 });
        head = Add(new SceneObject("Head") { Children = { Banner, Title }, Active = title != null, Order = 1 });
        Children.Add(Crest);
        Size = new(width, height);
    }

    public Sprite Frame { get; }
    public Sprite Banner { get; }
    public Label Title { get; }
    public CloseButton CloseButton { get; }

    /// <summary>Rides on the middle of the upper edge, behind the frame: the place for a character that peeps over it.</summary>
    public SceneObject Crest { get; } = new("Crest") { Order = -1 };

    public Vector2 Size
    {
        get => Frame.Size - Overhang;
        set
        {
            Frame.Size = value + Overhang;
            Crest.Y = value.Y / 2;
            head.Y = value.Y / 2 + 0.1f;
            CloseButton.Position = value / 2 - new Vector2(0.15f, 0.15f);
        }
    }

    public Skin Skin
    {
        get;
        set
        {
            field = value;
            Frame.Image = value.Frame;
            Banner.Image = value.Banner;
            Title.Style = Title.Style with { OutlineColor = value.Outline };
        }
    } = Skin.Normal;

    /// <summary>The highest y that is free of the banner.</summary>
    public float Top => Size.Y / 2 - TopMargin;

    public float Bottom => -Size.Y / 2 + Margin;

    /// <summary>The room across for content.</summary>
    public float InnerWidth => Size.X - 2 * Margin;

    public override Rect Bounds => Frame.Bounds;

    float TopMargin => head.Active ? 0.95f : Margin;
}
