/*
 * Runs the bank's popup from opening to breaking. OnEnterPopup works out the state, marks it as
 * seen and lets Present draw it. Buying and the video both end in PiggyBank.Break, which pays and
 * empties the bank, and then in ShowBroken, which only plays the celebration and closes. The
 * payment therefore does not depend on the popup still being open.
 */
namespace QuibBloom;

/// <summary>The piggy bank itself: its introduction, how full it is, and the two ways to break it.</summary>
[Template(Name)]
public sealed partial class PiggyBankPopupHandler : Popup
{
    public const string Name = "PiggyBankPopup";

    /// <summary>Its name in the economy log.</summary>
    public const string Where = "EVENT_PIGGYBANK";

    const float PangDelay = 0.33f;
    const float CloseDelay = 0.66f;
    const int FlyingCoins = 5;

    /// <summary>
    /// Kept between openings of this instance, so the light greets a full bank once and not at each
    /// visit.
    /// </summary>
    bool wasShownFull;

    static ShopItem? piggyBankItem => BrimwellContext.Instance.GetShopItemByID(PiggyBank.ShopItemId);

    public static void Show(Action? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public override void OnEnterPopup(object param)
    {
        // Read before the flags below are written; afterwards IsTutorialTiming would be false and
        // the introduction would never show.
        var isIntroduction = PiggyBank.IsTutorialTiming();
        var isFull = !isIntroduction && PiggyBank.IsFull();
        PiggyBank.MarkSeen();
        PiggyBank.HasSeenTutorial |= isIntroduction;
        Present(isIntroduction, isFull);
        if (isFull && !wasShownFull)
        {
            After(PangDelay, pangEffect.Flare);
        }

        wasShownFull = isFull;
    }

    public override void OnEscape()
    {
        // Escape works only while the close button is shown, so it can't interrupt the
        // celebration.
        if (closeButton.Active)
        {
            Close();
        }
    }

    public void OnClickClose() => Close();

    public void OnClickOK() => Close();

    public void OnClickBuy()
    {
        if (piggyBankItem is not { } item)
        {
            Debugger.Assert(false, $"The catalogue has no shop item '{PiggyBank.ShopItemId}'.");
            return;
        }

        // Read before the checkout, because Break empties the bank and the celebration still needs
        // the amount.
        var coins = PiggyBank.SavedCoinCount;
        Checkout.Request(item, Where, isObtained =>
        {
            if (isObtained)
            {
                Payments.Make(() => PiggyBank.Break(coins, BrimwellStatus.EARN));
                ShowBroken(coins);
            }
        });
    }

    public void OnClickVideo()
    {
        if (!RewardVideoAd.CheckConnection())
        {
            return;
        }

        // The video pays this fixed amount, however much is saved, and the rest is lost with the
        // old pig.
        const int coins = PiggyBank.VideoRewardCount;
        RewardVideoAd.ShowVideo("MainPiggybankButton", pay: () => PiggyBank.Break(coins, BrimwellStatus.EARN_AD), isWatched =>
        {
            if (isWatched)
            {
                ShowBroken(coins);
            }
            else
            {
                Close();
            }
        });
    }

    void ShowBroken(int coins)
    {
        // Checkout and video answer later, when the popup may already be closed.
        if (IsOpen)
        {
            StartRoutine(Celebrate(coins));
        }
    }

    IEnumerator Celebrate(int coins)
    {
        // The bank is empty now, so the next time it is full deserves the light again.
        wasShownFull = false;
        PresentGain(coins);
        // Break has already added the coins to the wallet, so the counter is told how many to
        // treat as paid.
        topCounter.Hold(Prize.Of(ItemId.Coin), paidAlready: coins);
        pig.Burst();
        yield return Wait.Seconds(Pig.BurstSeconds);
        pangEffect.Flare();
        var close = WhileOpen(() => After(CloseDelay, OnClickClose));
        // True for a purchase, which needs at least 195 coins, and false for the video's 20.
        topCounter.Catch(pig, close, FlyingCoins, streams: coins > PiggyBank.VideoRewardCount);
    }
}
