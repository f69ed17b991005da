namespace QuibBloom;

/// <summary>A button that says what it costs, in coins or in money, after its caption. It charges nothing itself.</summary>
public sealed class PriceButton : TextButton
{
    const float WordGap = 0.35f;

    readonly Sprite coin = new("coin") { Active = false };

    /// <param name="caption">Such as "Refill"; when empty, the price stands alone and the button is named "Buy".</param>
    public PriceButton(string caption, ButtonColor color, float width, ButtonSize size = ButtonSize.Medium)
        : base(caption, color, width, size)
    {
        Name = caption == "" ? "Buy" : caption;
        coin.Height = Size.Y * 0.58f;
        Price = new Label("", Caption.Style) { Rich = false, MaxHeight = Caption.MaxHeight };
        Line.Children.Add([coin, Price]);
        Components.Add(new Ticker(Fit));
        Fit();
    }

    public Label Price { get; }

    /// <summary>Shows a coin and this number; 0 reads "Free".</summary>
    public int Coins
    {
        get;
        set
        {
            field = value;
            Show(value > 0 ? value.Grouped() : "Free", withCoin: value > 0);
        }
    }

    /// <summary>Shows a price as the store words it.</summary>
    public string Money
    {
        get => coin.Active ? "" : Price.Text;
        set => Show(value.Trim(), withCoin: false);
    }

    void Show(string price, bool withCoin)
    {
        Price.Text = price;
        coin.Active = withCoin;
        Fit();
    }

    // Caption and price shrink together, so that they stay the same size.
    void Fit()
    {
        Caption.Active = Text != "";
        Price.Style = Caption.Style;

        // Two words need more room between them than a word and a coin.
        Line.Spacing = coin.Active ? IconGap : Caption.Style.Size * WordGap;
        Line.Arrange();
        Line.Zoom = Math.Min(1, (Size.X - Size.Y * 0.6f) / Math.Max(Line.Length, 0.01f));
    }
}
