/*
 * Decides how a run that is out of moves goes on, and hands the answer back as a RESULT.
 * OnEnterPopup resets the state, since the fields outlive a showing, then lays out the offer and
 * starts the clock, which Update advances while CanAnswer holds. Buying goes through Pay and
 * CountCoinsDown to five moves, a watched video gives three, and a second close or a finished
 * clock gives STOP. The flags isPaid and isWatchingVideo stop the clock while one of those answers
 * is under way.
 */
using System.Globalization;

namespace QuibBloom;

/// <summary>Offers more moves while a clock runs down. The first close only warns; the back key does nothing.</summary>
[Template(Name)]
public sealed partial class ContinuePopupHandler : Popup
{
    public const string Name = "ContinuePopup";
    public const string ContinueWithCoinTodayKey = "ContinueWithCoinTodayKey";

    const float LingerSeconds = 0.3f;

    Param enterParam;
    ContinueOffer? offer;
    Kind kind;
    /// <summary>
    /// Set before the coins are taken and not cleared until the next entry, so further taps on the
    /// button cannot pay twice.
    /// </summary>
    bool isPaid;
    bool isWatchingVideo;

    public enum TryKind
    {
        TRY_FIRST,
        TRY_1,
        TRY_2,
        TRY_3_OR_MORE,
    }

    public enum RESULT
    {
        ADD_THREE_MOVE,
        ADD_FIVE_MOVE,
        STOP,
    }

    /// <summary>What it shows: first the offer, then the warning.</summary>
    public new enum Kind
    {
        OutOfBubble,
        WarnLoseHeart,
    }

    /// <summary>
    /// Compares the stored date with today's, so it turns false by itself when the day changes.
    /// </summary>
    public static bool HasContinueWithCoinToday => Preferences.GetString(ContinueWithCoinTodayKey) == Today;

    bool CanAnswer => IsOnTop && Presence.IsUndisturbed && !ScreenLock.IsLock && !isPaid && !isWatchingVideo;

    /// <summary>
    /// The invariant culture keeps the stored text the same whatever calendar or digits the device
    /// uses.
    /// </summary>
    static string Today => DeviceTimeController.Instance.Today.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    public static void Show(Param param, Action<RESULT?>? onClose = null, PopupOpening? via = null) =>
        Open(Name, param, onClose, via);

    public override void OnEnterPopup(object param)
    {
        enterParam = (Param)param;
        ContinueVideoGuide.OnEnterContinuePopup();
        kind = Kind.OutOfBubble;
        isPaid = false;
        isWatchingVideo = false;
        // LayOutOffer leaves the button alone when the guide does not allow a video, so it must be
        // off beforehand. ShowOffer comes later because it fits the board to the button's state.
        videoButton.Active = false;
        LayOutOffer();
        purse.Refresh();
        clock.Restart();
        ShowOffer();
        HeartSystem.OnChange += RenewWarning;
    }

    /// <summary>
    /// Balances the subscription made on entry. Without it the event would keep calling a closed
    /// popup, once more for every showing.
    /// </summary>
    public override void OnLeavePopup() => HeartSystem.OnChange -= RenewWarning;

    /// <summary>
    /// A free offer closes at once and skips Pay, so it writes no log and does not count as a coin
    /// purchase today. With a price of 35, 34 coins lead to the store and 35 are enough. The store
    /// leaves this popup open underneath.
    /// </summary>
    public void OnClickBuy()
    {
        if (isPaid || offer == null)
        {
            return;
        }

        if (offer.Price == 0)
        {
            Close(RESULT.ADD_FIVE_MOVE);
        }
        else if (Wallet.GetItemCount(ItemId.Coin) < offer.Price)
        {
            OnClickStore();
        }
        else
        {
            isPaid = true;
            // The wallet is saved before the coins are seen counting down, so the purchase does
            // not depend on the animation finishing.
            Pay(offer);
            StartRoutine(CountCoinsDown());
        }
    }

    public void OnClickVideo()
    {
        // Without a connection the button stays hidden, and the clock runs on because
        // isWatchingVideo was not set.
        videoButton.Active = false;
        ContinueVideoGuide.OnContinueWithVideo();
        if (!RewardVideoAd.CheckConnection())
        {
            return;
        }

        isWatchingVideo = true;
        var act = WhileOpen<bool>(OnVideoEnded);
        RewardVideoAd.ShowVideoInPlay(ContinueVideoGuide.ChanceInfoZone, watched =>
        {
            AnalyticsHelper.LogEvent("RewardAds", "Continue", watched ? "Complete" : "Failed");
            act(watched);
        });
    }

