/*
 * Checks which colours a Round deals as Current and Next. Dealing depends on a seed, so the tests
 * play many seeds and judge all the colours dealt, against either a fixed list or what Matching
 * finds on the board. Where a turn has to pass with the ready bubbles unspent, the tests fire a
 * booster.
 */
namespace Tests;

public class DealingTests
{
    /// <summary>
    /// Two full rows with a leading separator, so that it can be repeated after a first row and
    /// keeps rows of ten and eleven in turn.
    /// </summary>
    const string Pair = " / y y y y y y y y y y / y y y y y y y y y y y";

    /// <summary>
    /// Lone bubbles, frozen ones and transparent ghosts give no match. In the fourth row any green
    /// match would take the Minus along, so blue is dealt; in the fifth the lone blue offers
    /// nothing, so green is dealt in spite of the Minus.
    /// </summary>
    [Theory]
    [InlineData("r r r r r r r r r r r / g g g g g g g g g g", "Green")]
    [InlineData("r r r r r r r r r r r / g g g b y I M M M M", "Green")]
    [InlineData("r r r r r r r r r r r / M M M Hb Hb Hb g g y y", "Green Yellow")]
    [InlineData("r r r r r r r r r r r / g g -g g b b M M M M", "Blue")]
    [InlineData("r r r r r r r r r r r / g g -g g b M M M M M", "Green")]
    public void TheFirstTwoBubblesHaveAMatchWithinReach(string board, string colors)
    {
        var dealt = Enumerable.Range(0, 40).Select(seed => Replay.Start(board, shots: "", palette: "rgby", seed: seed))
            .SelectMany(round => new[] { round.Current, round.Next });

        // Eighty draws are reduced to the distinct colours in enum order, so a missing colour
        // fails as surely as an extra one.
        Assert.Equal(colors, string.Join(' ', dealt.Distinct().Order()));
    }

    [Fact]
    public void ABubbleThatPopsSomethingIsAtHandWheneverTheBoardAllowsIt()
    {
        var levels = MasterFile.Load(MasterFile.PathOf(DataSet.Master)).AllLevels;
        for (var seed = 0; seed < levels.Count; seed += 5)
        {
            var level = levels[seed];
            // The level's index serves as seed for the round and the random shots alike, so a
            // failure can be repeated.
            var round = new Round(level.bubbles, level.clearCondition, level.boardCondition, seed);
            var random = new Random(seed);
            while (round.CanShoot)
            {
                // The two spans differ on purpose: a colour is demanded only if its landing holds
                // over 0.06 radians, while a ready bubble passes with a landing that holds over
                // 0.01.
                var possible = Matching(round, span: 6);
                // On the last move the next bubble can't be played any more, so it doesn't count.
                var ready = round.MovesLeft > 1 ? new[] { round.Current, round.Next } : [round.Current];
                Assert.True(possible.Count == 0 || Matching(round, span: 1).Intersect(ready).Any(),
                    $"level {seed + 1}: {string.Join(' ', ready)} instead of {string.Join(' ', possible)}\n{round.Board}");

                // Mostly where anybody would shoot, now and then anywhere, so that the board grows odd corners.
                var angle = random.Next(4) == 0 ? random.NextSingle() * 2 - 1 : new AutoPlayer(round).Choose().Angle;
                _ = random.Next(12) == 0 ? round.ShootBooster(angle, BubbleType.Fire) : round.Shoot(angle);
            }
        }
    }

    [Fact]
    public void NoColourThatFitsIsLongInComingAndNoneComesBesideItsLike()
    {
        for (var seed = 0; seed < 40; seed++)
        {
            // The spike swallows every shot, so that the board stays as it is.
            var round = Replay.Start("r r g g b b y y . . S", shots: "", new() { moveCount = 40 }, "rgby", seed);
            var last = Enum.GetValues<BubbleColor>().Take(4).ToDictionary(color => color, _ => 0);
            while (round.MovesLeft > 1)
            {
                Assert.NotEqual(round.Current, round.Next);
                // A colour counts as seen while it is in either ready place, so the check below
                // allows at most four shots since it was last there.
                last[round.Current] = last[round.Next] = round.ShotCount;
                Assert.InRange(round.ShotCount - last.Values.Min(), 0, 4);
                round.ShootAt(9, 1);
            }
        }
    }

