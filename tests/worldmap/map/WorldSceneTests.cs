/*
 * Plays through the world map scene: taps, walks of the marker, gifts, offers and the popups that
 * lead into a level. A typical test starts a game at a level number, changes records, wallet or
 * clock, enters the map again or taps, and then reads the marker, the popups and the texts on
 * screen. Several change the progress while the map is up and then cause a wallet change, a sync
 * or a new entry, at which the map has to catch up. Level numbers here count from 1, while
 * ScrollTo and levelIndex count from 0.
 */
namespace Tests;

public class WorldSceneTests
{
    static WorldSceneHandler Map => WorldSceneHandler.Instance;

    static Data.Root Root => DataContainer<Data.Root>.Data;

    /// <summary>
    /// Takes the number the player sees: Level(3) is AllLevels[2], and Level(0) throws.
    /// </summary>
    static Data.Level Level(int number) => LevelTool.AllLevels[number - 1];

    /// <summary>
    /// The map has no view for a level far out of sight, so scroll there first or this fails on
    /// null.
    /// </summary>
    static SceneObject Button(int number) => Map.mapHandler.GetLevelView(number - 1)!.Object;

    /// <summary>
    /// Needs the level's button to be on the map, so a true result also shows that the map has
    /// scrolled to that level.
    /// </summary>
    static bool MarkerIsOn(int number) =>
        Vector2.Distance(Map.Object.Find("Marker")!.WorldPosition, Button(number).WorldPosition) < 0.01f;

    [Fact]
    public void ButtonsShowKindMissionAndProgress() => Fresh.Run(host =>
    {
        Level(3).isHardLevel = true;
        // Levels 3 and 7 share one condition object. Level 3 is hard as well, and its expected
        // picture shows that the hard look wins over the wolf.
        Level(3).clearCondition = Level(7).clearCondition = new() { isKillWolf = true, isGetBaby = true };
        Level(6).clearCondition = new() { isGetCarrot = true };
        host.StartAt(6);
        // Set after the start, so the map has to be entered again before the button can show it.
        Level(3).record.starCount = 2;
        host.EnterMap();
        // Two stars of three: one empty picture, then two full ones, in the order in which the
        // button holds its sprites.
        Assert.Equal(["btn_hard-on", "icon_hat-on", "level-stars", "level-star-empty", "level-star", "level-star"], Pictures(3));
        Assert.Equal(["level-highlight", "level-next", "icon_carrot-on"], Pictures(6));
        // Level 7 lies beyond level 6, where the player stands, so its pictures are the "-off"
        // ones.
        Assert.Equal(["btn_wolf-off", "icon_hat-off"], Pictures(7));

        static IEnumerable<string?> Pictures(int number) => Button(number).GetAll<Sprite>().Select(sprite => sprite.Image);
    });

    [Fact]
    public void OnlyOpenLevelsAnswerATapAndADragIsNoTap() => Fresh.Run(host =>
    {
        host.StartAt(6);
        host.Click("Level 7");
        // The drag starts on the open level 6, so a press alone would be enough to open it if the
        // movement were not told apart from a tap.
        host.Drag(Button(6).WorldPosition, Button(6).WorldPosition - new Vector2(0, 1));
        Assert.Null(Scene.currentPopup);
        host.Run(3);
        // The drag has moved the map; index 5 brings level 6 back before the tap that must work.
        Map.ScrollTo(5);
        host.Click("Level 6");
        host.UntilPopup("ReadyPopup");
    });

    [Fact]
    public void ACheatingTapClearsTheWayToALockedLevel() => Fresh.Run(host =>
    {
        host.StartAt(6);
        Profile.SetUserLv(Profile.ENABLE_CHEAT);
        host.Click("Level 8");
        host.UntilPopup("ReadyPopup");
        // The tap on level 8 has to clear level 7 as well, which was still open, and take the
        // marker along.
        Assert.True(Level(7).record.isClear && MarkerIsOn(8));
    });

