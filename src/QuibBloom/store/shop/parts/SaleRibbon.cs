namespace QuibBloom;

/// <summary>A short ribbon with one line of text.</summary>
public sealed class SaleRibbon : SceneObject
{
    public const string Red = "store-ribbon-red";
    public const string Gold = "store-ribbon-gold";

    readonly Sprite cloth = new();
    readonly Label text;

    public SaleRibbon(float width, string words = "", string? spriteName = Red)
    {
        cloth.Size = new(width, 1.02f);
        Children.Add(cloth);
        text = Add(new Label("", Lettering.Outlined(0.5f, 0)) { Y = 0.1f, MaxWidth = width - 1.2f });
        Show(words, spriteName);
    }

    /// <param name="spriteName">Null or empty leaves the words without a ribbon.</param>
    public void Show(string words, string? spriteName = Red)
    {
        text.Text = words;
        cloth.Image = spriteName;
        text.Style = text.Style with { OutlineColor = spriteName == Gold ? Palette.Rust : Palette.Wine };
    }

    /// <summary>For those who have never paid: a payer sees no adverts, whatever was bought.</summary>
    public static SaleRibbon AdFreeGuide() => new(8.2f, "Any purchase removes the ads!", Gold) { Name = "AdFreeGuide" };
}
