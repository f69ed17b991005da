/*
 * Holds the low entries of the store and the base that lays them out. The base constructor adds
 * background, picture and texts; subclasses only fill them and decide in IsEnabled when they show.
 * Coin packs and the advert removal are filled in Show, once Init has handed them an item. The
 * video entry fills itself in its constructor and replaces OnClick, so it never reaches the
 * checkout.
 */
using System.Globalization;

namespace QuibBloom;

/// <summary>A low entry: a picture, a headline with a line of small print, and the button.</summary>
public abstract class RowWidget : StoreWidget
{
    const float RowHeight = 1.8f;
    const float TextX = -2.15f;
    /// <summary>
    /// Ends the text at 1.15, short of the button's left edge at 1.33.
    /// </summary>
    const float TextWidth = 3.3f;

    protected readonly Sprite picture = new() { Position = new(-3.35f, 0.1f), Width = 1.3f };

    protected readonly Label headline = new("", Lettering.Body with { Size = 0.76f, Fill = Color.Hex(0x6b3410) })
    {
        Position = new(TextX, 0.27f),
        Align = TextAlign.Left,
        MaxWidth = TextWidth,
    };

    protected readonly Label note = new("", Lettering.Note with { Size = 0.38f })
    {
        Position = new(TextX, -0.33f),
        Align = TextAlign.Left,
        MaxWidth = TextWidth,
    };

    protected RowWidget(int priority, ButtonColor color = ButtonColor.Green) : base(priority, RowHeight, color)
    {
        Children.Add([new Sprite("list-row") { Size = new(Width, RowHeight - 0.04f) }, picture, headline, note]);
        button.Y = 0.03f;
    }
}

/// <summary>A pack of coins.</summary>
public sealed class CoinItemWidget() : RowWidget(priority: 20)
{
    StoreItemInfos.CoinItemInfo row = new();

    public override bool IsEnabled(bool isMoreOffer) => isMoreOffer || row.IsFeatured;

    protected override void Show(ShopItem item)
    {
        // Keeps the row it had if the list has none for this id, so row is never null.
        row = Array.Find(StoreItemInfos.Instance.coinList, coins => coins.shopItemId == item.id) ?? row;
        (picture.Image, picture.Width, picture.Y) = (row.iconSpriteName, 1.66f, 0.12f);
        headline.Text = item.GetRewardCount(ItemId.Coin).ToString(CultureInfo.InvariantCulture);
        note.Text = item.name;
    }
}

/// <summary>The end of the adverts, for those who still see them.</summary>
public sealed class AdfreeWidget() : RowWidget(priority: 10)
{
    /// <summary>
    /// Stays out of the first selection, and goes altogether once Brimwell.IsRich is true.
    /// </summary>
    public override bool IsEnabled(bool isMoreOffer) => isMoreOffer && !Brimwell.IsRich;

    protected override void Show(ShopItem item) =>
        (picture.Image, headline.Text, note.Text) = ("store-noads", item.name, "Play in peace");
}

/// <summary>Leads to the day's videos for as long as the next one pays coins.</summary>
public sealed class MetaRewardWidget : RowWidget
{
    /// <summary>
    /// Priority 21 sets it right next to the coin packs, which have 20.
    /// </summary>
    public MetaRewardWidget() : base(priority: 21, ButtonColor.Blue)
    {
        (picture.Image, note.Text) = ("video-ticket", "Coins for a video");
        headline.Text = MetaReward.Instance.GetRewardInProgress().count.ToString(CultureInfo.InvariantCulture);
        (button.Name, button.Text, button.Icon) = ("FreeCoins", "Free", "icon-video");
    }

    /// <summary>
    /// Stops one step before the end: if MaxProgress were 5, progress 3 would still show and 4
    /// would not.
    /// </summary>
    public override bool IsEnabled(bool isMoreOffer) =>
        MetaReward.Instance is { HadSeenPopup: true, ProgressToday: < MetaReward.MaxProgress - 1 } offer && offer.IsAvailable();

    /// <summary>
    /// Tells the store of success with no item whenever the popup reports back, which makes it
    /// rearrange and refresh without counting a purchase.
    /// </summary>
    protected override void OnClick() =>
        Scene.ShowPopup("MetaRewardPopup", "ShopCoinButton", _ => Receiver?.OnClick(null, true, null));
}
