/*
 * Fills the offer popup with whichever Christmas item is due at the moment it opens. The row is
 * built here from the shop item rather than looked up in a table, and obtaining the item moves the
 * steps on for the next opening.
 */
namespace QuibBloom;

/// <summary>The Christmas offer whose turn it is, in a present under falling snow.</summary>
[Template(Name)]
public sealed class ChristmasBundlePopupHandler() : OfferPopup(new Present())
{
    public const string Name = "ChristmasBundlePopup";

    public static void Show(Action? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public override void OnEnterPopup(object param)
    {
        ChristmasBundle.HasShownPopup = true;
        var id = ChristmasSteps.Next ?? ChristmasSteps.Last;
        // An unknown item counts as 0 coins. Integer division does the rounding below: 1000 coins
        // give 1000 / 30 = 33, then 330.
        var coins = BrimwellContext.Instance.GetShopItemByID(id)?.GetRewardCount(ItemId.Coin) ?? 0;
        Offer(new BundlePopupInfo
        {
            shopItemId = id,
            iconSpriteName = $"store-{id}",
            badgeSpriteName = "store-sale",

            // A third, in round tens.
            beforeCoinCount = coins / 30 * 10,
        });
    }

    protected override void OnObtained(ShopItem item) => ChristmasSteps.Advance();

    protected override void Build()
    {
        base.Build();
        var snow = Object.Add(Weather.Snow(new(View.Width, View.MinHeight), rate: 12));
        snow.Order = -1;
        snow.Wide = true;
    }
}