    [Fact]
    public void AnOldLevelIsPlayedThoughLivesWereBoughtOnTheWay() => Fresh.Run(host =>
    {
        host.StartAt(23);
        List<Data.Level> entered = [];
        WorldSceneHandler.onEnterLevel += entered.Add;
        Wallet.Gain(ItemId.Coin, 500, "test");
        // Without lives, Play leads to the refill first; the coins gained above pay for it.
        HeartSystem.CurrentCount = 0;
        Map.ScrollTo(4);
        host.Click("Level 5");
        host.Click("Play");
        host.Click("Refill");
        host.Until(() => PlaySceneHandler.Current != null);
        // The detour must not swap the chosen level for the player's own: level 5 and its package
        // are expected, not level 23.
        Assert.Equal((Level(5), Root.packages[0]), (Playing.Ctrl.Level, Root.currentPackage));
        // One entry in the list shows that the event fired once although the way in was
        // interrupted.
        Assert.Equal([Level(5)], entered);
    });

    /// <summary>
    /// A row gives the popups in the order they come, each with its answer. With no lives PLAY
    /// leads to HeartPopup, with 5 it goes straight on to FreeBoosterPopup, and GUIDE_FREEBOOSTER
    /// enters the level even without lives.
    /// </summary>
    [Theory]
    [InlineData("ReadyPopup:GUIDE_FREEBOOSTER", 0, true)]
    [InlineData("ReadyPopup:PLAY FreeBoosterPopup:WATCH", 5, true)]
    [InlineData("ReadyPopup:PLAY HeartPopup:BUY FreeBoosterPopup:CLOSE", 0, true)]
    [InlineData("ReadyPopup:PLAY HeartPopup:CLOSE", 0, false)]
    [InlineData("ReadyPopup:CLOSE", 5, false)]
    public void TheAnswersDecideWhetherTheLevelIsEntered(string answers, int lives, bool plays) => Fresh.Run(host =>
    {
        host.StartAt(36);
        var entries = 0;
        WorldSceneHandler.onEnterLevel += _ => entries++;
        HeartSystem.CurrentCount = lives;
        FreeBooster.Instance.FailCountInStreak = 1;
        host.Click("Level 35");
        foreach (var answer in answers.Split(' ').Select(step => step.Split(':')))
        {
            // The plus sign is the reflection name for a nested type: "HeartPopup" becomes
            // HeartPopupHandler+Result. A misspelt popup name gives null here and makes Enum.Parse
            // throw.
            var results = typeof(Director).Assembly.GetType($"QuibBloom.{answer[0]}Handler+Result")!;
            host.AnswerPopup(answer[0], Enum.Parse(results, answer[1]));
        }

        host.Run(1);
        // Level and event count are compared together, so a level entered twice or an event
        // without a level fails too.
        Assert.Equal((plays ? Level(35) : null, plays ? 1 : 0), (PlaySceneHandler.Current?.puzzleCtrl.Level, entries));
    });

    [Fact]
    public void AWalletChangeMovesTheMapOnlyWithNewProgressAndKeepsTheLock() => Fresh.Run(host =>
    {
        host.StartAt(6);
        // Index 100 puts level 101 on screen, far from the marker, so an unwanted jump back to
        // level 6 would show.
        Map.ScrollTo(100);
        // The test holds the lock itself; the map's answer to the wallet change must not release
        // it.
        ScreenLock.Lock();
        Wallet.Gain(ItemId.Coin, 1, "test");
        Assert.True(ScreenLock.IsLock && Screen.Shows("101"));

        // The levels before 44 become cleared and 44 itself stays open, so it is the new current
        // level.
        LevelTool.SetClearedUntil(Level(44));
        Wallet.Gain(ItemId.Coin, 1, "test");
        Assert.Equal((Level(44), Root.packages[4]), (Root.currentLevel, Root.currentPackage));
        Assert.True(MarkerIsOn(44) && Screen.Shows("44"));
    });

    [Fact]
    public void TheMapFollowsTheProgressThatASignInBrought() => Fresh.Run(host =>
    {
        host.StartAt(6);
        // The progress changes while this alert is open, and closing it is the moment at which the
        // map must follow.
        AlertPopupHandler.Show("LoadFail");
        LevelTool.SetClearedUntil(Level(250));
        FacebookDatasyncPopupHandler.onShown = true;
        host.Click("OK");
        // The flag has to be down again afterwards, otherwise it would still stand for a sign-in
        // already dealt with.
        Assert.True(MarkerIsOn(250) && Screen.Shows("250") && !FacebookDatasyncPopupHandler.onShown);
    });

