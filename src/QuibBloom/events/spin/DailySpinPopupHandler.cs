/*
 * Runs the popup through two rounds: OnClickStop starts the free one, a watched video the bonus.
 * Both meet in StartRound, and from there FinishAnimation, AnimationReward, OnClickClaim and GoOn
 * follow one another, each set off by the end of the one before or by a click. GoOn turns the free
 * round into the bonus offer, and closes the popup after the bonus round. The rounds share won and
 * wonAngle, so Draw has to run before StartRound. isBonusSpin is true from the offer on, while
 * videoCount rises only when a video has earned its prize.
 */
using Zintra.Promotion;

namespace QuibBloom;

/// <summary>
/// The day's free spin, then the offer of one more for a video. The free one is paid the moment the wheel rests, since a day that
/// ends before has not used it up. The other is paid as soon as the video has earned it, and the wheel only shows what it was.
/// </summary>
[Template(Name)]
public sealed partial class DailySpinPopupHandler : Popup
{
    public const string Name = "DailySpinPopup";

    const float LingerSeconds = 1;

    SpinOdds odds = new(DailySpinInfoList.Instance.NormalRate);
    DailySpinInfo won = null!;
    float wonAngle;
    DateTime openedOn;
    DateTime day;
    bool isBonusSpin;
    int videoCount;

    public static event Action? onShowMoreSpin;

    public static void Show(Action? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public override void OnEnterPopup(object param)
    {
        Debugger.Assert(param != null, "DailySpinPopup param is null");
        openedOn = OfferClock.Today;
        videoCount = 0;
        SetItem();
        SetDailySpinState();
    }

    public override void OnLeavePopup()
    {
        // Midnight may have passed, and the new day's wheel has not been offered yet.
        DailySpin.DisablePopupThisSession |= openedOn == OfferClock.Today;
        wheel.Stop();
    }

    public override void OnEscape()
    {
        if (closeBtn.Active)
        {
            OnClosePopup();
        }
    }

    public void OnClickStop()
    {
        // Noted at the click, because the wheel takes almost five seconds to rest: stopped at
        // 23:59:58, it pays after midnight and still uses up the day of the click.
        day = OfferClock.Today;
        Draw();
        StartRound();
    }

    public void OnClickClaim()
    {
        ShowButton(null);
        if (won.itemId == DailySpinInfo.Jackpot)
        {
            RunJackpotRewardAnimation();
        }
        else
        {
            RunRewardAnimation();
        }
    }

    public void OnClickVideoAds()
    {
        // With no VideoInst at all the pattern does not match, and the next test decides.
        if (AdManager.Instance.VideoInst is { IsReachable: false })
        {
            AlertPopupHandler.Show("LoadFail");
        }
        else if (!AdManager.Instance.IsPossibleToShowVideo())
        {
            Apologise();
        }
        else
        {
            AnalyticsHelper.LogEvent("RewardAds", "DailySpin", "Impression");
            // The payment is not wrapped in WhileOpen as OnVideoEnd is, so it does not hang on the
            // popup still being open.
            AdManager.Instance.ShowVideo("MainDailyspinButton", WhileOpen<Video.Result>(OnVideoEnd), PayBonusSpin);
        }
    }

    public void OnClosePopup()
    {
        if (!isBonusSpin)
        {
            Close();
            return;
        }

        quib.Mood = QuibMood.Sad;
        // Only QUIT closes; CANCEL and null both lead back to the offer.
        SpinWaitPopupHandler.Show(WhileOpen<CLOSE_TYPE?>(result =>
        {
            if (result is CLOSE_TYPE.QUIT)
            {
                Close();
            }
            else
            {
                quib.Mood = QuibMood.Calm;
            }
        }));
    }

    static void Apologise() => RewardADFailPopupHandler.Show("ErrVideoAD");

    void SetItem()
    {
        isBonusSpin = false;
        // SpinOdds copies the weights, so a new one starts from the table again, whatever was done
        // to the last copy.
        odds = new(DailySpinInfoList.Instance.NormalRate);
        Dress(SpinLook.Daily);
    }

    void SetDailySpinState()
    {
        counter.Hide();
        Offer(stopBtn);
    }

    void SetBonusSpinUI()
    {
        isBonusSpin = true;
        odds = new(DailySpinInfoList.Instance.PremiumRate);
        Dress(SpinLook.Bonus);
        wheel.PunchScale(0.06f, 0.5f, 2);
    }

    void OnVideoEnd(Video.Result result)
    {
        if (result != Video.Result.COMPLETE_SHOW)
        {
            Apologise();
            return;
        }

        AnalyticsHelper.LogEvent("RewardAds", "DailySpin", "Complete");
        // Needs the draw that PayBonusSpin has made, since it turns the wheel to wonAngle.
        StartRound();
        EngineLog.Guard(onShowMoreSpin);
        VideoShowFailHandleGuide.ResetFailCount();
    }

    /// <summary>
    /// One draw sets prize and angle together, so that the wheel rests on what is paid. With
    /// weights 10, 30, 60 and a lot of 25, slot 1 is drawn and wonAngle is 45.
    /// </summary>
    void Draw() => won = odds.Slots[odds.GetRandomElement(out wonAngle)];

    void PayBonusSpin()
    {
        videoCount++;
        Draw();
        Pay(usedDay: null);
    }

    void Pay(DateTime? usedDay)
    {
        if (won.itemId != DailySpinInfo.Jackpot)
        {
            // Before the payment, so that it shows the old holding until the prize lands.
            counter.Note(Prize.Of(won.Contents[0].ItemId));
        }

        DailySpin.Pay(won, usedDay);
    }

    void StartRound()
    {
        ShowButton(null);
        quib.Mood = QuibMood.Worried;
        ZNSoundHelper.Play("daily_wheel");
        StartRoutine(wheel.CoPlay(wonAngle, FinishAnimation));
    }

    void FinishAnimation()
    {
        // A count above 0 means the bonus round, which PayBonusSpin has paid already.
        if (videoCount == 0)
        {
            Pay(day);
        }

        if (won.itemId != DailySpinInfo.Jackpot)
        {
            counter.SlideIn();
        }

        AnimationReward();
    }

    void AnimationReward()
    {
        ZNSoundHelper.Play("common_treasure");
        After(prize.Show(won), () =>
        {
            ShowButton(claimBtn);
            claimBtn.ScaleTo(1, 0.3f).From(Vector2.Zero).Ease(Ease.OutBack);
            quib.Mood = QuibMood.Happy;
        });
    }

    void RunRewardAnimation()
    {
        prize.Fade();
        counter.Catch(prize.rewardIcon, WhileOpen(() => { After(LingerSeconds, GoOn); }));
    }

    void RunJackpotRewardAnimation() => prize.FlyJackpot(quib).Then(GoOn).Target(this);

    void GoOn()
    {
        counter.SlideOut();
        if (videoCount > 0)
        {
            Close();
            return;
        }

        SetBonusSpinUI();
        Offer(videoBtn);
    }
}