    [Theory]
    [InlineData(Rules.LastMoves, false)]
    [InlineData(20, true)]
    public void NearTheEndOnlyColoursThatFitAreDealt(int moves, bool dealsBlue)
    {
        // Colours are gathered over all seeds: one blue in any round is enough for the second
        // case, and too many for the first.
        var dealt = new HashSet<BubbleColor>();
        for (var seed = 0; seed < 20; seed++)
        {
            // One blue bubble alone gives a blue shot no match.
            var round = Replay.Start("r r . g g . b . . . S", shots: "", new() { moveCount = moves }, "rgb", seed);
            while (round.CanShoot)
            {
                dealt.UnionWith([round.Current, round.Next]);
                round.ShootAt(9, 1);
            }
        }

        Assert.Equal(dealsBlue, dealt.Contains(BubbleColor.Blue));
    }

    [Fact]
    public void TwoBubblesThatFitNowhereAreNotAlike()
    {
        var colors = Enumerable.Range(0, 60).Select(seed =>
        {
            // Metal separates single bubbles, so no colour has a match to offer.
            var round = Replay.Start("r M g M b M y M r M g", shots: "", palette: "rgby", seed: seed);
            var first = (round.Current, round.Next);
            // A turn passes without using up the ready pair, and the second pair is read after it.
            round.ShootBooster(round.AngleTo(new Point(1, 1)), BubbleType.Firecracker);
            return (First: first, Second: (round.Current, round.Next));
        }).ToList();

        Assert.All(colors, dealt => Assert.NotEqual(dealt.First.Current, dealt.First.Next));
        Assert.All(colors, dealt => Assert.NotEqual(dealt.Second.Current, dealt.Second.Next));
    }

    [Fact]
    public void ABubbleThatFitsNowhereIsDrawnAnewAfterThreeTurns()
    {
        var dealt = Enumerable.Range(0, 40).Select(seed =>
        {
            // Blue is ready first but has a lone bubble on the board, while red has a pair.
            var round = Replay.Start("r r M M M M M M M b M", shots: "br", palette: "rb", seed: seed);
            return Enumerable.Range(0, 3).Select(_ =>
            {
                round.ShootBooster(round.AngleTo(new Point(4, 1)), BubbleType.Firecracker);
                return round.Current;
            }).ToList();
        }).ToList();

        // Blue stays ready after the first two turns and gives way to red after the third,
        // whatever the seed.
        Assert.All(dealt, colors => Assert.Equal([BubbleColor.Blue, BubbleColor.Blue, BubbleColor.Red], colors));
    }

    [Fact]
    public void NoColourIsDealtThatIsOutOfView()
    {
        // The board has 1 + 6 × 2 + 1 = 14 rows, which puts the reds at the top out of view.
        var board = "r r r r r r r r r r r" + string.Concat(Enumerable.Repeat(Pair, 6)) + " / g g g g g g g g g g";
        var dealt = Enumerable.Range(0, 100).SelectMany(seed =>
        {
            // There is no blue on the board, so both ready bubbles have to be replaced in the turn
            // that the booster passes.
            var round = Replay.Start(board, shots: "bb", palette: "rgby", seed: seed);
            round.ShootBooster(0, BubbleType.Firecracker);
            return new[] { round.Current, round.Next };
        });

        Assert.Equal([BubbleColor.Green, BubbleColor.Yellow], dealt.Distinct().Order());
    }

    /// <summary>
    /// The colours that match, and spare every Minus, where a straight shot lands for so many hundredths of a radian.
    /// </summary>
    static List<BubbleColor> Matching(Round round, int span)
    {
        // Steps -143 to 143 cover 1.43 radians to either side of straight up.
        var landings = Enumerable.Range(-143, 287).Select(step => round.Trace(step * 0.01f)).ToList();
        // A landing counts if the span angles before it reach the same cell, so a span of 6 asks
        // for seven angles in a row. The test of i comes first and keeps the slice from starting
        // below zero.
        var within = landings.Where((landing, i) => landing is { Cell: not null, Bounces: 0 } && i >= span
            && round.IsForeseeable(0, landing) && landings[(i - span)..i].TrueForAll(other => other.Cell == landing.Cell));
        // One landing per cell is enough, which saves a forecast for every further angle.
        var distinct = within.DistinctBy(landing => landing.Cell).ToList();
        var forecast = new Forecast(round);
        // Popping a Minus rules out that landing, not the colour, which still counts if another
        // cell gives a match without one.
        return [.. Enum.GetValues<BubbleColor>().Where(color => round.Palette.HasFlag(color.ToSet()) && distinct.Exists(landing =>
            forecast.Of(landing, new Piece(BubbleType.Normal, color.ToSet())) is var turn && turn.Count(Happening.Matched) > 0
            && !turn.Events.Any(happened => happened is { What: Happening.Matched, Piece.Type: BubbleType.Minus })))];
    }
}
