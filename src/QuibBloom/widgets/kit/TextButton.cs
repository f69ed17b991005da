namespace QuibBloom;

/// <summary>
/// Orange is the one main step of a screen, green an ordinary yes, blue and pink are places to go, grey is not available.
/// </summary>
public enum ButtonColor
{
    Orange,
    Green,
    Blue,
    Pink,
    Grey,
}

/// <summary>1.59, 1.18 and 0.9 units high.</summary>
public enum ButtonSize
{
    Large,
    Medium,
    Small,
}

/// <summary>A lozenge with a caption, and an icon before it if one is set. It is named after its first caption.</summary>
public class TextButton : GameButton
{
    protected const float IconGap = 0.14f;

    static readonly Color[] Outlines = [Palette.Rust, Palette.Forest, Palette.Indigo, Palette.Mulberry, Palette.Slate];

    readonly ButtonSize kind;
    readonly Sprite face = new();
    readonly Sprite icon = new() { Active = false };

    public TextButton(string caption, ButtonColor color, float width, ButtonSize size = ButtonSize.Medium) : base(default)
    {
        var (height, textSize) = size switch
        {
            ButtonSize.Large => (1.59f, 0.9f),
            ButtonSize.Medium => (1.18f, 0.62f),
            _ => (0.9f, 0.48f),
        };
        Name = caption;
        kind = size;
        Size = face.Size = new(width, height);
        icon.Width = icon.Height = height * 0.6f;
        Caption = new Label(caption, Lettering.Outlined(textSize, Outlines[(int)color])) { MaxHeight = height * 0.74f };
        Children.Add(face);

        // The lip takes the lowest tenth, so the middle of the face lies above that of the button.
        Line = Add(new Stack(Axis.Horizontal, IconGap) { Y = height * 0.085f, Children = { icon, Caption } });
        Color = color;
        Icon = null;
    }

    public Label Caption { get; }

    public string Text
    {
        get => Caption.Text;
        set => Caption.Text = value;
    }

    public string? Icon
    {
        get => icon.Image;
        set
        {
            icon.Image = value;
            icon.Active = value != null;
            Caption.MaxWidth = Size.X - Size.Y * 0.6f - (icon.Active ? icon.Width + IconGap : 0);
        }
    }

    public ButtonColor Color
    {
        get;
        set
        {
            field = value;
            face.Image = FaceOf(kind == ButtonSize.Large ? "large" : "medium", value);
            Caption.Style = Caption.Style with { OutlineColor = Outlines[(int)value] };
        }
    }

    /// <summary>The row that holds icon and caption.</summary>
    protected Stack Line { get; }

    internal static string FaceOf(string size, ButtonColor color) => $"btn-{size}-{color.ToString().ToLowerInvariant()}";
}