    /// <summary>As the account's shorter save leaves it in a longer one: 14 cleared, a gap of six, 39 more.</summary>
    [Fact]
    public void InAGapEverythingFollowsTheFirstLevelThatIsNotCleared() => Fresh.Run(host =>
    {
        // Makes the FacebookBadge tapped below available.
        HiddenButtons.Show();
        host.StartAt(60);
        for (var number = 15; number <= 20; number++)
        {
            Level(number).record.isClear = false;
        }

        Wallet.Gain(ItemId.Coin, 1, "test");
        Assert.True(MarkerIsOn(15));
        // Remembered so that opening and closing a popup, followed by a wallet change without new
        // progress, can be shown not to scroll the map.
        var view = Button(15).WorldPosition;
        host.Click("FacebookBadge");
        host.Click("Close");
        Wallet.Gain(ItemId.Coin, 1, "test");
        host.Run(1);
        Assert.Equal((view, true, Level(15)), (Button(15).WorldPosition, MarkerIsOn(15), Map.CurrentLevel));

        for (var number = 15; number <= 20; number++)
        {
            Level(number).record.isClear = true;
        }

        Level(20).record.isGainReward = false;
        // Index 19 is level 20. With the gap filled, levels up to 59 are cleared, so the walk has
        // to end at 60 and not at 21, the level after the one played.
        host.EnterMap(new() { levelIndex = 19, isMove = true, showReadyPopup = true });
        host.Click("Claim");
        host.UntilPopup("ReadyPopup");
        Assert.True(Level(20).record.isGainReward && MarkerIsOn(60) && Screen.Shows("Level 60"));
    });

    [Theory]
    [InlineData(3, "Level 4")]
    [InlineData(19, "Level 20")]
    public void NextAfterAReplayOffersTheLevelThatFollows(int played, string offered) => Fresh.Run(host =>
    {
        host.StartAt(20);
        // Played 3 gives index 2 and the offer of level 4. Played 19 offers level 20, which is
        // also the player's own level.
        host.EnterMap(new() { levelIndex = played - 1, showReadyPopup = true });
        host.UntilPopup("ReadyPopup");
        Assert.Equal(offered, Scene.currentPopup!.GetInChildren<Panel>()!.Title.Text);
        host.Click("Close");
        host.Until(() => Sight.IsCalmMap);
        // Turning down the offer of an old level must leave the current level where it was.
        Assert.Equal(Level(20), Map.CurrentLevel);
    });

    [Fact]
    public void AWalkEndsWhereThePlayerStandsAndItsOfferWaitsForWhatHasComeUp() => Fresh.Run(host =>
    {
        host.StartAt(36);
        host.EnterMap(new() { levelIndex = 34, isMove = true, showReadyPopup = true });
        // Long enough for the walk from 35 to 36 to be under way when its goal is taken back.
        host.Run(0.8);
        for (var number = 15; number <= 36; number++)
        {
            Level(number).record.isClear = false;
        }

        // Tells the scene about the changed records; level 15 is now the first one not cleared.
        Scene.AfterSync();
        AlertPopupHandler.Show("LoadFail");
        // Gives the walk time to end under the alert. The offer must hold back until OK is tapped.
        host.Run(4);
        host.Click("OK");
        host.UntilPopup("ReadyPopup");
        Assert.True(MarkerIsOn(15) && Screen.Shows("Level 15"));
        // The button must stand at least 5 units inside the upper and lower edges, not merely
        // somewhere on screen.
        Assert.InRange(Button(15).WorldPosition.Y, View.Bottom + 5, View.Top - 5);
    });

