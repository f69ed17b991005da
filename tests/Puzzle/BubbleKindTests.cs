/*
 * Checks what each kind of bubble does to the board, the moves and the wolf. A board is written as
 * text and Replay turns it into a Round; the test fires a bubble or booster at the starred cell,
 * then compares the text from Show, the moves left or the events of the turn. Wolf and morph tests
 * take several shots, as their effects depend on turns passing.
 */
using static Puzzle.BubbleType;

namespace Tests;

/// <summary>
/// In the board texts " / " parts the rows, "." is an empty cell and "*" the cell to hit. Expected
/// texts leave out empty cells at the end of a row and empty rows at the end of the board: "g r / .
/// *" becomes "g r / . r" after a miss, and "g g r r / . . y * / . . y" becomes "g g" once the reds
/// pop and the yellows fall.
/// </summary>
public class BubbleKindTests
{
    // A red bubble is shot at the star.
    [Theory]
    [InlineData("two do not match", "g r / . *", "g r / . r")]
    [InlineData("three pop, and what hung on them falls", "g g r r / . . y * / . . y", "g g")]
    [InlineData("metal stays beside a pop, and falls", "g M r r / . . M *", "g M")]
    [InlineData("metal holds", "g M r r / . M . * / . y", "g M / . M / . y")]
    [InlineData("two colours lose the matched one", "g rg r / . *", "g g")]
    [InlineData("so does a duo", "g Dry r / . *", "g y")]
    [InlineData("ice thaws beside a pop", "I I r r / . . *", "Ib b")]
    [InlineData("a spike pricks a miss", "g S / . *", "g S")]
    [InlineData("a spike spares a match", "g S r r / . *", "g S")]
    [InlineData("a pricked shot wakes nothing", "g S F / . *", "g S F")]
    [InlineData("a switch spike pricks, then goes in", "g T / . *", "g U")]
    [InlineData("drawn in, it is harmless", "g U / . *", "g T / . r")]
    [InlineData("a solid ghost matches", "g Gr r / . *", "g")]
    [InlineData("a transparent one does not", "Gg Hr r / . *", "Hg Gr r / . r")]
    [InlineData("wood loses one layer a turn", "g W3 r r / . *", "g W2")]
    [InlineData("a touch breaks the last layer", "g W1 g / y *", "g . g / y r")]
    [InlineData("a cloud holds", "g . . r r / . . . * / C / y", "g / . / C / y")]
    [InlineData("a cloud that holds nothing is gone", "g . . r r / . . . * / C", "g")]
    [InlineData("a touched cloud bursts", "g / . / C * / y", "g")]
    [InlineData("a burst cloud drops what it held", "g . r r / . C * / . y", "g")]
    [InlineData("broken wood thaws no ice", "I W1 r r / . . *", "Ib")]
    [InlineData("lightning clears its row but metal", "g g g g g / y M L I y / . . *", "g g g g g / . M . b / . . r")]
    [InlineData("fire blasts two rings",
        "g g g g g g g / y y y y y y / b b b F b b b / . . . *",
        "g g . . . g g / y . . . . y / b . . . . . b")]
    [InlineData("a match wakes fire, fire wakes lightning",
        "g . . . . . . . . . g / M . . . . . . . . y / M L F r r . . . . . b / . . . *",
        "g . . . . . . . . . g / M . . . . . . . . y / M")]
    [InlineData("a firecracker pops five, left first, metal aside",
        "g g g / g g g / g g g / g g g / g M g / g g g / g g g / g g g / g K g / . *",
        "g g g / g g g / g . g / . g g / g M g / . g g / . . g / . g g / . . g / . r")]
    [InlineData("a rainbow joins a match", "g R r / . *", "g")]
    [InlineData("paint recolours plain neighbours only", "Bg y g / M Pr r / . . *", "Bg b b / M")]
    [InlineData("a carrot is collected by a touch", "g V g / . *", "g . g / . r")]
    [InlineData("an event bubble is a plain one", "g Er r / . *", "g")]
    public void AShotLeavesTheBoard(string because, string before, string after)
    {
        var round = Replay.Start(before);

        // The star is looked up in the text and not on the board, where its cell has to be free
        // for the shot.
        round.Shoot(round.AngleTo(Replay.Star(before)));

        // Assert.True is used for its message, which names the rule and shows the whole board.
        Assert.True(after == round.Show(), $"{because}: {round.Show()}");
    }

