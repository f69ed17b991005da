namespace QuibBloom;

/// <summary>A rounded square with an icon, 1.14 units wide. It is named after its first icon.</summary>
public class IconButton : GameButton
{
    readonly Sprite face = new();

    public IconButton(string icon, ButtonColor color = ButtonColor.Green) : base(new(1.25f))
    {
        Name = icon;
        Color = color;
        Children.Add(face);
        Icon = Add(new Sprite(icon) { Y = 0.09f, Width = 0.7f, Height = 0.7f });
    }

    public Sprite Icon { get; }

    public ButtonColor Color
    {
        get;
        set
        {
            field = value;
            face.Image = TextButton.FaceOf("small", value);
        }
    }
}
