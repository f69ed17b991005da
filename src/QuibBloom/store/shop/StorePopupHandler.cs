/*
 * Runs the store popup: each opening resets the visit's flags, fits the panel to the window and
 * has the column pick and order its entries. Entries report back through OnClick, which records
 * the outcome, advances the Christmas steps and then rearranges the list, after the coin flight if
 * coins were won. IsMoreOffer chooses between the selection and the full list, and Arrange reads
 * it. While the popup is open, Update refreshes the lives counter in place of its own realtime
 * refresh.
 */
namespace QuibBloom;

/// <summary>The store: a selection of bundles and coin packs, or on request all of them, under the player's counters.</summary>
[Template(Name)]
public sealed class StorePopupHandler : Popup, IStoreItemCallbackReceiver
{
    public const string Name = "StorePopup";

    const float PanelWidth = 10.4f;
    const float FrameWidth = 0.48f;
    const float RoomAbove = 2.6f;
    const float RoomBelow = 0.85f;
    const float AwningDepth = 0.85f;
    const float HeartScale = 0.36f;

    readonly CoinPurse purse = new();
    readonly HeartInfo heartInfo = new() { Position = TopUI.HeartSpot };
    readonly Sprite awning = new("store-awning") { Width = 10.9f };
    readonly StoreColumn column = new(PanelWidth - 0.72f);
    readonly TextButton moreOfferButton = new("More offers", ButtonColor.Orange, 5);
    readonly SaleRibbon adFreeGuide = SaleRibbon.AdFreeGuide();
    readonly Panel panel;
    (int Count, bool IsInfinite) livesShown;

    public StorePopupHandler() => panel = new Panel("Store", 16, OnClickClose, PanelWidth);

    public enum Result
    {
        CLOSE,
        BUY_SOMETHING,
    }

    /// <summary>Whether the latest request of this visit obtained its item.</summary>
    public bool BuySomething { get; private set; }

    public bool IsMoreOffer { get; private set; }

    public static void Show(Action<Result?>? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public override void OnEnterPopup(object param)
    {
        // The column is filled only while it is empty; a later opening just rewinds and rearranges
        // it.
        if (!column.IsFilled)
        {
            column.Fill(this);
        }

        BuySomething = IsMoreOffer = false;
        FitToView();
        column.Rewind();
        Arrange();
        purse.Refresh();
        heartInfo.Refresh();
        heartInfo.DisableRealtimeRefresh();
    }

    public override void OnLeavePopup() => heartInfo.ReviveRealtimeRefresh();

    public override void OnEscape() => Close(BuySomething ? Result.BUY_SOMETHING : Result.CLOSE);

    /// <summary>
    /// The cross does nothing while Scene.IsPopupShowing holds; OnEscape itself makes no such
    /// check.
    /// </summary>
    public void OnClickClose()
    {
        if (!Scene.IsPopupShowing)
        {
            OnEscape();
        }
    }

    public void OnClickMoreOffer()
    {
        // Has to be set before Arrange, which reads it; only the next opening takes it back.
        IsMoreOffer = true;
        if (Arrange() is { } firstOfMore)
        {
            column.GlideTo(firstOfMore);
        }
    }

    public void OnClick(ShopItem? shopItem, bool isSuccess, SceneObject? coinAnimationRoot)
    {
        // Comes before the IsOpen check, so a purchase that ends after closing still advances the
        // Christmas steps. The video entry passes no item and leaves BuySomething as it was.
        if (shopItem != null)
        {
            BuySomething = isSuccess;
            if (isSuccess && ChristmasSteps.IsStep(shopItem.id))
            {
                ChristmasSteps.Advance();
            }
        }

        if (!IsOpen)
        {
            return;
        }

        if (isSuccess && coinAnimationRoot != null)
        {
            // The list waits for the coins: the entry that they come from may be about to go.
            purse.Collect(coinAnimationRoot, WhileOpen(() => Arrange()));
            if (shopItem?.GetRewardCount(ItemId.InfiniteMinutes) > 0)
            {
                FlyInfiniteLives(coinAnimationRoot);
            }

            // The landing coins refresh the purse and rearrange the list, so the steps below would
            // do both too early.
            return;
        }

        Arrange();
        purse.Refresh();
        if (!isSuccess && !Brimwell.Store.IsReachable)
        {
            AlertPopupHandler.Show("RequestFail");
        }
    }

    protected override void Build()
    {
        moreOfferButton.Clicked = OnClickMoreOffer;
        column.Add(new MeltingEdges(column, top: null, Palette.Cream) { Width = StoreWidget.Width });
        panel.Children.Add([column, awning, moreOfferButton, adFreeGuide]);
        purse.Children.Add(heartInfo);
        Object.Children.Add([panel, purse]);
        Object.Components.Add(new PopupAnimation { panel = panel });
    }

    protected override void Update()
    {
        FitToView();
        FollowLives();
    }

    // The window may change at any time, and the advert banner goes with the first purchase.
    void FitToView()
    {
        // With View.Top at 10, no notch and the banner position at -10, top is 7.4, height 16.55
        // and panel.Y -0.875, so the panel spans 7.4 to -9.15.
        var top = View.Top - SafeArea.NotchHeightInUnit() - RoomAbove;
        var height = top - QuibBannerAnchor.GetBannerPositionY() - RoomBelow;
        panel.Y = top - height / 2;
        panel.Size = new(PanelWidth, height);
        // RoomAbove cancels the one taken off in top, so the cross keeps its distance from the
        // notch at any panel height.
        panel.CloseButton.Position = new(4.6f, height / 2 + RoomAbove + TopUI.ItemSpot.Y);
        awning.Y = height / 2 - 0.42f;
        // Leaves AwningDepth free above and FrameWidth below; the shift by half their difference
        // puts each gap at its own end.
        column.Size = column.Size with { Y = height - AwningDepth - FrameWidth };
        column.Y = (FrameWidth - AwningDepth) / 2;
        // They can share one spot because Arrange never shows both.
        moreOfferButton.Y = adFreeGuide.Y = 0.15f - height / 2;
    }

    // Lives also come and go with the time. Those that are being bought have to land first.
    void FollowLives()
    {
        var lives = (HeartSystem.CurrentCount, HeartSystem.IsInfiniteOn);
        if (IsOpen && !ScreenLock.IsLock && livesShown != lives)
        {
            livesShown = lives;
            heartInfo.Refresh();
        }
    }

    /// <returns>The first entry that did not show before.</returns>
    IStoreItem? Arrange()
    {
        moreOfferButton.Active = !IsMoreOffer;
        adFreeGuide.Active = IsMoreOffer && !Brimwell.IsRich;
        return column.SortAndAlignWidgets(IsMoreOffer);
    }

    void FlyInfiniteLives(SceneObject from)
    {
        Action land = () => heartInfo.Refresh();
        var target = heartInfo.animTarget;
        // If no flight starts, land is called by hand so that the counter still takes in the new
        // lives.
        if (!ItemGainAnimation.Show(ItemId.InfiniteMinutes, from, target, land, HeartScale, HeartScale, Ease.InOutSine))
        {
            land();
        }
    }
}
