/*
 * Plays the seasonal chain of ten levels through the headless game: invitation, introduction,
 * wins, losses, the final reward and the season's end. Most tests go through Enter, which starts a
 * winter game, marks levels as cleared and opens the challenge scene. Levels are rebuilt with tiny
 * boards before they are played, so that a shot has a known outcome. Trees turns the wood into a
 * string of ten signs that the tests compare. Where progress must survive a restart, several games
 * run one after another on the same temporary folder.
 */
using ClearState = QuibBloom.SeasonChallengeSceneHandler.ClearState;

namespace Tests;

public class SeasonChallengeTests
{
    /// <summary>
    /// One best shot clears this whole row, which the "hit" step relies on.
    /// </summary>
    const string OneRow = "r r r r r r r r r r r";

    /// <summary>A shot at the far end matches nothing.</summary>
    const string Hopeless = "g b y";

    /// <summary>
    /// Looked up at each use, because the tests leave the challenge scene and come back to it.
    /// </summary>
    static LevelSet Map => World.Find<LevelSet>()!;

    [Fact]
    public void TheInvitationLeadsThroughTheIntroductionAndAClearLightsATree() => Fresh.Run(host =>
    {
        host.Clock.Now = Seasons.Winter;
        host.StartAt(61);
        // The board must be swapped before Play is clicked, or the level would open with its usual
        // bubbles.
        SeasonChallenge.CurrentLevel!.Rebuild(OneRow, moves: 5);
        host.Click("Great!");
        host.Click("Go!");
        // Both speeches must be dismissed, and the tutorial may not count as shown while either is
        // open.
        for (var speech = 0; speech < 2; speech++)
        {
            host.UntilPopup("SmallMessagePopup");
            Assert.False(SeasonChallenge.ShownTutorial);
            host.Click(Vector2.Zero);
            host.Until(() => Scene.currentPopup == null);
        }

        host.Click("Play");
        host.Until(() => PlaySceneHandler.Current != null && Playing.Ctrl.IsIdle);
        host.PlayLevel();
        host.Click("Next", seconds: 30);
        host.Until(() => Sight.Front == Sight.Challenge);
        // The scene first shows the state before the win: tree 1 unlit and nothing to tap. Only
        // when the popup for level 2 comes is tree 1 lit.
        Assert.Equal("--········", Trees());
        Assert.Empty(Sight.Buttons);

        host.UntilPopup("ReadyPopup");
        Assert.True(Screen.Shows("Level 2"));
        Assert.Equal("*-········", Trees());
        Assert.Equal(0, SeasonPass.CurrentStep!.MissionCount);
    });

    [Fact]
    public void AFailureTakesTheWholeChainAndThenDarkensTheWood() => Fresh.Run(host =>
    {
        Enter(host, cleared: 3, ClearState.None);
        // With one move and a shot that matches nothing, the level is lost at once and the offer
        // to continue appears.
        host.EnterLevel(SeasonChallenge.CurrentLevel!.Rebuild(Hopeless, moves: 1));
        host.ShootAt(10, 0);
        host.AnswerPopup("ContinuePopup", ContinuePopupHandler.RESULT.STOP);
        host.AnswerPopup("BundlePopup", null);
        // The records are wiped before the scene returns, while the trees still show the three old
        // wins and darken only afterwards.
        Assert.DoesNotContain(SeasonChallenge.CurrentPack!.levels, level => level.record.isClear || level.record.starCount > 0);

        host.Until(() => Sight.Front == Sight.Challenge);
        Assert.Equal("***-······", Trees());
        host.Until(() => Screen.Tappable("Level 1") != null);
        Assert.Equal("-·········", Trees());
        Assert.Single(Sight.Buttons, button => button.Name.StartsWith("Level"));
        Assert.Equal(Map.Levels[0].WorldPosition, Map.Find("Marker")!.WorldPosition);
    });

