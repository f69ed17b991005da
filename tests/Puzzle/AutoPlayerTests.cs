/*
 * Checks which shots AutoPlayer picks, on small boards written as text, and that playing on
 * allocates next to nothing. PlayTurn chooses and fires, while Choose gives a move that a test can
 * trace without firing it.
 */
namespace Tests;

public class AutoPlayerTests
{
    [Fact]
    public void APersonTakesNoShotThatLeavesTheView()
    {
        // A baby under the ceiling, in plain line of fire, and a rope at the wall that keeps it out of view.
        var board = "g . . . r Br r" + string.Concat(Enumerable.Repeat(" / g", 14));
        // A function, because a turn changes the round and each player needs an untouched one.
        Round Start() => Replay.Start(board, shots: "rr", new() { moveCount = 5, isGetBaby = true });

        // The default player does take the shot that lands high up in row 1, which shows that the
        // board offers it.
        Assert.Equal(1, new AutoPlayer(Start()).PlayTurn().Landing.Cell!.Value.Y);
        Assert.All(Enumerable.Range(0, 20), seed =>
        {
            var round = Start();
            // Without tremor, the traced angle shows the player's choice and no random error of
            // aim.
            var move = new AutoPlayer(round, AutoPlayer.Human with { Tremor = 0 }, seed).Choose();
            Assert.InRange(round.Trace(move.Angle).Cell!.Value.Y, 4, 15);
        });
    }

    [Fact]
    public void AMinusInTheWayIsPoppedAfterOneMissAtMost()
    {
        var round = Replay.Start("g g g g Bg g g g g g g / M M M -r -r -r -r M M M", shots: "rrrrrr",
            new() { moveCount = 20, isGetBaby = true });
        var player = new AutoPlayer(round);

        // The second turn is played only if the first one popped nothing.
        Assert.True(player.PlayTurn().IsGood || player.PlayTurn().IsGood);
    }

    [Fact]
    public void AMinusIsSparedWhileAnythingElsePopsEvenAfterAMiss()
    {
        var round = Replay.Start("b b M M M g -g g M M Bg", shots: "rgb", new() { moveCount = 20, isGetBaby = true });
        Assert.False(round.ShootAt(2, 1).IsGood);

        // The miss and this turn cost one move each; popping the Minus would cost more.
        Assert.Equal(20 - 2, new AutoPlayer(round).PlayTurn().Round.MovesLeft);
    }

    [Fact]
    public void TheAutomaticPlayerSwapsAndBanksAShotToWinAtOnce()
    {
        var board = "g g M M M M M M M M M / . . M / . . . M / . . M / . . . M / . . M / . . . M / . . M";
        // Green has to go first to reach the green pair, but red is loaded, so the player must
        // swap.
        var round = Replay.Start(board, shots: "rg");

        var turn = new AutoPlayer(round).PlayTurn();

        Assert.True(round.IsCleared);
        Assert.True(turn.Landing.Bounces > 0);
    }

    [Fact]
    public void TurnsAndTheSearchAllocateNothing()
    {
        var round = RandomBoards.Start(seed: 3, rows: 30);
        var player = new AutoPlayer(round, AutoPlayer.Human);
        // Two turns beforehand keep first-use allocations out of the count.
        player.PlayTurn();
        player.PlayTurn();

        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var shot = 0; shot < 10; shot++)
        {
            player.PlayTurn();
        }

        // Allows 1000 bytes over ten turns, so a turn may average no more than 100.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1000);
    }
}