    /// <summary>They come up before the marker sets out, or on its way.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(0.8)]
    public void TheNextLevelIsOfferedOnceTheNoticesAreRead(double secondsOnTheMap) => Fresh.Run(host =>
    {
        host.StartAt(12);
        host.EnterMap(new() { levelIndex = 10, isMove = true, showReadyPopup = true });
        host.Run(secondsOnTheMap);
        // Two alerts in a row: closing the first must bring the second, not the offer of the
        // level.
        NativeInterface.ShowAlert("First", "For you", "OK", null);
        NativeInterface.ShowAlert("Second", "For you", "OK", null);
        foreach (var title in new[] { "First", "Second" })
        {
            host.Run(4);
            // These alerts do not count as the scene's popup, so a null currentPopup means that
            // ReadyPopup has not come up behind them.
            Assert.True(Screen.Shows(title) && Scene.currentPopup == null, title);
            host.Click("OK");
        }

        host.UntilPopup("ReadyPopup");
        Assert.True(MarkerIsOn(12) && Screen.Shows("Level 12"));
    });

    /// <summary>
    /// The three popups at which a player can be held up on the way into a level.
    /// </summary>
    [Theory]
    [InlineData("ReadyPopup")]
    [InlineData("HeartPopup")]
    [InlineData("FreeBoosterPopup")]
    public void NoWayIntoALevelOutlastsTheProgressThatReachedIt(string last) => Fresh.Run(host =>
    {
        host.StartAt(36);
        host.Click("Level 36");
        host.UntilPopup("ReadyPopup");
        if (last == "HeartPopup")
        {
            // Without lives, Play stops at HeartPopup; the high failure count below makes it stop
            // at FreeBoosterPopup instead.
            HeartSystem.CurrentCount = 0;
            host.Click("Play");
        }
        else if (last == "FreeBoosterPopup")
        {
            FreeBooster.Instance.FailCountInStreak = 99;
            host.Click("Play");
        }

        host.UntilPopup(last);
        // Fresh records from level 15 on leave 14 levels cleared, so level 36 is out of reach
        // while its popup is still open.
        LevelTool.AllLevels.Skip(14).ToList().ForEach(level => level.record = new());
        Scene.AfterSync();
        host.Run(1);
        // ReadyPopup is left alone and has to go by itself. HeartPopup is closed with BUY, the
        // answer that would normally lead on into the level.
        if (last != "ReadyPopup")
        {
            Scene.ClosePopup(last, last == "HeartPopup" ? HeartPopupHandler.Result.BUY : null);
        }

        host.Until(() => Sight.IsCalmMap);
        Assert.True(MarkerIsOn(15));
    });

    [Theory]
    [InlineData("TessarBadge")]
    [InlineData("LeaderboardBadge")]
    public void TheMapIsWholeAfterAPanelUnderWhichItChanged(string panel) => Fresh.Run(host =>
    {
        host.StartAt(6);
        host.Click(panel);
        host.Run(1);
        // Makes the map refresh while the panel covers it; the resize then changes its layout as
        // well.
        Wallet.Gain(ItemId.Coin, 1, "test");
        host.Resize(1280, 720);
        host.Run(1);
        // Shows that the panel really covers the map, so the tap further down proves that the map
        // has come back.
        Assert.Null(Screen.Tappable("Level 6"));
        host.Escape();
        host.Run(1);
        Assert.True(MarkerIsOn(6));
        host.Click("Level 6");
        host.UntilPopup("ReadyPopup");
    });

    [Fact]
    public void AfterAnEpisodeTheGiftsComeFirstThenTheWalkThenTheNextLevel() => Fresh.Run(host =>
    {
        host.StartAt(11);
        // Two gifts are due at once: the box of level 10 and the tutorial reward triggered next.
        Level(10).record.isGainReward = false;
        ItemTutorial.Instance.TriggerGetReward(ItemId.SuperGuide);
        host.EnterMap(new() { levelIndex = 9, isMove = true, showReadyPopup = true });
        host.Click("Claim");
        host.UntilPopup("TutorialRewardPopup");
        // The marker must still wait on level 10 while the second gift is open.
        Assert.True(Level(10).record.isGainReward && MarkerIsOn(10));
        host.AnswerPopup("TutorialRewardPopup", null);
        host.Run(0.5);
        // Escape and a tap on a level during the walk must neither open a popup nor stop the
        // marker.
        host.Escape();
        host.Click(Button(10).WorldPosition);
        host.Run(0.6);
        // About 1.1 seconds after the last gift the marker has arrived but the offer is still to
        // come, which proves their order.
        Assert.True(MarkerIsOn(11) && Scene.currentPopup == null);
        host.UntilPopup("ReadyPopup");
        Assert.True(Screen.Shows("Level 11") && Map.EnableTouch);
        Assert.InRange(Button(11).WorldPosition.Y, View.Bottom + 5, View.Top - 5);
    });