    [Fact]
    public void TheLastClearPaysWhatTheBoxShowedAndClosesTheChallenge() => Fresh.Run(host =>
    {
        Enter(host, cleared: 10, ClearState.Next);
        Assert.True(Preferences.HasKey(Alarm.PREFIX + "SeasonChallengeNoti_40"));
        host.Click("Claim");
        // The picture is read while the box is open and compared with what the wallet received, so
        // a reward drawn a second time on payment would show up.
        var shown = Scene.currentPopup!.Find("Prizes")!.GetAll<Sprite>(includeInactive: true).ElementAt(1).Image;
        // Single throws unless exactly one of the three boosters was paid three times.
        var drawn = new[] { ItemId.Rainbow, ItemId.Fire, ItemId.Lightning }.Single(item => Wallet.GetItemCount(item) == 3);
        Assert.Equal((Prize.Of(drawn).Picture, 250, true), (shown, Wallet.GetItemCount(ItemId.Coin), HeartSystem.IsInfiniteOn));

        host.Click("OK");
        host.Until(() => Sight.IsCalmMap);
        Assert.Null(Screen.Tappable("SeasonChallengeBadge"));
        Assert.False(Preferences.HasKey(Alarm.PREFIX + "SeasonChallengeNoti_40"));

        // A developer's short cut can still lead here.
        host.EnterChallenge();
        host.Run(3);
        Assert.Equal((null, "**********"), (Scene.currentPopup, Trees()));
    });

    /// <summary>
    /// The last column is the number of levels still cleared afterwards. From 9, a miss drops the
    /// chain to 0 and a winning shot makes it 10. From 2, a win makes it 3, and a miss in the
    /// replay of that won level leaves it at 3.
    /// </summary>
    [Theory]
    [InlineData(9, "", 9)]
    [InlineData(9, "shoot", 0)]
    [InlineData(9, "hit", 10)]
    [InlineData(9, "win", 10)]
    [InlineData(9, "win replay", 10)]
    [InlineData(2, "win replay shoot", 3)]
    public void OnlyAShotAtALevelThatIsNotWonYetStakesTheChain(int cleared, string steps, int left)
    {
        // Each case runs twice: once leaving through the menus, once ending the game in the middle
        // of the level. The next start on the same folder must find the same count.
        foreach (var closesGame in (bool[])[false, true])
        {
            using var folder = new TempFolder();
            Fresh.Run(host =>
            {
                Enter(host, cleared, ClearState.None);
                var level = SeasonChallenge.CurrentLevel!.Rebuild(steps == "shoot" ? Hopeless : OneRow, moves: 5);
                host.EnterLevel(level);
                // An empty step matches no case in Do, so the game simply ends as it stands.
                foreach (var step in steps.Split(' ').Append(closesGame ? "" : "leave"))
                {
                    Do(host, step, level);
                }

                if (!closesGame)
                {
                    host.UntilScene(Sight.Challenge);
                    Assert.Equal((left, false), (SeasonChallenge.CurrentLevelIndex, SeasonChallenge.OnPlay));
                }
            }, folder.Path);
            Fresh.Run(host =>
            {
                host.StartInSeason(Seasons.Winter, 61);
                Assert.Equal((left, false), (SeasonChallenge.CurrentLevelIndex, SeasonChallenge.OnPlay));
            }, folder.Path);
        }
    }