    /// <summary>
    /// Fire shows its reach: from the second cell of row 1, two rings cover the first four cells
    /// above and spare the fifth. A rainbow beside metal alone finds nothing to match and stays as
    /// R.
    /// </summary>
    [Theory]
    [InlineData(Lightning, "g g g g / y S y / . *", "g g g g / . S")]
    [InlineData(Fire, "g g Hg rg g / . *", ". . . . g")]
    [InlineData(Firecracker, "g y b b / . *", "g . b b")]
    [InlineData(Rainbow, "b y g g b / . *", "b . . . b")]
    [InlineData(Rainbow, "b M M / . *", "b M M / . R")]
    public void ABoosterGoesOffWhereItSticksAndTheReadyBubblesWait(BubbleType booster, string before, string after)
    {
        // The ready bubbles take a colour that is on the board, and are noted before the shot to
        // show that a booster uses neither of them.
        var round = Replay.Start(before, shots: before.Contains('b') ? "bb" : "gg");
        var ready = (round.Current, round.Next);

        round.ShootBooster(round.AngleTo(Replay.Star(before)), booster);

        Assert.Equal((after, 9, ready), (round.Show(), round.MovesLeft, (round.Current, round.Next)));
    }

    /// <summary>
    /// The shot costs one move. A popped Plus adds two, so 10 becomes 11; a popped Minus takes two
    /// more, so 10 becomes 7, and 2 stops at 0 instead of -1. In the last two rows the yellow isn't
    /// matched but falls: the Plus still counts, while the Minus costs nothing extra and leaves 9.
    /// </summary>
    [Theory]
    [InlineData("g +r r / . *", 10, 11)]
    [InlineData("g -r r / . *", 10, 7)]
    [InlineData("g -r r / . *", 2, 0)]
    [InlineData("g . r r / . +y * ", 10, 11)]
    [InlineData("g . r r / . -y * ", 10, 9)]
    public void PlusAndMinusChangeTheMoves(string board, int before, int after)
    {
        var round = Replay.Start(board, clear: new() { moveCount = before });

        round.Shoot(round.AngleTo(Replay.Star(board)));

        Assert.Equal(after, round.MovesLeft);
    }

    [Fact]
    public void AMorphShowsAnotherColourAfterEveryShot()
    {
        var round = Replay.Start("Z . . . . . . . . . M / . . . . . . . . . M", palette: "gby");
        for (var shot = 0; shot < 6; shot++)
        {
            var before = round.Board[Point.Empty].Colors;
            // The booster flies straight up into the open middle, so a turn passes without a hit
            // on the morph in the corner.
            round.ShootBooster(0, Firecracker);
            Assert.NotEqual(before, round.Board[Point.Empty].Colors);
        }
    }

    [Fact]
    public void TheWolfThrowsOnHisTurnWithoutTouchingHimselfAndFallsWithWhatHoldsHim()
    {
        // With wolfTurn at 2 the first shot brings no throw, and the second brings as many bubbles
        // as wolfBubbleCount says.
        var clear = new ClearCondition { moveCount = 10, isKillWolf = true, wolfTurn = 2, wolfBubbleCount = 3 };
        var round = Replay.Start("g g g g r r g g g g g / . . . . . . / . . . . X", clear: clear);
        // The single X stands for the wolf and the six cells around him.
        Assert.Equal(7, round.Board.Count(type => type is Wolf or WolfNeighbor));

        Assert.Equal(0, round.ShootBooster(round.AngleTo(new Point(9, 1)), Firecracker).Count(Happening.Thrown));
        var thrown = round.ShootBooster(round.AngleTo(new Point(9, 0)), Firecracker)
            .Events.Where(e => e.What == Happening.Thrown);

        Assert.Equal(3, thrown.Count());
        // A thrown bubble may not even lie next to the wolf's ring. The query is lazy and reads
        // the events again here, before the next shot.
        Assert.DoesNotContain(thrown.SelectMany(e => Coordinate.GetNeighborPoints(e.Cell)), c =>
            round.Board[c].Type == WolfNeighbor);
        // Lightning in row 0 clears the ceiling row from which everything hangs, so the wolf falls
        // and the round is won.
        round.ShootBooster(round.AngleTo(new Point(9, 0)), Lightning);
        Assert.True(round.IsCleared);
    }
}
