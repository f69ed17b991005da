namespace QuibBloom;

/// <summary>A popup that sells one bundle, and closes by itself once the bought coins have flown home.</summary>
public abstract class OfferPopup(OfferStand stand) : Popup
{
    // An offer opens unasked over a level's popup. Below the stand, its price is clear of a tap meant for Next or Play.
    const float PriceY = -7.7f;
    const float LingerSeconds = 0.66f;

    readonly CoinPurse purse = new();
    readonly TextButton buyButton = new("", ButtonColor.Orange, 5.6f, ButtonSize.Large) { Name = "BuyOffer", Y = PriceY };
    readonly ServerPriceSetter serverPriceSetter = new();
    readonly SaleRibbon adFreeGuide = SaleRibbon.AdFreeGuide();
    ShopItem? shopItem;

    /// <summary>From the purchase on, the popup can only end as bought.</summary>
    protected bool IsBought { get; private set; }

    public void OnClickBuy()
    {
        if (shopItem is not { } item || IsBought)
        {
            return;
        }

        var celebrate = WhileOpen(Celebrate);
        Checkout.Request(item, WhereOf(item), isObtained =>
        {
            if (isObtained)
            {
                celebrate();
            }
        }, beforeLog: () => OnObtained(item));
    }

    public void OnClickClose()
    {
        if (!IsBought)
        {
            Close(ResultOf(isBought: false));
        }
    }

    /// <summary>The offer's name in the economy log.</summary>
    protected virtual string WhereOf(ShopItem item) => "IAP_" + item.id;

    protected virtual object? ResultOf(bool isBought) => null;

    protected virtual void OnObtained(ShopItem item)
    {
    }

    /// <summary>Call it on entry. Without a row, or an item for the row, there is nothing to sell and the popup closes.</summary>
    protected void Offer(BundlePopupInfo? row, string? title = null)
    {
        IsBought = false;
        shopItem = BrimwellContext.Instance.GetShopItemByID(row?.shopItemId);
        serverPriceSetter.Init(shopItem);
        stand.Active = shopItem != null;
        if (row == null || shopItem == null)
        {
            Debugger.Assert(false, $"{Object.Name} needs a {nameof(BundlePopupInfo)} of a shop item.");
            OnClickClose();
            return;
        }

        stand.Show(row, shopItem, title ?? shopItem.name);
        adFreeGuide.Active = !Brimwell.IsRich;
        purse.Refresh();
    }

    protected override void Build()
    {
        buyButton.Clicked = OnClickBuy;
        buyButton.Caption.Components.Add(serverPriceSetter);
        stand.CloseButton.Clicked = OnClickClose;
        adFreeGuide.Y = OfferStand.Bottom - 0.2f;
        stand.Children.Add([buyButton, adFreeGuide]);
        Object.Children.Add([stand, purse]);
        Object.Components.Add(new PopupAnimation { panel = stand });
    }

    void Celebrate()
    {
        IsBought = true;
        stand.Cheer();
        purse.Collect(stand.Coins.Coin, WhileOpen(() => After(LingerSeconds, () => Close(ResultOf(isBought: true)))));
    }
}