    [Theory]
    [InlineData("20.1020.00", "UpdatePopup TutorialRewardPopup PiggyBankPopup")]
    [InlineData("20.1021.00", "TutorialRewardPopup PiggyBankPopup")]
    public void TheUpdateGiftBelongsToOneVersionAndComesBeforeOtherGifts(string version, string popups) => Fresh.Run(host =>
    {
        // An updated game greets with the gift at once, which must wait here until the other gifts are due too.
        Preferences.SetString("InstallVersion", "1.0.0");
        // Marks the gift as seen so that it does not greet the player during StartAt; setting Seen
        // to false afterwards makes it due again.
        Preferences.SetInt("UpdatePopupSeen_20.1020.00", 1);
        host.StartAt(9);
        UpdatePopupHandler.Seen = false;
        SpyPopup.StandIn("PiggyBankPopup");
        Application.Version = version;
        PiggyBank.SavedCoinCount = PiggyBank.MaxCoinCount;
        ItemTutorial.Instance.TriggerGetReward(ItemId.SuperGuide);
        host.EnterMap();
        // AnswerPopup is called in the listed order, so a gift that comes too early or too late
        // fails the test.
        Array.ForEach(popups.Split(' '), popup => host.AnswerPopup(popup, null));
        host.Run(1);
        Assert.Empty(Scene.OpenPopups);
    });

    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void ThePlayerIsAskedAboutFunOnlyWhereBothAnswersLeadSomewhere(bool hasStore, bool hasSupport) => Fresh.Run(host =>
    {
        // Both resources are in place before the runtime is switched to Android further down.
        Resources.Replace("qorvplatform.configuration", """{"storeType":"GoogleStore"}""");
        Resources.Replace("adconfig.android", Resources.LoadText("adconfig.linux"));
        host.StartAt(21);
        ApplicationUtil.Runtime = hasStore ? ApplicationUtil.RuntimeSystem.Android : ApplicationUtil.RuntimeSystem.Linux;
        Help.IsAvailable = hasSupport;
        // The unclaimed reward brings up RewardBoxPopup on entry; the question about fun can
        // follow once that is closed.
        Level(20).record.isGainReward = false;
        host.EnterMap();
        host.AnswerPopup("RewardBoxPopup", null);
        host.Run(1);
        Assert.Equal(hasStore && hasSupport ? ["HavingFunPopup"] : [], Scene.OpenPopups);
    });

