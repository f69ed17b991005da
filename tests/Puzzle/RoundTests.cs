/*
 * Fixes the rules of a round with small drawn boards: scoring, clearing, the reward gauge, the
 * order of colours and the refusal of broken layouts. Replay turns the text into a round and finds
 * the angle that reaches a given cell. The expected scores are written as sums, so each term shows
 * which part of the rule it stands for.
 */
namespace Tests;

public class RoundTests
{
    [Fact]
    public void PopsPaySingleFallsDoubleAndTheStreakATenthAStep()
    {
        // The yellow bubble hangs from the red at (2, 0) alone, so it falls with the first match.
        // The second match in a row pays 11 a bubble instead of 10.
        var round = Replay.Start("g . r r . . . r r / . y", shots: "rr");

        round.ShootAt(3, 1);
        Assert.Equal(3 * 10 + 20, round.Score);
        round.ShootAt(7, 1);
        Assert.Equal(50 + 3 * 11, round.Score);
    }

    [Fact]
    public void AClearSweepsTheBoardForScoreAloneAndPaysForTheMovesLeft()
    {
        var round = Replay.Start("+g M Br r", clear: new() { moveCount = 5, isGetBaby = true });

        var turn = round.ShootAt(2, 1);

        Assert.Equal((true, 4, 2), (round.IsCleared, round.MovesLeft, turn.Count(Happening.Swept)));
        // The sum is 2186, past the star scores of 100 and 1000 but not 100,000. The four moves
        // left pay 500 each and still show in MovesLeft.
        Assert.Equal(120 + 22 + 44 + 4 * 500, round.Score);
        Assert.Equal(2, round.Stars);
        Assert.Throws<InvalidOperationException>(() => round.Shoot(0));
    }

    [Theory]
    [InlineData("r r . M S W3 L C R", true)]
    [InlineData("r r . . I", false)]
    [InlineData("r r . . Hr", false)]
    public void OnlyBreakableBubblesKeepABoardFromBeingClear(string board, bool cleared)
    {
        // With a single move none is left afterwards, so no payment for moves can add to the
        // result.
        var round = Replay.Start(board, clear: new() { moveCount = 1 });

        round.ShootAt(0, 1);

        Assert.Equal((cleared, cleared ? 1 : 0), (round.IsCleared, round.Stars));
    }

    [Fact]
    public void AFullGaugeKeepsItsRewardThroughAMissAndStartsAgainWhenItIsShot()
    {
        // Twenty green rows give the firecrackers something to hit, and the two M at the bottom
        // give the lightning something to miss on.
        var round = Replay.Start(string.Join(" / ", Enumerable.Repeat("g g g g g g g g g g", 20)) + " / M M",
            clear: new() { moveCount = 20 });
        void Hit() => Assert.True(round.ShootBooster(0, BubbleType.Firecracker).IsGood);
        void Miss() => Assert.False(round.ShootBooster(round.AngleTo(new Point(0, 21)), BubbleType.Lightning).IsGood);

        Hit();
        Miss();
        // A miss before the gauge is full empties both streak and gauge.
        Assert.Equal((0, 0), (round.Streak, round.Gauge));
        for (var step = 0; step < Rules.StreakSteps; step++)
        {
            Assert.Null(round.Reward);
            Hit();
        }

        Miss();
        // Once full, the gauge outlasts the miss, and only the streak is lost.
        Assert.Equal((0, Rules.StreakSteps), (round.Streak, round.Gauge));
        round.ShootReward(0);
        // The reward shot is itself a hit, so the new gauge starts at 1 rather than 0.
        Assert.Equal((null, 1), (round.Reward, round.Gauge));
    }

    [Fact]
    public void TheStartColoursComeFirstAndAColourThatLeftTheBoardIsReplaced()
    {
        var round = Replay.Start("r r . . g . y I", shots: "yrrr", palette: "rgby");
        round.Swap();
        Assert.Equal((BubbleColor.Red, BubbleColor.Yellow), (round.Current, round.Next));

        round.ShootAt(0, 1);

        Assert.Equal(BubbleColor.Yellow, round.Current);
        // The fourth start colour is red, but the last reds have just popped. Blue is in the
        // palette yet not on the board, so it can't come either.
        Assert.Contains(round.Next, new[] { BubbleColor.Green, BubbleColor.Yellow });
    }

    [Theory]
    [InlineData(0, 0, 0, 77, "unknown kind 77")]
    [InlineData(10, 1, 0, 0, "off the grid")]
    [InlineData(5, 5, 0, 0, "share the cell [5,5]")]
    [InlineData(1, 0, 7, 0, "color code 7")]
    [InlineData(0, 2, 0, 1100, "over the edge")]
    [InlineData(4, 5, 0, 1100, "shares a cell")]
    [InlineData(1, 1, 0, 1101, "belongs to no wolf")]
    public void ABrokenLayoutIsRefusedWithItsReason(int x, int y, int c, int t, string reason)
    {
        // The bubble at (5, 5) is valid; the second one brings the error, in some cases by
        // colliding with it.
        Bubble[] layout = [new(5, 5, 0, 0), new(x, y, c, t)];

        Assert.Contains(reason, Assert.Throws<ArgumentException>(() => new Round(layout, new(), new(), 1)).Message);
    }
}
