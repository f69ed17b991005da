namespace QuibBloom;

/// <summary>A popup that sells one bundle, and closes by itself once the bought coins have flown home.</summary>
public abstract class OfferPopup : Popup
{
    const float PanelHeight = 10.5f;
    const float RibbonY = 0;

    // An offer opens unasked over a level's popup. Below the panel, its price is clear of a tap meant for Next or Play.
    const float PriceY = -7.6f;
    const float LingerSeconds = 0.66f;

    readonly CoinPurse purse = new();
    readonly Sprite quib = new() { Y = PanelHeight / 2 + 2.1f, Width = 2.7f, Order = -1 };
    readonly OfferCard card = new() { Y = 2.1f };
    readonly SaleRibbon ribbon = new(5.2f) { Y = RibbonY };
    readonly SaleRibbon hardLevelRibbon = new(7.6f, "Tricky level! Bring some help.", SaleRibbon.Gold) { Y = RibbonY };
    readonly BundleContents contents = new("bg_description", new(7.9f, 3.8f)) { Y = -2.5f };
    readonly TextButton buyButton = new("", ButtonColor.Orange, 5.6f, ButtonSize.Large) { Name = "BuyOffer", Y = PriceY };
    readonly ServerPriceSetter serverPriceSetter = new();
    readonly SaleRibbon adFreeGuide = SaleRibbon.AdFreeGuide();
    readonly Panel panel;
    readonly TimerPill timeLeft;
    readonly Skin? ownSkin;
    ShopItem? shopItem;

    protected OfferPopup() : this(new WeekendTimer(), null)
    {
    }

    /// <summary>For a dated offer with a dress of its own, which always shows its time.</summary>
    protected OfferPopup(EventTimer timer, Skin? skin)
    {
        panel = new Panel("", PanelHeight, OnClickClose, 9.4f) { Y = -0.1f };
        timeLeft = new(timer) { Y = RibbonY + 0.1f };
        ownSkin = skin;
    }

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
    protected void Show(BundlePopupInfo? row, string? title = null)
    {
        IsBought = false;
        shopItem = BrimwellContext.Instance.GetShopItemByID(row?.shopItemId);
        serverPriceSetter.Init(shopItem);
        panel.Active = shopItem != null;
        if (row == null || shopItem == null)
        {
            Debugger.Assert(false, $"{Object.Name} needs a {nameof(BundlePopupInfo)} of a shop item.");
            OnClickClose();
            return;
        }

        panel.Title.Text = title ?? shopItem.name;
        panel.Skin = ownSkin ?? (row.isHardLevel ? Skin.Hard : Skin.Normal);
        quib.Image = "quib-wave";
        card.Show(row, shopItem);
        ribbon.Show(row.ribbonText);
        (ribbon.Active, hardLevelRibbon.Active) = (row.isRibbonOn && !row.isHardLevel, row.isHardLevel);
        timeLeft.Active = ownSkin != null || shopItem.id == WeekendBundle.Id;
        contents.Image = row.isHardLevel ? "bg_description_hard" : "bg_description";
        contents.Show(shopItem);
        contents.Reveal();
        adFreeGuide.Active = !Brimwell.IsRich;
        purse.Refresh();
    }

    protected override void Build()
    {
        buyButton.Clicked = OnClickBuy;
        buyButton.Caption.Components.Add(serverPriceSetter);
        adFreeGuide.Y = -PanelHeight / 2 - 0.2f;
        panel.Children.Add([quib, contents, card, ribbon, hardLevelRibbon, timeLeft, buyButton, adFreeGuide]);
        Object.Children.Add([panel, purse]);
        Object.Components.Add(new PopupAnimation { panel = panel });
    }

    void Celebrate()
    {
        IsBought = true;
        quib.Image = "quib-love";
        purse.Collect(card.Coin, WhileOpen(() => After(LingerSeconds, () => Close(ResultOf(isBought: true)))));
    }
}
