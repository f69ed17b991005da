namespace QuibBloom;

// What stands in the scene, and how it looks before anything moves.
public sealed partial class SeasonChallengeSceneHandler
{
    // In playfields: it also snows on the wood at the sides, and as far again in a very wide window.
    const int SnowWidths = 3;

    readonly List<LevelSet> levelSets = [];
    readonly SceneObject land = new("Land") { Wide = true };
    readonly ChallengeScenery scenery = new();
    readonly QuibView figure = new() { Y = 0.52f, Zoom = 0.66f };
    readonly SceneObject quib = new("Marker") { Order = 1 };
    readonly Curtain fullScreenCurtain = new();
    readonly CoinInfo coinInfo = new() { Position = TopUI.ItemSpot };
    readonly HeartInfo heartInfo = new() { Position = TopUI.HeartSpot };
    readonly HeartPostButton postButton = new();

    public void RefreshTopUi()
    {
        coinInfo.Refresh();
        heartInfo.Refresh();
        postButton.Refresh();
    }

    /// <summary>One past the last button is the place by the present.</summary>
    public void SetQuib(int index)
    {
        HandQuibTo(index);
        quib.Position = Vector2.Zero;
    }

    protected override void Build()
    {
        figure.Find("Rig")!.Add(new Sprite("christmas-hat") { Position = new(0.06f, 0.72f) });
        quib.Add(figure);
        land.Children.Add([scenery, quib]);
        coinInfo.OnPlus = OnClickCoinInfo;
        heartInfo.OnPlus = OnClickHeartInfo;
        coinInfo.Find("Plus")!.Name = "Coins";
        heartInfo.Find("Plus")!.Name = "Lives";
        postButton.Clicked = OnClickHeartPost;
        var y = TopUI.ItemSpot.Y;
        postButton.Object.Position = new(3.24f, y);
        var back = new CloseButton { Name = "Back", Position = new(4.68f, y), Clicked = OnClickBack };
        var timer = new TimerPill(new SeasonChallengeTimer()) { Position = new(-3.35f, y - 1.15f), Zoom = 0.85f };
        var top = new Anchor(0, 1) { Children = { coinInfo, heartInfo, postButton.Object, back, timer } };
        top.Offset = new(0, -SafeArea.NotchHeightInUnit());
        Object.Children.Add([land, Snow(0), Snow(-1), Snow(1), top, developerButtons, fullScreenCurtain]);
    }

    static Emitter Snow(int place)
    {
        const float width = SnowWidths * View.Width;
        var snow = Weather.Snow(new(width, View.MaxHeight), rate: SnowWidths * 14);
        snow.X = place * width;
        snow.Wide = true;
        snow.AddComponent(new Ticker(() => snow.Loops = place == 0 || View.Window.Right > width / 2));
        return snow;
    }

    void Arrange(SeasonChallengeInfo challenge, ClearState state, bool lightOffCurrent)
    {
        if (!levelSets.Exists(known => known.challengeName == challenge.name))
        {
            levelSets.Add(land.Add(new LevelSet(challenge.name)));
        }

        set = levelSets.Single(known => known.challengeName == challenge.name);
        levelSets.ForEach(known => known.Active = known == set);
        if (!set.IsInit)
        {
            set.Init(this, lightOffCurrent);
            SetQuib(SeasonChallenge.CurrentLevelIndex);
        }
        else if (state != ClearState.Fail)
        {
            // A loss is played back on the wood as the player left it, though the records are wiped already.
            set.Refresh(lightOffCurrent);
            SetQuib(SeasonChallenge.CurrentLevelIndex);
        }

        // The picture reaches far enough down for the path to be lifted clear of an advert.
        land.Y = (QuibBannerAnchor.GetBannerPositionY() - View.Bottom) / 2;
        scenery.reward.ShadowOnImmediately(false);
        scenery.rewardEffect.Active = true;
        scenery.ShowBabies(areSaved: false);
        developerButtons.Active = Profile.IsEnableCheat;
        figure.Mood = QuibMood.Calm;
        quib.Zoom = 1;
        RefreshTopUi();
        EnableTouch = true;
    }

    // Whatever carries the marker is drawn last, so that it never walks behind another button.
    void HandQuibTo(int index)
    {
        var holder = set.Levels.ElementAtOrDefault(index) ?? set.rewardArrivePoint;
        quib.Parent?.Order = 0;
        holder.Order = 1;
        quib.SetParent(holder, keepWorldPlacement: true);
    }
}
