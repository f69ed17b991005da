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
        Assert.All(babies, baby => Assert.True(baby.Object.WorldPosition.Y - 0.5f > speech.WorldPosition.Y + speech.Height / 2));
    });

    [Fact]
    public void TheFireworksWaitUntilTheWolfHasLandedAndPaid() => Fresh.Run(host =>
    {
        Elsewhere.Register();
        host.EnterLevel(LevelTool.AllLevels[19]);
        host.UntilAiming();
        Ctrl.AddMove(30);
        Ctrl.StartRoutine(SolverPlay.Shoot(Ctrl));

        host.Until(() => Ctrl.Stage.Falling.HasWolf, seconds: 200);
        host.Until(() => !Ctrl.Stage.Falling.HasWolf);
        Assert.Equal(Ctrl.Round.MovesLeft, Ctrl.Stage.Shooter.Moves.Count);
        host.Until(() => Scene.IsPopupOpen(ClearRibbonPopupHandler.Name));
        Assert.Equal(Ctrl.Round.Score, Ctrl.Stage.Hud.Score.Score);
    });
}