    /// <summary>
    /// The first call turns the offer into the warning; the next one gives up.
    /// </summary>
    public void OnClickClose()
    {
        if (kind == Kind.WarnLoseHeart)
        {
            Close(RESULT.STOP);
            return;
        }

        kind = Kind.WarnLoseHeart;
        ShowWarning();
    }

    public void OnClickStore() => StorePopupHandler.Show(_ => purse.Refresh());

    protected override void Update()
    {
        // Time spent elsewhere, in the store, on a message or on a video is not held against the player.
        if (CanAnswer && clock.Advance(Time.Delta))
        {
            Close(RESULT.STOP);
        }
    }

    /// <summary>
    /// Called only for a price above zero. For the offer of 70 it takes 70 coins and adds one Fire.
    /// Save comes last, so that it covers the coins and the boosters together.
    /// </summary>
    static void Pay(ContinueOffer offer)
    {
        Wallet.Use(ItemId.Coin, offer.Price);
        PlaySceneHandler.Current?.puzzleCtrl.NoteMovesPaid(offer.Price);
        ContinueVideoGuide.OnContinueWithCoin();
        BrimwellLogger.InventoryLog(BrimwellStatus.USE, offer.Place, ItemId.Coin, offer.Price);
        foreach (var item in offer.Extras)
        {
            Wallet.Gain(item, 1);
            BrimwellLogger.InventoryLog(BrimwellStatus.EARN, offer.Place, item, 1);
        }

        Preferences.SetString(ContinueWithCoinTodayKey, Today);
        Wallet.Save();
    }

    // The store sells lives too.
    void RenewWarning(HeartSystem.ChangeType change)
    {
        // The number of lives decides whether RunStakes counts one as lost, so lives that fill up
        // during the warning change its picture and words. Before the warning the viewer is hidden
        // and is set when it opens.
        if (kind == Kind.WarnLoseHeart)
        {
            missionViewer.Set(PlaySceneHandler.Current?.puzzleCtrl);
        }
    }

    IEnumerator CountCoinsDown()
    {
        using (ScreenLock.Hold())
        {
            ShowPaid();
            ZNSoundHelper.Play("common_getcoin");
            purse.Refresh(CoinPurse.CountSeconds);
            yield return Wait.Seconds(CoinPurse.CountSeconds + LingerSeconds);
        }

        // Sent before closing, because the boosters start from the slots on this popup.
        SendBoosters();
        Close(RESULT.ADD_FIVE_MOVE);
    }

    /// <summary>
    /// A video that was not watched to its end lets the clock go on from where it stood and may
    /// offer the button again.
    /// </summary>
    void OnVideoEnded(bool watched)
    {
        isWatchingVideo = false;
        if (watched)
        {
            Close(RESULT.ADD_THREE_MOVE);
        }
        else
        {
            LayOutOffer();
        }
    }

    /// <summary>
    /// Used on entry and after a failed video. An unknown tryKind trips the assertion; past that,
    /// offer stays null, the goods are left as they were and OnClickBuy does nothing.
    /// </summary>
    void LayOutOffer()
    {
        board.Skins.Set(PopupUiConverter.KindOf(enterParam.isHardLevel, enterParam.isWolfLevel));
        message.Style = message.Style with { Fill = MessageColor };
        offer = ContinueOffer.For(enterParam.tryKind);
        Debugger.Assert(offer != null, "Invalid continuePopup param");
        if (offer != null)
        {
            ShowGoods(offer);
        }

        if (ContinueVideoGuide.CanShowVideo() == ContinueVideoStatus.CanShow)
        {
            // Offered for TRY_1 only, and not on a day when coins have already bought moves. Both
            // callers come here with the button off, so it stays off when the guide says no.
            videoButton.Active = enterParam is { tryKind: TryKind.TRY_1, disableVideo: false }
                && !Brimwell.IsRich && !HasContinueWithCoinToday && RewardVideoAd.IsPossibleToShowVideo();
        }
    }

    public record struct Param(bool isWolfLevel, bool isHardLevel, TryKind tryKind, bool disableVideo);
}
