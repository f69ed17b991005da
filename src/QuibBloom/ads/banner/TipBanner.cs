/*
 * Draws the footer's background, with a picture and a tip on it when asked. The Ticker calls
 * Follow, which fits the parts to View.Footer and swaps the tip when Tips.OnBanner names another.
 * ShowsTips switches only the tip, so the background stays when it is off.
 */
namespace QuibBloom;

/// <summary>The slim strip in the window's footer. Its tip changes seldom, so as not to pull the eye from the board.</summary>
sealed class TipBanner : SceneObject
{
    const float DesignHeight = 1;

    readonly Box ground = new(default, Color.Hex(0x16483c)) { BottomColor = Color.Hex(0x0c2c2a) };
    readonly Box edge = new(default, Color.Hex(0x36a656));
    readonly Sprite picture = new();
    readonly Label text = new("", new TextStyle(0.38f, Palette.Ivory)) { MaxWidth = 9.2f };
    readonly Stack tip = new(Axis.Horizontal, 0.22f) { Active = false };
    /// <summary>
    /// Lies below the first index, so the first Follow fills in a tip.
    /// </summary>
    int shown = -1;

    public TipBanner()
    {
        Order = Layer.Footer;
        Wide = true;
        tip.Children.Add([picture, text]);
        Children.Add([ground, edge, tip]);
        Components.Add(new Ticker(Follow));
    }

    public bool ShowsTips
    {
        get => tip.Active;
        set => tip.Active = value;
    }

    void Follow()
    {
        var footer = View.Footer;
        Position = footer.Center;
        ground.Size = footer.Size;
        edge.Size = new(footer.Width, 0.05f);
        // A footer 1.2 high puts the line at 0.6 when at the bottom and at -0.6 when on top. The
        // pivot flips too, which keeps the line's thickness within the strip.
        edge.Y = footer.Height / (View.IsFooterOnTop ? -2 : 2);
        edge.Pivot = new(0.5f, View.IsFooterOnTop ? 0 : 1);
        // A footer 0.8 high gives a zoom of 0.8; one 2 high stops at 1.05.
        tip.Zoom = Math.Min(footer.Height / DesignHeight, 1.05f);

        var due = Tips.OnBanner;
        if (due != shown)
        {
            shown = due;
            text.Text = Tips.All[due].Text.Replace('\n', ' ');
            picture.Image = Tips.All[due].Picture;
            picture.Size = new(0.68f);
            tip.FadeTo(1, 0.5f).From(0).Unscaled();
        }
    }
}
