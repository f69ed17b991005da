namespace QuibBloom;

/// <summary>A popup that sells one bundle, and closes by itself once the bought coins have flown home.</summary>
public abstract class OfferPopup : Popup
{
    const float PanelHeight = 12.2f;
    const float RibbonY = 0.85f;
    const float LingerSeconds = 0.66f;

    readonly CoinPurse purse = new();
    readonly Sprite quib = new() { Y = PanelHeight / 2 + 1.7f, Width = 2.7f, Order = -1 };
    readonly OfferCard card = new() { Y = 2.95f };
    readonly SaleRibbon ribbon = new(5.2f) { Y = RibbonY };
    readonly SaleRibbon hardLevelRibbon = new(7.6f, "Tricky level! Bring some help.", SaleRibbon.Gold) { Y = RibbonY };
    readonly Sprite weekendTimer = new("pill") { Y = RibbonY + 0.1f, Width = 3.7f };
    readonly BundleContents contents = new("bg_description", new(7.9f, 3.8f)) { Y = -1.65f };
    readonly TextButton buyButton = new("", ButtonColor.Orange, 5.6f, ButtonSize.Large) { Name = "BuyOffer", Y = -4.6f };
    readonly ServerPriceSetter serverPriceSetter = new();
    readonly SaleRibbon adFreeGuide = SaleRibbon.AdFreeGuide();
    readonly Panel panel;
    ShopItem? shopItem;

    protected OfferPopup() => panel = new Panel("", PanelHeight, OnClickClose, 9.4f) { Y = -0.75f };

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
                OnObtained(item);
                celebrate();
            }
        });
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
    protected void Show(BundlePopupInfo? row)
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

        (panel.Title.Text, panel.Skin) = (shopItem.name, row.isHardLevel ? Skin.Hard : Skin.Normal);
        quib.Image = "quib-wave";
        card.Show(row, shopItem);
        ribbon.Show(row.ribbonText);
        (ribbon.Active, hardLevelRibbon.Active) = (row.isRibbonOn && !row.isHardLevel, row.isHardLevel);
        weekendTimer.Active = shopItem.id == WeekendBundle.Id;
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
        weekendTimer.Add(new Sprite("icon-clock") { X = -1.3f, Width = 0.58f });
        weekendTimer.Add(new Label("", Lettering.Counter) { X = 0.3f, Components = { new WeekendTimer() } });
        panel.Children.Add([quib, contents, card, ribbon, hardLevelRibbon, weekendTimer, buyButton, adFreeGuide]);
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
