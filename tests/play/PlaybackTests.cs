/*
 * Compares what the stage shows with what the rules hold: Ctrl.Round has the board, score and
 * moves as decided, Ctrl.Stage has the bubbles, counters, guide and view that the player sees. A
 * shot changes the round first and the stage catches up as it plays out, so most checks wait until
 * the play is idle, and those about waiting look while it is still busy.
 */
using static Tests.Playing;

namespace Tests;

public class PlaybackTests
{
    [Fact]
    public void AfterEveryShotTheScreenShowsTheBoardOfTheRulesWhateverKindsMeet() => Fresh.Run(host =>
    {
        Elsewhere.Register();
        // The fixed seed makes the choice of boosters the same in each run, so a failure can be
        // repeated.
        var random = new Random(5);
        for (var seed = 0; seed < 12; seed++)
        {
            var level = LevelTool.AllLevels[22];
            // Seeds 0, 4 and 8 play real wolf levels, and the other nine fill level 23 with a
            // random board. The new ClearCondition drops that level's own goal, which would not
            // fit such a board.
            if (seed % 4 != 0)
            {
                level.bubbles =
                    [.. RandomBoards.Start(seed, rows: 24).Board.Pieces().Select(entry => entry.Piece.ToBubble(entry.Cell))];
                level.clearCondition = new ClearCondition();
            }

            var wolves = LevelTool.AllLevels.Where(other => other.clearCondition.isKillWolf);
            host.EnterLevel(seed % 4 == 0 ? wolves.ElementAt(1 + seed) : level);
            while (host.UntilAiming() && Ctrl.Round.ShotCount < 18)
            {
                // About one turn in four swaps the loaded bubble for a booster, so that boosters
                // meet the different kinds too.
                if (random.Next(4) == 0)
                {
                    Ctrl.Load(Booster.All[random.Next(1, 5)].Shot!.Value, isReward: false, Ctrl.Stage);
                }

                BestShot.Clicks(Ctrl).ForEach(host.Click);
                // Falling bubbles may outlast the shot, so both must have ended before the two
                // boards are compared.
                host.Until(() => !Ctrl.IsBusy && !Ctrl.Stage.Falling.IsBusy);
                var round = Ctrl.Round;
                var stage = Ctrl.Stage;
                Assert.All(round.Board.Pieces(), entry => Assert.Equal(entry.Piece, stage.Board[entry.Cell]?.Piece));
                // The check above only finds pieces missing from the screen. Equal counts also
                // rule out bubbles that the rules have already removed.
                Assert.Equal(round.Board.Pieces().Count(), stage.Board.Bubbles.Count());
                // After a win the displayed moves are used up for the celebration, so counters and
                // shooter are only compared until then.
                if (!round.IsCleared)
                {
                    Assert.Equal((round.Score, round.MovesLeft), (stage.Hud.Score.Score, stage.Shooter.Moves.Count));
                    Assert.Equal(0, Vector2.Distance(stage.Board.ToWorld(round.Shooter), stage.Shooter.Sling.WorldPosition),
                        0.05);
                }
            }
        }
    });

    [Theory]
    [InlineData(540, 960)]
    [InlineData(540, 1170)]
    [InlineData(1280, 720)]
    public void AShotSticksWhereTheGuideSaidAndADragDownwardsCancels(int width, int height) => Fresh.Run(host =>
    {
        host.Resize(width, height);
        host.EnterLevel(LevelTool.AllLevels[5].Rebuild("g g g g g g g g g g g / . b . . b . . b", moves: 9));

        host.Drag(Ctrl.PointAt(0.3f), new Vector2(1, View.Bottom + 4));
        Assert.Equal(0, Ctrl.Round.ShotCount);

        host.Press(Ctrl.PointAt(0.2f));
        host.Move(Ctrl.PointAt(-1.1f));
        host.Step();
        // The promise has to be read before the release, and after a step that lets the guide
        // follow the moved mouse.
        var promised = Ctrl.Stage.Guide.Cell!.Value;
        host.Release(Ctrl.PointAt(-1.1f));
        host.Until(() => Ctrl.IsIdle, seconds: 1.5);
        Assert.Equal(ColorSet.Red, Ctrl.Stage.Board[promised]!.Piece.Colors);
    });

