/*
 * Offers the one item passed to Show, which OnEnterPopup keeps in info and uses to choose the
 * picture, amount and buttons. OnClickBuy charges the wallet, hands over boosters or notes paid
 * moves, saves, then locks the screen while the coin counter runs and closes with PURCHASE. The
 * two video buttons share ShowVideo, which takes the reward as a callback and closes with PURCHASE
 * only when the video was watched. With too few coins, the buy button leads to the store instead.
 */
using System.Globalization;

namespace QuibBloom;

/// <summary>
/// Sells boosters or moves in the middle of a level, for coins or a video. Boosters go into the wallet here; moves are added
/// by the play scene when it gets <see cref="RESULT.PURCHASE"/>.
/// </summary>
[Template(Name)]
public sealed class ItemStorePopupHandler : Popup
{
    public const string Name = "ItemStorePopup";

    const int BoostersPerPack = 3;
    const string Where = "itemstore";
    const string VideoZone = "store";
    const float LingerSeconds = 0.3f;

    readonly CoinPurse purse = new();
    readonly ItemStorePanel view = new();
    ItemStoreInfo info = new();
    /// <summary>
    /// The screen lock of a purchase, and also the sign that one was made: null means that nothing
    /// has been bought since the popup opened.
    /// </summary>
    IDisposable? paid;

    public enum RESULT
    {
        CANCEL,
        PURCHASE,
    }

    public bool IsMore5Bubbles => info.shopItemId == ItemStoreInfoList.More5Bubbles;

    public bool IsMore3Bubbles => info.isMore3Bubbles;

    public static void Show(ItemStoreInfo? item, Action<RESULT?>? onClose = null, PopupOpening? via = null) =>
        Open(Name, item, onClose, via);

    public override void OnEnterPopup(object param)
    {
        view.Active = param is ItemStoreInfo;
        // Without a proper row there is nothing to sell, so the popup hides its panel and closes
        // as cancelled before info or the buttons are touched.
        if (param is not ItemStoreInfo row)
        {
            Debugger.Assert(false, $"{Name} needs an {nameof(ItemStoreInfo)}.");
            Close(RESULT.CANCEL);
            return;
        }

        info = row;
        // Three moves are tested before five, so a row that counts as both shows +3. Any other row
        // is a booster and shows its own icon with x3.
        var (picture, amount) = IsMore3Bubbles ? ("store-moves-3", "+3")
            : IsMore5Bubbles ? ("store-moves-5", "+5")
            : (row.iconSpriteName, $"x{BoostersPerPack}");
        view.BuyButton.Text = row.price.ToString(CultureInfo.InvariantCulture);
        view.BuyButton.Active = !IsMore3Bubbles;
        view.VideoButton.Active = IsMore3Bubbles;
        view.GuideVideoButton.Active = row.shopItemId == ItemId.SuperGuide;
        // The description may spell a line break as a backslash and an n, two characters that
        // become a real break here.
        view.Show(row.title, row.description.Replace("\\n", "\n"), picture, amount);
        purse.Refresh();
    }

    public override void OnLeavePopup()
    {
        paid?.Dispose();
        paid = null;
    }

    public void OnClickBuy()
    {
        if (paid != null)
        {
            return;
        }

        // Exactly enough is enough: at a price of 90, 90 coins buy, while 89 open the store,
        // charge nothing and leave this popup standing.
        if (Wallet.GetItemCount(ItemId.Coin) < info.price)
        {
            OnClickStore();
            return;
        }

        Wallet.Use(ItemId.Coin, info.price);
        if (IsMore5Bubbles)
        {
            // Only the price is passed on, and outside a play scene the call is skipped.
            PlaySceneHandler.Current?.puzzleCtrl.NoteMovesPaid(info.price);
            BrimwellLogger.InventoryLog(BrimwellStatus.USE, Where, ItemId.Coin, info.price);
            LogMoves("move_5", 35.35);
        }
        else
        {
            Payout.Pay(info.shopItemId, BoostersPerPack);
            BrimwellLogger.ExchangeLog(Where, ItemId.Coin, info.price, info.shopItemId, BoostersPerPack);
        }

        // Comes after both the charge and the delivery, so this save covers the two together.
        Wallet.Save();
        paid = ScreenLock.Hold();
        purse.Refresh(CoinPurse.CountSeconds);
        view.Celebrate();
        After(CoinPurse.CountSeconds + LingerSeconds, () =>
        {
            // Not only on leaving: a popup that has opened over this one has to be closed first.
            paid?.Dispose();
            // The lock is released by now, but paid is not null until OnLeavePopup, so another tap
            // on the buy button still cannot charge twice.
            Close(RESULT.PURCHASE);
        });
    }

    public void OnClickVideo() => ShowVideo("Continue", pay: () => LogMoves("move_3", 21.21));

    public void OnClickGuideVideo() => ShowVideo(ItemId.SuperGuide, pay: () =>
    {
        Payout.Pay(ItemId.SuperGuide, 1);
        BrimwellLogger.InventoryLog(BrimwellStatus.EARN_AD, Where, ItemId.SuperGuide, 1);
    });

    public void OnClickStore() => StorePopupHandler.Show(_ => purse.Refresh());

    public void OnClickClose() => Close(RESULT.CANCEL);

    protected override void Build()
    {
        view.BuyButton.Clicked = OnClickBuy;
        view.VideoButton.Clicked = OnClickVideo;
        view.GuideVideoButton.Clicked = OnClickGuideVideo;
        view.CloseButton.Clicked = OnClickClose;
        purse.OnPlus = OnClickStore;
        Object.Children.Add([view, purse]);
        Object.Components.Add(new PopupAnimation { panel = view });
    }

    static void LogMoves(string item, double worth) =>
        new BrimwellTransactionLogger().SendLog(BrimwellStatus.EARN_AD, Where, item, 1, worth, -1);

    void ShowVideo(string purpose, Action pay)
    {
        if (!RewardVideoAd.CheckConnection())
        {
            return;
        }

        var close = WhileOpen(() => Close(RESULT.PURCHASE));
        AnalyticsHelper.LogEvent("RewardAds", purpose, "Impression");
        // A video that was not watched to the end leaves the popup open.
        RewardVideoAd.ShowVideo(VideoZone, pay, isWatched =>
        {
            if (isWatched)
            {
                close();
            }
        });
    }
}