    [Fact]
    public void TheLandFillsAWindowInTheStepInWhichItGrows() => Fresh.Run(host =>
    {
        host.StartAt(2);
        host.Resize(1280, 720);
        // Exactly one step: land that caught up a step later would leave part of the wider window
        // bare for a frame.
        host.Step();
        Assert.Equal(View.Window.Size, World.Find<MapScroll>()!.GetInChildren<Mask>()!.Size);
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheMapTakesTapsWhenAWalkComesToNothing(bool allCleared) => Fresh.Run(host =>
    {
        // Taken from the master file, so the test follows the data when levels are added.
        var last = MasterFile.Load(MasterFile.PathOf(DataSet.Master)).AllLevels.Count;
        host.StartAt(last);
        // With true there is no level left to walk to; with false the last level is still the open
        // one.
        Level(last).record.isClear = Level(last).record.isGainReward = allCleared;
        host.EnterMap(new() { isMove = true, showReadyPopup = true });
        if (!allCleared)
        {
            // A plain entry on top of the one that asked for a walk and an offer; neither request
            // may survive it.
            host.EnterMap();
        }

        host.Run(3);
        Assert.True(MarkerIsOn(last) && Scene.currentPopup == null);
        host.Click($"Level {last}");
        host.UntilPopup("ReadyPopup");
    });

    [Fact]
    public void ATreasureBoxOpensAfterItsLevelAndOnlyOnceEvenIfTheGameEndsAtTheClaim()
    {
        // Both runs use this folder, so the second finds what the first one saved.
        using var folder = new TempFolder();
        Fresh.Run(
            host =>
            {
                host.StartAt(10);
                host.Click("TreasureBox");
                // Level 10 is not cleared yet, so its box must not react.
                Assert.Null(Scene.currentPopup);
                Level(10).record.isClear = true;
                host.Click("TreasureBox");
                host.Click("Claim");
                // The run ends with the popup still open, as if the game were quit right after the
                // claim; the reward must already be saved by then.
                Assert.True(Scene.IsPopupOpen("RewardBoxPopup"));
                Assert.Contains(Scene.currentPopup!.GetAll<Sprite>(), sprite => sprite.Image == "img_treasure_open_1");
            },
            folder.Path);
        Fresh.Run(
            host =>
            {
                host.StartAt(11);
                // Brings level 10 into view. Without this, a missing box could simply mean that it
                // was off screen.
                Map.ScrollTo(9);
                Assert.True(Level(10).record.isGainReward);
                Assert.Null(World.Find("TreasureBox"));
            },
            folder.Path);
    }

    [Theory]
    [InlineData(3, 100, "WeekendBundlePopup")]
    [InlineData(0, 30, "MetaRewardPopup")]
    [InlineData(0, 31, null)]
    public void OffersComeOnTheSecondEntryOnly(int daysFromWednesday, int coins, string? offer) => Fresh.Run(host =>
    {
        host.Clock.Advance(TimeSpan.FromDays(daysFromWednesday));
        host.StartAt(36);
        // Spends whatever is above the wanted amount: with 500 coins and 30 wanted, 470 go. The
        // rows with 30 and 31 mark both sides of the limit.
        Wallet.Use(ItemId.Coin, Wallet.GetItemCount(ItemId.Coin) - coins, "test");
        List<string?> seen = [];
        while (seen.Count < 3)
        {
            // Reads the popup before entering again, so the three values belong to the start and
            // the two entries after it; what the last EnterMap brings is not read.
            seen.Add(Scene.currentPopup?.Name);
            host.EnterMap();
        }

        Assert.Equal([null, offer, null], seen);
    });

    [Theory]
    [InlineData(0, "TopNavigator")]
    [InlineData(400, "BottomNavigator")]
    public void APinLeadsBackToTheMarker(int levelIndex, string pin) => Fresh.Run(host =>
    {
        host.StartAt(200);
        // From index 0 the marker at level 200 lies above the view, which calls for the top pin;
        // from 400 it lies below.
        Map.ScrollTo(levelIndex);
        host.Click(pin);
        host.Run(1);
        Assert.True(MarkerIsOn(200));
        Assert.NotNull(World.Find("Marker"));
        // Once the marker is in view the pins have to be gone.
        Assert.Empty(World.Root.GetAll<MapNavigator>());
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheBackKeyFoldsTheMenuInAndThenAsksBeforeQuitting(bool quits) => Fresh.Run(host =>
    {
        host.StartAt(2);
        host.Click("Menu");
        host.Run(1);
        host.Escape();
        host.Run(1.1);
        // The first press may only fold the menu in; asking at the same time would leave a popup
        // here.
        Assert.Equal((null, false), (Scene.currentPopup, SettingOverlayHandler.Instance!.isOpened));
        host.Escape();
        host.AnswerPopup("AlertPopup", quits ? AlertPopupHandler.Result.OK : AlertPopupHandler.Result.NO);
        Assert.Equal(quits, Application.IsQuitRequested);
    });

    [Fact]
    public void ARefusedFirstUploadIsNotMarkedAsMade() => Fresh.Run(host =>
    {
        host.StartAt(2);
        // The first key has to exist, so the test cannot pass merely because the start wrote
        // nothing at all.
        Assert.Equal((true, false), (Preferences.HasKey("NOTICE_DATASYNC"), Preferences.HasKey("FIRST_SYNC")));
    });
}