    [Fact]
    public void NeitherAFlyingShotNorTheWarningOfTenMovesKeepsThePlayerWaiting() => Fresh.Run(host =>
    {
        // Eleven moves make the first shot call up the ribbon for ten, which the second shot then
        // has to ignore.
        var level = LevelTool.AllLevels[5].Rebuild("g b y r", moves: 11);
        level.boardCondition.startColor = [0, 1, 2];
        host.EnterLevel(level);

        host.Click(Ctrl.PointAt(0.3f));
        host.Click(Ctrl.Stage.Shooter.Nest);
        Assert.Equal((true, ColorSet.Blue), (Ctrl.IsBusy, Ctrl.Stage.Shooter.Loaded.Colors));
        host.UntilPopup("MoveLeftRibbonPopup");
        host.Click(Ctrl.PointAt(0.1f));

        Assert.Equal((2, true), (Ctrl.Round.ShotCount, Scene.IsPopupOpen("MoveLeftRibbonPopup")));
        host.Run(3);
        Assert.Null(Scene.currentPopup);
        // The board's own blue is in column 1, so a blue beyond column 3 can only be the second
        // shot.
        Assert.Single(Ctrl.Round.Board.Pieces(), entry => entry is { Cell.X: > 3, Piece.Colors: ColorSet.Blue });
        Assert.True(Ctrl.Stage.Guide.Active, "The mouse still hovers where it shot.");
    });

    [Theory]
    [InlineData(960)]
    [InlineData(1200)]
    public void ATapWhereTheBounceHintPointsCutsTheRope(int height) => Fresh.Run(host =>
    {
        host.Resize(540, height);
        host.EnterLevel(LevelTool.AllLevels[3]);
        host.UntilAiming();

        host.Click(Ctrl.Stage.Board.Children.Single(child => child.Name == "HintTarget").WorldPosition);

        // One tap has to settle at least three of the mission's items, which a shot that missed
        // the rope would not.
        Assert.True(Ctrl.Round.MissionLeft <= Ctrl.Round.MissionTotal - 3);
    });

    [Fact]
    public void TheBounceHintsDotsRunThroughNoBubble() => Fresh.Run(host =>
    {
        host.StartAt(4);
        host.EnterLevelWithHint(4);

        var dots = World.Find("Direction")!.Children;
        var gaps = Ctrl.Stage.Board.Bubbles
            .SelectMany(bubble => dots.Select(dot => Vector2.Distance(dot.WorldPosition, bubble.Object.WorldPosition)));

        // The last dot lies where the shot hits, so the nearest is neither inside a bubble nor far from one.
        Assert.InRange(gaps.Min(), 0.6f, 1.1f);
    });

    [Fact]
    public void TheViewOpensAtTheCeilingAndFollowsAShotThatLeavesIt() => Fresh.Run(host =>
    {
        // Changes the scene directly to watch the opening, in which the view starts at the ceiling
        // of a board 40 rows high.
        Scene.ChangeTo("PlayScene", new PlaySceneHandler.Param(LevelTool.AllLevels[5].Rebuild(string.Join(" / ", Enumerable.Repeat("g", 40)), moves: 9)));
        bool ShowsCeiling() => Ctrl.Stage.Board.WorldPosition.Y < View.Top;
        Assert.True(ShowsCeiling());
        host.Run(0.8);
        host.Click(Vector2.Zero);
        host.Run(0.3);
        // The click has cut the opening short: the view is already down, and no shot was needed
        // for that.
        Assert.Equal(0, Ctrl.Stage.Lift);

        host.UntilAiming();
        Assert.False(ShowsCeiling());
        host.Click(Ctrl.PointAt(0));
        // The view has to climb with the shot until the ceiling shows and be down again when the
        // play is idle.
        host.Until(ShowsCeiling, seconds: 2);
        host.Until(() => Ctrl.IsIdle, seconds: 1);
        Assert.False(ShowsCeiling());
    });
}
