/*
 * Plays a video from the Watch button, pays for it, and only then shows the gain. OnClickWatch
 * gives ShowVideo two callbacks: PayVideo counts and pays, and its result goes through a local
 * variable to Celebrate, which runs only while the popup is open. The counts themselves live in
 * MetaReward; this popup keeps just the day it is showing, which ShowDay sets on entry and again
 * when Update sees the date change.
 */
namespace QuibBloom;

/// <summary>The day's three videos. The parameter, if it is a text, names the video zone.</summary>
[Template(Name)]
public sealed class MetaRewardPopupHandler : Popup
{
    public const string Name = "MetaRewardPopup";

    const string DefaultZone = "MainCoinButton";
    const float BarSeconds = 1;
    const float CounterSeconds = 1;
    const int FlyingCoins = 3;

    readonly PrizeCounter counter = new();
    readonly VideoTrack track = new(Model.GetRewardInProgress().count);
    readonly TextButton watchButton = new("Watch", ButtonColor.Orange, 6.8f, ButtonSize.Large) { Y = -3.7f, Icon = "icon-video" };
    readonly Label watchButtonLabel = new("", Lettering.Outlined(0.6f, Palette.Rust));
    string zone = DefaultZone;
    DateTime day;
    /// <summary>
    /// The screen lock held while the bar fills; null until a first video has been celebrated.
    /// </summary>
    IDisposable? filling;

    public enum Result
    {
        DEFAULT,
        GET_BOX,
    }

    static MetaReward Model => MetaReward.Instance;

    public static void Show(string zone = DefaultZone, Action<Result?>? onClose = null, PopupOpening? via = null) =>
        Open(Name, zone, onClose, via);

    public override void OnEnterPopup(object param)
    {
        zone = param as string ?? DefaultZone;
        counter.Hide();
        ShowDay();
        Model.HadSeenPopup = true;
    }

    public override void OnLeavePopup() => filling?.Dispose();

    public void OnClickWatch()
    {
        Debugger.Verbose("MeterewardVideoPlay");
        if (Model.ProgressToday < MetaReward.MaxProgress && RewardVideoAd.CheckConnection())
        {
            AnalyticsHelper.LogEvent("RewardAds", "Continue", "Impression");
            // Carries PayVideo's result into the second callback, which relies on the payment
            // having run before it.
            var paid = (Watched: 0, ItemId: "", Count: 0);
            RewardVideoAd.ShowVideo(zone, pay: () => paid = PayVideo(), isWatched =>
            {
                if (isWatched && IsOpen)
                {
                    Celebrate(paid.Watched, paid.ItemId, paid.Count);
                }
            });
        }

        Debugger.Verbose("MeterewardVideoPlay_finish");
    }

    public void OnClickClose() => Close(Result.DEFAULT);

    public override void OnEscape() => OnClickClose();

    protected override void Build()
    {
        var description = $"You can get {Model.GetRewardInProgress().count:D} coins and random bonus.\nEvery 3 times a day!";
        watchButton.Clicked = OnClickWatch;
        watchButton.Caption.Parent!.Add(watchButtonLabel);
        var panel = new Panel("Free Coins", 10.7f, OnClickClose)
        {
            Y = -1.4f,
            Children =
            {
                new QuibView { Y = 6.05f, Order = -1, Zoom = 1.25f },
                new Showcase(4.4f, lightY: 0.5f) { Y = 2.1f, Children = { track } },
                new Label(description, Lettering.Body) { Y = -1.45f, MaxWidth = 6.4f, Wraps = true },
                watchButton,
            },
        };
        Object.Children.Add([panel, counter]);
        Object.AddComponent(new PopupAnimation { panel = panel });
    }

    // The lock stands for a video that is being watched or paid.
    protected override void Update()
    {
        // If the day moved on while a video was running, PayVideo would count that video for the
        // new day and not for the one that offered it.
        if (IsOnTop && !ScreenLock.IsLock && OfferClock.Today != day)
        {
            ShowDay();
        }
    }

    // Another day has videos of its own, or none left. The button that led here may be of the day before, too.
    void ShowDay()
    {
        day = OfferClock.Today;
        track.Show(Model.ProgressToday);
        ShowVideosLeft(Model.ProgressToday);
        // This check also runs on entry, so a popup opened when the day's videos are used up
        // closes again with DEFAULT.
        if (!Model.IsAvailable())
        {
            Close(Result.DEFAULT);
        }
    }

    // The box too is paid here: the video is spent, and the game may be closed before the box is claimed.
    (int Watched, string ItemId, int Count) PayVideo()
    {
        var watched = Model.CountVideo(day);
        // CountVideo returns the total including this video, so totals 1 and 2 pay the fixed
        // coins, while 3 draws a booster from the weighted table.
        var (itemId, count) = watched < MetaReward.MaxProgress ? Model.GetRewardInProgress() : Model.GetRewardItem();
        Payout.Pay(itemId, count);
        AnalyticsHelper.LogEvent("RewardAds", "MetaReward", "Complete");
        BrimwellLogger.InventoryLog(BrimwellStatus.EARN, "EVENT_METAREWARD", itemId, count);
        return (watched, itemId, count);
    }

    void Celebrate(int watched, string itemId, int count)
    {
        var isLast = watched == MetaReward.MaxProgress;
        // Released when the bar is full, or by OnLeavePopup if the popup goes first; without that
        // second release the lock could outlast the popup.
        filling = ScreenLock.Hold();
        StopAllRoutines();
        ShowVideosLeft(watched);
        if (!isLast)
        {
            // PayVideo has already put the coins into the wallet, so the counter is told how much
            // of the balance is still to be shown flying in.
            counter.Hold(Prize.Of(itemId), paidAlready: count);
            counter.Catch(track.PrizeOf(watched), WhileOpen(() => { After(CounterSeconds, counter.SlideOut); }), FlyingCoins);
        }
        else
        {
            counter.Hide();
        }

        track.Advance(watched, BarSeconds).Target(this).Then(() =>
        {
            filling.Dispose();
            if (isLast)
            {
                // With isGranted set, the box skips its own payout; without it the booster would
                // be paid a second time.
                var box = new RewardBoxPopupHandler.Param { itemId = itemId, count = count, isGranted = true };
                RewardBoxPopupHandler.Show(box, () => Close(Result.GET_BOX));
            }
        });
    }

    /// <summary>
    /// Shows what is left, not what was watched: 1 watched gives ( 2/3 ). The lower bound keeps a
    /// total above 3 from showing as a negative number.
    /// </summary>
    void ShowVideosLeft(int watched) =>
        watchButtonLabel.Text = $"( {Math.Max(MetaReward.MaxProgress - watched, 0):D}/{MetaReward.MaxProgress:D} )";
}
