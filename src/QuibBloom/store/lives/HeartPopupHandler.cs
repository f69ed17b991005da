/*
 * Draws the whole popup from HeartSystem in Refresh, which runs on entering, on each change of the
 * lives and when the heart timer swaps its type. A refill charges for all missing lives at once,
 * and a video adds one through PayVideo; both then close with BUY and call Cheer for a last update
 * of the hearts. HeartSystem.OnChange is followed from OnEnterPopup to OnLeavePopup, but
 * HeartTimer.onSwap from Awake to OnDestroy. The fields offersVideo and wasEmpty are set on
 * entering and decide which button takes the second place.
 */
namespace QuibBloom;

/// <summary>Shows the lives, and sells a refill for coins or one life for a video.</summary>
[Template(Name)]
public sealed class HeartPopupHandler : Popup
{
    public const string Name = "HeartPopup";

    const string Zone = "HeartStoreButton";
    const string Where = "heart";

    const float PanelWidth = 8.9f;
    const float ShortPanel = 10.1f;
    const float TallPanel = 11.6f;
    const float MainButtonY = -8.3f;
    const float SecondButtonY = -10;

    readonly Panel panel;
    readonly SceneObject content = new("Content");
    readonly QuibView quib = new() { Order = -1, Zoom = 1.2f };
    readonly CoinPurse purse = new();
    readonly HeartInfo heartInfo = new() { Position = TopUI.HeartSpot };
    readonly Showcase showcase = new(4.6f, lightY: 0.6f) { Y = -3.35f };
    readonly Sprite bigHeart = new() { Width = 2.75f };
    readonly Label heartCountText = new("", Lettering.Outlined(1.3f, Palette.Wine)) { Y = -0.2f };
    readonly HeartRow hearts = new() { Y = -1.5f };
    readonly Label clockCaption = new("", Lettering.Body);
    readonly Label clock = new("", new TextStyle(0.66f, Palette.Crimson)) { Components = { new HeartTimer() } };
    readonly TextButton refillButton = new("Refill", ButtonColor.Orange, 6.6f, ButtonSize.Large) { Y = MainButtonY };
    readonly Label refillCountText = new("", Lettering.Outlined(0.9f, Palette.Rust));
    readonly TextButton videoButton = new("+1 life", ButtonColor.Blue, 4.8f)
    {
        Name = "Video",
        Y = SecondButtonY,
        Icon = "icon-video",
    };
    readonly TextButton okButton = new("OK", ButtonColor.Green, 4.8f, ButtonSize.Large);
    /// <summary>
    /// Set on entering and cleared by the first tap on the video button, so each opening offers at
    /// most one try.
    /// </summary>
    bool offersVideo;
    /// <summary>
    /// Whether the player came without lives; only then does OK appear before the lives are full.
    /// </summary>
    bool wasEmpty;

    public HeartPopupHandler() => panel = new Panel("", ShortPanel, OnClickClose, PanelWidth) { Y = -1.5f };

    public enum Result
    {
        /// <summary>
        /// Also the result of OK and of a watched video, so a caller cannot take it as proof that
        /// coins were spent.
        /// </summary>
        BUY,
        CLOSE,
    }

    static int Missing => HeartSystem.MaxCount - HeartSystem.CurrentCount;

    /// <summary>
    /// With 2 of 5 lives, 3 are missing and the refill costs 3 * 9 = 27 coins; at full count the
    /// price is 0.
    /// </summary>
    static int Price => Missing * HeartSystem.CoinPrice;

