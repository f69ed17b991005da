/*
 * Lays out an offer on a panel with a card, the goods, two ribbons and a timer, for both the
 * general and the weekend popup. OfferStand.Show fills the texts, coins and goods, then calls
 * Open, which sets all that depends on the row. The parts are reused between offers, so Open must
 * set each of these both ways.
 */
namespace QuibBloom;

/// <summary>The everyday stand of an offer: a panel with a quib looking over it.</summary>
public sealed class OfferPanel : OfferStand
{
    const float PanelHeight = 10.5f;

    /// <summary>
    /// The centre lies at -5.35 + 5.25 = -0.1, which rests the lower edge on Bottom, clear of the
    /// price.
    /// </summary>
    readonly Panel panel = new("", PanelHeight, width: 9.4f) { Y = Bottom + PanelHeight / 2 };
    readonly Sprite quib = new() { Y = PanelHeight / 2 + 2.1f, Width = 2.7f, Order = -1 };
    readonly OfferCard card = new() { Y = 2.1f };
    readonly SaleRibbon ribbon = new(5.2f);
    readonly SaleRibbon hardLevelRibbon = new(7.6f, "Tricky level! Bring some help.", SaleRibbon.Gold);
    readonly TimerPill timeLeft = new(new WeekendTimer()) { Y = 0.1f };

    public OfferPanel()
    {
        CloseButton.Active = true;
        Add(panel).Children.Add([quib, Contents, card, ribbon, hardLevelRibbon, timeLeft]);
    }

    public override CloseButton CloseButton => panel.CloseButton;

    public override OfferCoins Coins => card.Coins;

    protected override Label Title => panel.Title;

    protected override BundleContents Contents { get; } = new("bg_description", new(7.9f, 3.8f)) { Y = -2.5f };

    public override void Cheer() => quib.Image = "quib-love";

    protected override void Open(BundlePopupInfo row)
    {
        panel.Skin = row.isHardLevel ? Skin.Hard : Skin.Normal;
        // Takes back the picture that Cheer leaves after a purchase.
        quib.Image = "quib-wave";
        card.Show(row);
        ribbon.Show(row.ribbonText);
        // A hard level shows its own ribbon instead, so the two are never visible together.
        ribbon.Active = row.isRibbonOn && !row.isHardLevel;
        hardLevelRibbon.Active = row.isHardLevel;
        // The pill counts down the weekend offer, so it would be wrong for any other item.
        timeLeft.Active = row.shopItemId == WeekendBundle.Id;
        Contents.Image = row.isHardLevel ? "bg_description_hard" : "bg_description";
    }
}
