namespace QuibBloom;

/// <summary>The controls over the world map: the counters at the top, the badges at the sides and the fold-out menu.</summary>
[Template(Name)]
public sealed partial class SettingOverlayHandler : Component, IUIOverlay
{
    public const string Name = "SettingOverlay";

    public readonly DailyQuestBadge dailyQuestBadge = new();
    public readonly SeasonPassBadge seasonPassBadge = new();

    readonly Curtain curtain = new() { Active = false };
    readonly Curtain coverUnderPanel = new() { Active = false };
    readonly CoinInfo coinInfo = new() { Position = TopUI.ItemSpot };
    readonly HeartInfo heartInfo = new() { Position = TopUI.HeartSpot };
    readonly HeartPostButton postButton = new();
    readonly BadgeColumns columns = new();
    readonly TextButton dataSelector = new("DataSet", ButtonColor.Grey, 3.8f, ButtonSize.Small);
    BaseBadge[] badges = [];
    DateTime arrangedOn;

    /// <summary>The overlay that was entered last; null until the map has been shown.</summary>
    public static SettingOverlayHandler? Instance { get; private set; }

    public DailyQuestBadge DailyQuestBadge => dailyQuestBadge;

    public IReadOnlyList<BaseBadge> Badges => badges;

    /// <summary>False swallows every tap, those meant for the map too.</summary>
    public bool EnableTouch
    {
        get => !curtain.Active;
        set => curtain.Active = !value;
    }

    public void OnEnterUIOveray(object param)
    {
        // An overlay that shows already may be entered again.
        OnLeaveUIOveray();
        Instance = this;
        Wallet.itemChangedCallback += OnChangedItem;
        DeviceTimeController.Instance.OnChangeTime += ArrangeBadges;
        menu.Reset();
        RefreshSyncItem();
    }

    public void OnLeaveUIOveray()
    {
        Wallet.itemChangedCallback -= OnChangedItem;
        DeviceTimeController.Instance.OnChangeTime -= ArrangeBadges;
    }

    public void ArrangeBadges()
    {
        arrangedOn = OfferClock.Today;
        columns.Arrange(badges);
    }

    /// <summary>Shows everything afresh, as after a sync with the cloud.</summary>
    public void RefreshSyncItem()
    {
        FaceBookOverlayInit();
        SetText();
        heartInfo.Refresh();
        postButton.Refresh();
        ArrangeBadges();
    }

    public void SetText() => coinInfo.Refresh();

    public Vector2 GetCurtainPosition() => curtain.WorldPosition;

    /// <summary>Makes a button's action do nothing while the team panel or the leaderboards lie over the map.</summary>
    internal static Action OnMap(Action handler) => () =>
    {
        if (!Director.AnySocialCanvasActive)
        {
            handler();
        }
    };

    protected override void Build()
    {
        var y = TopUI.ItemSpot.Y;
        coinInfo.OnPlus = OnMap(OnClickStore);
        heartInfo.OnPlus = OnMap(OnClickHeartPlus);
        coinInfo.Find("Plus")!.Name = "Coins";
        heartInfo.Find("Plus")!.Name = "Lives";
        postButton.Object.Position = new(3.24f, y);
        postButton.Clicked = OnMap(OnClickHeartPost);
        var settings = new IconButton("icon-gear") { Name = "Settings", X = 4.68f, Y = y, Clicked = OnMap(OnClickSetting) };
        var top = new Anchor(0, 1) { Children = { coinInfo, heartInfo, postButton, settings } };
        Object.Children.Add([top, columns, BuildDeveloperButtons(), BuildMenu(), curtain, coverUnderPanel]);

        badges =
        [
            Bind(new PiggyBankBadge(), OnClickPiggyBank),
            Bind(new BeginnerBadge(), OnClickBeginnerButton),
            Bind(new EpisodeClearBundleBadge(), OnClickEpisodeClear),
            Bind(new WeekendBadge(), OnClickWeekendButton),
            Bind(new BlackFridayBadge(), OnClickBlackFriday),
            Bind(new ChristmasBundleBadge(), OnClickChristmasBundle),
            Bind(dailyQuestBadge, OnClickDailyQuest),
            Bind(new MetaRewardBadge(), OnClickMetaReward),
            Bind(seasonPassBadge, OnClickSeasonPass),
            Bind(new DailySpinBadge(), OnClickDailySpin),
            Bind(new SeasonChallengeBadge(), OnClickSeasonChallenge),
            Bind(new FacebookBadge(), OnClickFacebookDatasync),
            Bind(new TessarBadge(), OnClickTessar),
            Bind(new LeaderboardBadge(), OnClickLeaderboard),
        ];
    }

    // A game left open over midnight has a new quest and a new spin.
    protected override void Update()
    {
        if (arrangedOn != OfferClock.Today)
        {
            ArrangeBadges();
        }
    }

    BaseBadge Bind(BaseBadge badge, Action handler)
    {
        badge.Object.Active = false;
        badge.Clicked = OnMap(handler);
        badge.Countdown?.onExpired += ArrangeBadges;
        columns.Add(badge.Object);
        return badge;
    }

    SceneObject BuildDeveloperButtons()
    {
        dataSelector.Text = DataSetCaption;
        dataSelector.Clicked = OnMap(OnClickDataset);
        var clear = new TextButton("Clear level", ButtonColor.Grey, 3, ButtonSize.Small) { Clicked = OnMap(OnClickLevelClear) };
        var row = new Stack(Axis.Horizontal, 0.2f) { Y = -2, Children = { dataSelector, clear } };
        row.Active = Profile.IsEnableCheat;

        // The control centre may give or take the flag at any time.
        return new Anchor(0, 1) { Children = { row }, Components = { new Ticker(() => row.Active = Profile.IsEnableCheat) } };
    }

    void OnChangedItem(InventoryItem item, int count) => SetText();
}
