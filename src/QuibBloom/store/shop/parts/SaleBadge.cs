namespace QuibBloom;

/// <summary>A tilted seal with a word or two that sell.</summary>
public sealed class SaleBadge : Sprite
{
    readonly Label text;

    public SaleBadge(float width)
    {
        Width = width;
        Rotation = 12;
        text = Add(new Label("", Lettering.Outlined(width * 0.3f, Palette.Wine) with { LineHeight = 0.9f })
        {
            Y = width * 0.02f,
            MaxWidth = width * 0.7f,
            MaxHeight = width * 0.6f,
        });
        Components.Add(new HeartBeatLoop { scale = 1.06f });
    }

    /// <param name="spriteName">Empty hides the badge.</param>
    public void Show(string spriteName, string words)
    {
        Image = spriteName;
        text.Text = words;
        Active = spriteName.Length > 0;
    }
}