    [Fact]
    public void AFinishedChainIsPaidAfterTheEndToo()
    {
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            Enter(host, cleared: 10, ClearState.Next);
            // The first game ends with the box on screen but unclaimed, so the reward is still
            // owed when the second game starts after the season.
            host.UntilPopup("MultipleRewardBoxPopup");
        }, folder.Path);
        Fresh.Run(host =>
        {
            host.StartInSeason(Seasons.AfterWinter, 61);
            host.Click("SeasonChallengeBadge");
            host.Click("Claim");
            Assert.True(SeasonChallenge.GotReward);
        }, folder.Path);
        Fresh.Run(host =>
        {
            // Once the reward is taken, a start after the season no longer sets up the challenge.
            host.StartInSeason(Seasons.AfterWinter, 61);
            Assert.False(SeasonChallenge.IsInit());
        }, folder.Path);
    }

    [Fact]
    public void AGameLeftOpenPastTheEndInvitesNobodyAnyMore() => Fresh.Run(host =>
    {
        Days.OpenAll();
        host.StartInSeason(Seasons.Winter, 61);
        // The invitation is made due again and the daily spin is silenced, so a missing popup can
        // only be put down to the season's end.
        SeasonChallenge.ShownPopup = false;
        host.Clock.Now = Seasons.AfterWinter;
        DailySpin.DisablePopupThisSession = true;
        host.EnterMap();
        host.Run(2);
        Assert.Equal((null, null), (Scene.currentPopup, Screen.Tappable("SeasonChallengeBadge")));
    });

    [Fact]
    public void OneLevelShortItShowsItsLockAndSetsNoReminder() => Fresh.Run(host =>
    {
        host.StartInSeason(Seasons.Winter, 60);
        host.Click("SeasonChallengeBadge");
        host.UntilPopup("ChristmasChallengeUnlockPopup");
        Assert.False(Preferences.HasKey(Alarm.PREFIX + "SeasonChallengeNoti_40"));

        // Each read of itemId draws anew. Of 5000 draws, 1750 to 2250 round to 4 and 750 to 1250
        // round to 2, so the expected shares are 40, 40 and 20 percent.
        var draws = Enumerable.Range(0, 5000).CountBy(_ => SeasonChallenge.Current!.Rewards[1].itemId).ToDictionary();
        string[] boosters = [ItemId.Rainbow, ItemId.Fire, ItemId.Lightning];
        Assert.Equal([4, 4, 2], boosters.Select(item => Math.Round(draws[item] / 500.0)));
    });

    static void Do(HeadlessHost host, string step, Data.Level level)
    {
        switch (step)
        {
            case "win":
                host.PlayLevel();
                host.UntilPopup("ClearPopup");
                break;
            case "hit":
                BestShot.Clicks(Playing.Ctrl).ForEach(host.Click);
                // The round is cleared but still busy, so the win has to count from the shot
                // itself and not from the popup that follows.
                Assert.True(Playing.Ctrl is { Round.IsCleared: true, IsBusy: true });
                break;
            case "replay":
                // The replayed board cannot be cleared by the next shot, which lets "win replay
                // shoot" test a miss on a level already won.
                level.Rebuild(Hopeless, moves: 5);
                host.Click("Replay");
                host.Until(() => PlaySceneHandler.Current != null && Playing.Ctrl.IsIdle);
                break;
            case "shoot":
                host.ShootAt(1, 1);
                break;
            // This guarded case must stand before the plain one: after a clear the way out is the
            // clear popup, not the menu.
            case "leave" when Playing.Ctrl.Round.IsCleared:
                host.UntilPopup("ClearPopup");
                host.Click("Close");
                break;
            case "leave":
                host.Click("Menu");
                host.Click("Leave");
                // The game asks for confirmation only after a shot; waiting for the popup without
                // one would never end well.
                if (Playing.Ctrl.Round.ShotCount > 0)
                {
                    host.AnswerPopup("ExitPopup", ExitPopupHandler.EXIT_RESULT.QUIT);
                }

                break;
        }
    }

    /// <summary>
    /// Starts in winter at level 61, marks the given number of challenge levels as cleared and then
    /// opens the scene, which shows that progress. The tutorial is marked as shown first, so its
    /// speeches do not cover the map.
    /// </summary>
    static void Enter(HeadlessHost host, int cleared, ClearState state)
    {
        host.StartInSeason(Seasons.Winter, 61);
        Seasons.ClearChallenge(cleared);
        SeasonChallenge.ShownTutorial = true;
        host.EnterChallenge(state);
    }

    /// <summary>Lit, bright but unlit, or in shadow.</summary>
    static string Trees() => string.Concat(Map.Trees.Select(tree => tree.LightOn ? '*' : tree.ShadowOn ? '·' : '-'));
}
