using ClearState = QuibBloom.SeasonChallengeSceneHandler.ClearState;

namespace Tests;

public class SeasonChallengeTests
{
    const string OneRow = "r r r r r r r r r r r";

    static LevelSet Map => World.Find<LevelSet>()!;

    [Fact]
    public void TheInvitationLeadsThroughTheIntroductionAndAClearLightsATree() => Fresh.Run(host =>
    {
        host.Clock.Now = Seasons.Winter;
        host.StartAt(61);
        SeasonChallenge.CurrentLevel!.Rebuild(OneRow, moves: 5);
        host.Click("Great!");
        host.Click("Go!");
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
        Assert.Equal("--········", Trees());
        Assert.Empty(Sight.Buttons);

        host.UntilPopup("ReadyPopup");
        Assert.True(Screen.Shows("Level 2"));
        Assert.Equal("*-········", Trees());
        Assert.Equal(0, SeasonPass.CurrentStep!.MissionCount);
    });

    [Fact]
    public void AFailureDarkensTheWoodAndTakesTheWholeChain() => Fresh.Run(host =>
    {
        Enter(host, cleared: 3, ClearState.None);
        Assert.Equal("***-······", Trees());

        host.EnterChallenge(ClearState.Fail);
        Assert.DoesNotContain(SeasonChallenge.CurrentPack!.levels, level => level.record.isClear || level.record.starCount > 0);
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
        var shown = Scene.currentPopup!.Find("Prizes")!.GetAll<Sprite>(includeInactive: true).ElementAt(1).Image;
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

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 3)]
    public void EndingTheGameInALevelFailsItUnlessItWasWon(bool isWon, int left)
    {
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            Enter(host, cleared: 2, ClearState.None);
            host.EnterLevel(SeasonChallenge.CurrentLevel!.Rebuild(OneRow, moves: 5));
            if (isWon)
            {
                host.PlayLevel();
                host.UntilPopup("ClearPopup");
            }
        }, folder.Path);
        Fresh.Run(host =>
        {
            host.StartInSeason(Seasons.Winter, 61);
            Assert.Equal((left, false), (SeasonChallenge.CurrentLevelIndex, SeasonChallenge.OnPlay));
        }, folder.Path);
    }

    [Fact]
    public void OneLevelShortItShowsItsLockAndSetsNoReminder() => Fresh.Run(host =>
    {
        host.StartInSeason(Seasons.Winter, 60);
        host.Click("SeasonChallengeBadge");
        host.UntilPopup("ChristmasChallengeUnlockPopup");
        Assert.False(Preferences.HasKey(Alarm.PREFIX + "SeasonChallengeNoti_40"));

        var draws = Enumerable.Range(0, 5000).CountBy(_ => SeasonChallenge.Current!.Rewards[1].itemId).ToDictionary();
        string[] boosters = [ItemId.Rainbow, ItemId.Fire, ItemId.Lightning];
        Assert.Equal([4, 4, 2], boosters.Select(item => Math.Round(draws[item] / 500.0)));
    });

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
