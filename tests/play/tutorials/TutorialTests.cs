/*
 * Checks the hints and the booster lessons on their own levels, entered through EnterLevelWithHint
 * and then played by clicks. An open hint is the current popup, with a speech and on some levels a
 * spotlight on its target. The current popup, the shot count and the loaded quib together tell
 * whether a click closed the hint, fired or swapped. Booster lessons run through the single
 * ItemTutorial instance, whose stage changes are recorded and compared.
 */
using Stage = QuibBloom.ItemTutorial.Stage;

namespace Tests;

public class TutorialTests
{
    static ItemTutorial Tutorial => ItemTutorial.Instance;

    [Fact]
    public void EveryHintOpensOnItsLevelWithItsTargetInViewAndUncovered() => Fresh.Run(host =>
    {
        foreach (var hint in TutorialInfo.tutorials)
        {
            host.EnterLevelWithHint(hint.num);
            Assert.True(Screen.Shows(hint.message), hint.message);
            // Compares two truths: the shooter's own quib must be hidden while a speech is up and
            // visible when there is none.
            Assert.True(Playing.Ctrl.Stage.Shooter.Quib.Active == (World.Find<HintSpeech>() == null), "There is only one quib.");
            if (World.Find<Spotlight>() is { } hole)
            {
                var speech = World.Find<HintSpeech>()!;
                var covered = speech.Extent.Transform(speech.WorldMatrix);
                // The target must keep a distance of one unit from the speech, not merely lie
                // outside it.
                Assert.True(View.Field.Contains(hole.Position) && !covered.Grow(1).Contains(hole.Position), hint.message);
                // The intersection equals the speech's own rectangle only if no part of it reaches
                // beyond the field.
                Assert.Equal(covered, covered.Intersect(View.Field));
            }
        }
    });

    /// <summary>
    /// The hint on level 3 stays open until the nest itself is clicked. On level 2 the first tap
    /// has already closed the hint, so the later wait is met at once.
    /// </summary>
    [Theory]
    [InlineData(2, true)]
    [InlineData(3, false)]
    public void ATapAnywhereClosesAHintButTheOneAboutTheBox(int level, bool closes) => Fresh.Run(host =>
    {
        host.EnterLevelWithHint(level);
        host.Click(new Vector2(-2, 3));
        host.Run(0.3);
        Assert.Equal(closes, Scene.currentPopup == null);
        // The tap may close the hint but must not fire as well.
        Assert.Equal(0, Playing.Ctrl.Round.ShotCount);
        host.Click(Playing.Ctrl.Stage.Shooter.Nest.WorldPosition);
        host.Until(() => Scene.currentPopup == null, seconds: 0.3);
        Assert.True(Playing.Ctrl.Stage.Shooter.Quib.Active);
    });

    [Fact]
    public void TapHereMeansIt() => Fresh.Run(host =>
    {
        // On these levels the hint asks for a shot, so a single click on the spotlight has to
        // close the hint and fire.
        foreach (var level in new[] { 1, 4 })
        {
            host.EnterLevelWithHint(level);
            host.Click(World.Find<Spotlight>()!.Position);
            host.Until(() => Playing.Ctrl.IsIdle);
            Assert.Equal((1, null), (Playing.Ctrl.Round.ShotCount, Scene.currentPopup));
            Assert.True(Playing.Ctrl.Round.Score > 0, "The shot that the hint asks for hits.");
        }

        // Here the hint asks for a swap instead: the quib that was waiting must become the loaded
        // one.
        host.EnterLevelWithHint(3);
        var waiting = Playing.Ctrl.Round.Next;
        host.Click(Playing.Ctrl.Stage.Shooter.Nest.WorldPosition);
        host.Run(0.3);
        Assert.Equal((waiting, null), (Playing.Ctrl.Round.Current, Scene.currentPopup));
    });

    [Theory]
    [InlineData(1, true)]
    [InlineData(2, true)]
    [InlineData(3, false)]
    [InlineData(4, true)]
    [InlineData(5, true)]
    public void AClickOnAHintsWordsNeverShoots(int level, bool closes) => Fresh.Run(host =>
    {
        host.EnterLevelWithHint(level);
        var loaded = Playing.Ctrl.Round.Current;
        host.Click(World.Find<HintSpeech>()!.WorldPosition);
        host.Run(1);
        // The loaded quib is compared too, because a click that swapped would leave the shot count
        // at 0.
        Assert.Equal((0, loaded, closes), (Playing.Ctrl.Round.ShotCount, Playing.Ctrl.Round.Current, Scene.currentPopup == null));
    });

    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(1440, 1920)]
    [InlineData(1080, 2340)]
    public void TheBounceLessonFollowsTheWindowsShape(int width, int height) => Fresh.Run(host =>
    {
        host.EnterLevelWithHint(4);
        host.Resize(width, height);
        host.Run(0.5);
        // The spotlight is looked up after the resize, so the shot goes where the hint points in
        // the new shape. It must then collect 3 to 9 of the mission's items.
        host.Click(World.Find<Spotlight>()!.Position);
        host.Until(() => Playing.Ctrl.IsIdle);
        Assert.InRange(Playing.Ctrl.Round.MissionTotal - Playing.Ctrl.Round.MissionLeft, 3, 9);
    });

    [Fact]
    public void EachBoosterIsTaughtOnTheLevelThatOpensItsButton() => Fresh.Run(host =>
    {
        List<Stage> stages = [];
        // Subscribed once outside the loop; inside it, each stage would be recorded several times
        // from the second item on.
        Tutorial.OnChangeStage += (_, stage) => stages.Add(stage);
        foreach (var item in Enumerable.Range(1, 5))
        {
            stages.Clear();
            host.EnterLevelWithHint(TutorialInfo.GetItemTutorialNumber(item));
            Assert.Equal(((BubbleItems)item).ToString(), Tutorial.ItemId, ignoreCase: true);
            host.Click("Hint");
            host.Click("OK");
            host.UntilAiming();
            Assert.Equal(Stage.FORCED_FIRST_USE, Tutorial.CurrentStage);
            host.Click(Playing.Ctrl.PointAt(0));
            host.Until(() => Tutorial.CurrentStage == Stage.TUTORIAL_END);
            // GetValues returns the stages in the order of their values, so a lesson must pass
            // through each stage exactly once and in that order.
            Assert.Equal(Enum.GetValues<Stage>(), stages);
            Assert.True(Tutorial.HasDone(Tutorial.ItemId));
        }
    });

    [Fact]
    public void HintsThatCloseAfterAStopForceNothing() => Fresh.Run(host =>
    {
        host.EnterLevelWithHint(12);
        // The lesson stops while its hint is still open. The clicks that close the hint must then
        // not lead on to the forced first use.
        Tutorial.Stop();
        host.Click("Hint");
        host.Click("OK");
        host.Run(0.5);
        Assert.Equal((Stage.INTRODUCE_POPUP, ""), (Tutorial.CurrentStage, Tutorial.ItemId));
    });

    [Fact]
    public void ARewardIsTriggeredOnlyUntilItIsGot() => Fresh.Run(_ =>
    {
        Tutorial.SetGot(ItemId.Fire);
        Tutorial.TriggerGetReward(ItemId.Rainbow);
        // Fire is triggered last but has already been got, so Rainbow must remain the one that
        // waits.
        Tutorial.TriggerGetReward(ItemId.Fire);
        Assert.Equal((true, ItemId.Rainbow), (Tutorial.HasTriggeredReward(out var waiting), waiting));
    });
}
