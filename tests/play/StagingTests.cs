/*
 * Checks the staging around a play: scenery, hints, fireworks and sounds. The tests set up a view
 * or a level, let the host run up to a certain moment and then read positions, counters or the
 * clips played. That moment matters, because the fireworks change score and moves on screen after
 * the round is already decided.
 */
using static Tests.Playing;

namespace Tests;

public class StagingTests
{
    [Fact]
    public void TheSceneryLeavesNoGapInAnyWindowHoweverHighTheViewClimbs() => Fresh.Run(host =>
    {
        var scenery = World.Add(new Scenery("forest"));
        (int, int, int)[] cases = [(108, 192, 0), (108, 192, 60), (192, 108, 60), (384, 108, 0), (60, 192, 60)];
        foreach (var (width, height, lift) in cases)
        {
            host.Resize(width, height);
            // Lift is how far the view has climbed, so each window shape is tried with the scenery
            // moved along, and no pixel may keep the colour of the void.
            scenery.Lift = lift;
            host.Step(2);
            using var picture = host.Picture();
            Assert.DoesNotContain(Painter.Void, picture.Pixels);
        }
    });

    [Fact]
    public void TheMissionsHintLeavesEveryBabyInSight() => Fresh.Run(host =>
    {
        host.EnterLevelWithHint(2);

        var speech = World.Root.GetAll<HintSpeech>().Single();
        var babies = Ctrl.Stage.Board.Bubbles.Where(bubble => bubble.Piece.Type == BubbleType.Baby).ToList();
        Assert.NotEmpty(babies);
        // Half a unit below a baby's centre must still be above the upper edge of the speech,
        // which is its centre plus half its height.
        Assert.All(babies, baby => Assert.True(baby.Object.WorldPosition.Y - 0.5f > speech.WorldPosition.Y + speech.Height / 2));
    });

    [Fact]
    public void TheFireworksWaitUntilTheWolfHasLandedAndPaid() => Fresh.Run(host =>
    {
        Elsewhere.Register();
        host.EnterLevel(LevelTool.AllLevels[19]);
        host.UntilAiming();
        // Spare moves keep the solver from running out before it gets the wolf down.
        Ctrl.AddMove(30);
        Ctrl.StartRoutine(SolverPlay.Shoot(Ctrl));

        host.Until(() => Ctrl.Stage.Falling.IsWolfInTheAir, seconds: 200);
        host.Until(() => !Ctrl.Stage.Falling.IsWolfInTheAir);
        // The counter still equals the round's moves, so the fireworks have not begun to spend
        // them.
        Assert.Equal(Ctrl.Round.MovesLeft, Ctrl.Stage.Shooter.Moves.Count);
        host.Until(() => Scene.IsPopupOpen(ClearRibbonPopupHandler.Name));
        Assert.Equal(Ctrl.Round.Score, Ctrl.Stage.Hud.Score.Score);
    });

    /// <summary>
    /// Left alone, the fireworks take 1.5 to 2.3 seconds, and a tap cuts that to 0.3 at most. Score
    /// and moves must end the same in both cases.
    /// </summary>
    [Theory]
    [InlineData(false, 1.5, 2.3)]
    [InlineData(true, 0, 0.3)]
    public void ATapEndsTheFireworksAtOnceWithNothingLost(bool taps, double least, double most) => Fresh.Run(host =>
    {
        Elsewhere.Register();
        host.EnterLevel(LevelTool.AllLevels[5].Rebuild("r r / . g", moves: 30));
        host.ShootAt(2, 0);
        var clearedAt = Time.Now;
        if (taps)
        {
            host.Click(Vector2.Zero);
        }

        host.Until(() => Scene.IsPopupOpen(ClearRibbonPopupHandler.Name));

        Assert.InRange(Time.Now - clearedAt, least, most);
        Assert.Equal((Ctrl.Round.Score, 0), (Ctrl.Stage.Hud.Score.Score, Ctrl.Stage.Shooter.Moves.Count));
    });

    [Theory]
    [InlineData(0, "streak_up_1")]
    [InlineData(1, "bubble_fall shot_great_1")]
    [InlineData(7, "bubbles_tumble shot_great_3")]
    public void TheMoreAShotBringsDownTheMoreItIsAcclaimed(int rowsBelow, string sound) => Fresh.Run(host =>
    {
        string[] listed = ["bubble_fall", "bubbles_tumble", "shot_great", "streak_up"];
        // Each added row hangs seven bubbles under the two reds, so popping those drops none, 7 or
        // 49.
        var board = ". . . . . . r r" + string.Concat(Enumerable.Repeat(" / g b p y o g b", rowsBelow));
        host.EnterLevel(LevelTool.AllLevels[23].Rebuild(board, moves: 9));
        var played = new List<string>();
        Audio.Played += clip => played.Add(clip.Name);

        host.ShootAt(8, 0);

        // Other clips play as well, so only those starting with a listed name are compared, in the
        // order played.
        Assert.Equal(sound, string.Join(' ', played.Where(name => listed.Any(name.StartsWith))));
    });
}