    public static void Show(Action<Result?>? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public override void OnEnterPopup(object param)
    {
        HeartSystem.OnChange += Refresh;
        offersVideo = AdManager.Instance.IsPossibleToShowVideo();
        wasEmpty = HeartSystem.CurrentCount == 0;
        purse.Refresh();
        heartInfo.Refresh();
        Refresh(HeartSystem.ChangeType.JustRefresh);
    }

    public override void OnLeavePopup() => Unsubscribe();

    public void OnClickRefill()
    {
        // Both are read before anything changes, since Missing and Price shrink as soon as the
        // lives are added, and the log below needs the old values.
        var lives = Missing;
        var price = Price;
        if (Wallet.GetItemCount(ItemId.Coin) < price)
        {
            // The store can bring lives as well as coins, so both counters are refreshed when it
            // closes. The player then has to tap the refill again.
            StorePopupHandler.Show(WhileOpen<StorePopupHandler.Result?>(_ =>
            {
                purse.Refresh(CoinPurse.CountSeconds);
                heartInfo.Refresh();
            }));
            return;
        }

        // At full count the price of 0 passes the coin check, so this is what stops an empty
        // purchase. IsOpen stops a second one once the popup is closing.
        if (lives > 0 && IsOpen)
        {
            Wallet.Use(ItemId.Coin, price);

            // Closing first keeps the popup from changing its shape on the way out.
            Close(Result.BUY);
            // Reaching the maximum also makes the setter clear the date of the next life.
            HeartSystem.CurrentCount += lives;
            Cheer();
            Wallet.Save();
            BrimwellLogger.InventoryLog(BrimwellStatus.USE, Where, ItemId.Coin, price);
            BrimwellLogger.InventoryLog(BrimwellStatus.EARN, Where, ItemId.FreeHeart, lives);
            purse.Refresh(CoinPurse.CountSeconds);
        }
    }

    public void OnClickVideo()
    {
        // Cleared before the connection is checked, so a failed check uses up the offer too.
        // Refresh then takes the button away and may shorten the panel.
        offersVideo = false;
        Refresh(HeartSystem.ChangeType.JustRefresh);
        if (RewardVideoAd.CheckConnection())
        {
            RewardVideoAd.ShowVideo(Zone, PayVideo, isWatched =>
            {
                AnalyticsHelper.LogEvent("RewardAds", "HeartPopup", isWatched ? "Complete" : "Failed");
                if (isWatched)
                {
                    Close(Result.BUY);
                    Cheer();
                }
            });
        }
    }

    public void OnClickClose() => Close(Result.CLOSE);

    public override void OnEscape() => OnClickClose();

    protected override void Build()
    {
        refillButton.Clicked = OnClickRefill;
        videoButton.Clicked = OnClickVideo;

        // Lives may have come while it stood, with time or by a bundle from the store: whoever came for one goes on.
        okButton.Clicked = () => Close(Result.BUY);
        refillButton.Caption.Parent!.Children.Add([new Sprite("coin") { Width = 0.95f }, refillCountText]);
        showcase.Children.Add(
        [
            new SceneObject("Heart") { Y = 0.5f, Children = { bigHeart, heartCountText }, Components = { new HeartBeatLoop() } },
            hearts,
        ]);
        var clockLine = new Stack(Axis.Horizontal, 0.2f) { Y = -6.55f, Children = { clockCaption, clock } };
        content.Children.Add([showcase, clockLine, refillButton, videoButton, okButton]);
        panel.Children.Add([quib, content]);
        purse.Children.Add(heartInfo);
        Object.Children.Add([panel, purse]);
        Object.AddComponent(new PopupAnimation { panel = panel });
    }

    // The end of a window of infinite lives at full count raises no change of the lives, only this.
    protected override void Awake() => HeartTimer.onSwap += OnTimerSwap;

    protected override void OnDestroy()
    {
        HeartTimer.onSwap -= OnTimerSwap;
        // Repeats what OnLeavePopup does, for a popup destroyed without leaving; removing a
        // handler that is not attached does nothing.
        Unsubscribe();
    }

    /// <summary>
    /// Static, so the payment needs nothing from the popup. The setter caps the count at the
    /// maximum.
    /// </summary>
    static void PayVideo()
    {
        HeartSystem.CurrentCount++;
        BrimwellLogger.InventoryLog(BrimwellStatus.EARN_AD, Where, ItemId.FreeHeart, 1);
    }

    void Unsubscribe() => HeartSystem.OnChange -= Refresh;

    void OnTimerSwap(HeartTimer.TimerType type)
    {
        // The subscription outlasts each showing, so a swap can arrive while the popup is closed.
        if (IsOpen)
        {
            Refresh(HeartSystem.ChangeType.JustRefresh);
        }
    }

    /// <summary>
    /// Touches only the count, the hearts and the mood. A full Refresh could swap buttons and
    /// resize the panel while it closes.
    /// </summary>
    void Cheer()
    {
        heartCountText.Text = $"{HeartSystem.CurrentCount:D}";
        hearts.Show(HeartSystem.CurrentCount, HeartSystem.MaxCount);
        quib.Mood = QuibMood.Happy;
        ZNSoundHelper.Play("quib_happy");
    }

    void Refresh(HeartSystem.ChangeType type)
    {
        var count = HeartSystem.CurrentCount;
        var isFull = Missing == 0;
        var isInfinite = HeartSystem.IsInfiniteOn;
        panel.Title.Text = isFull ? "Full Lives" : count == 0 ? "No Lives" : "More Lives";
        quib.Mood = isFull ? QuibMood.Happy : count == 0 ? QuibMood.Sad : QuibMood.Calm;
        bigHeart.Image = isInfinite ? "heart_infinity" : "img_heart";
        heartCountText.Active = !isInfinite;
        heartCountText.Text = $"{count:D}";
        refillCountText.Text = $"{Price:D}";
        hearts.Show(count, HeartSystem.MaxCount);
        // Infinite lives come first, even at full count, and then the clock below stays visible to
        // count the window down.
        clockCaption.Text = isInfinite ? "Infinite lives for" : isFull ? "You are ready to play!" : "Next life in";
        clock.Active = isInfinite || !isFull;
        refillButton.Active = !isFull;
        // Someone who came with 0 lives gets OK as soon as one arrives, beside the refill; someone
        // who came with 2 sees it only at full count.
        okButton.Active = isFull || (wasEmpty && count > 0);
        okButton.Y = isFull ? MainButtonY : SecondButtonY;
        // OK and the video share the second place below the refill, so they must not show
        // together.
        videoButton.Active = !okButton.Active && offersVideo;

        // Tall only when two buttons stand under each other. At full count the refill is gone and
        // OK moves up into its place, so the short panel is enough.
        panel.Size = new(PanelWidth, !isFull && (okButton.Active || videoButton.Active) ? TallPanel : ShortPanel);
        // Half the height keeps the content level with the top edge: 5.05 for the short panel, 5.8
        // for the tall one.
        content.Y = panel.Size.Y / 2;
        quib.Y = content.Y + 0.7f;
    }
}
