/*
 * Plays long random games and checks the round's own state after each shot. Play runs two rounds
 * built by the same function, gives both the same input and requires equal events. From those
 * events it also keeps a separate board, score and move count, which must agree with the round's.
 * Apply carries one event over to that board, and AllHang checks that nothing on it floats.
 */
namespace Tests;

public class RandomPlayTests
{
    static readonly BubbleType[] Boosters = [BubbleType.Lightning, BubbleType.Firecracker, BubbleType.Fire, BubbleType.Rainbow];

    // A point's own hash has 32 values on a board, which is slow for so many look-ups.
    static readonly EqualityComparer<Point> Spread =
        EqualityComparer<Point>.Create((a, b) => a == b, cell => cell.Y * 11 + cell.X);

    [Fact]
    public void TheShippedLevelsKeepEveryInvariantThrough100000RandomShots()
    {
        var root = MasterFile.Load(MasterFile.PathOf(DataSet.Master));
        var levels = root.packages.Concat(root.eventPacks).SelectMany(pack => pack.levels).ToList();
        // Seeds cycle through the levels, so each comes round again with another seed until the
        // shots add up.
        for (int seed = 0, shots = 0; shots < 100_000; seed++)
        {
            var level = levels[seed % levels.Count];
            shots += Play(seed, () => new Round(level.bubbles, level.clearCondition, level.boardCondition, seed));
        }
    }

    [Fact]
    public void SoDoBoardsOnWhichAllKindsMeet()
    {
        for (var seed = 0; seed < 400; seed++)
        {
            Play(seed, () => RandomBoards.Start(seed, rows: 4 + seed % 20));
        }
    }

    [Fact]
    public void ABoardGrownToTheEndOfTheGridLosesTheShotInsteadOfFailing()
    {
        // All 100 rows are filled, so straight rainbow shots soon find no cell to land in.
        var round = Replay.Start(string.Join(" / ", Enumerable.Repeat("g M M M M M M M M M", 100)));
        round.AddMoves(5000);
        while (round.MovesLeft > 0 && round.ShootBooster(0, BubbleType.Rainbow).Landing.Cell is not null)
        {
        }

        // Moves left over prove that the loop ended on a shot without a landing cell, not for want
        // of moves.
        Assert.True(round.MovesLeft > 0);
    }

    /// <summary>Plays a round beside a twin, and keeps a board, score and moves of its own from the turns' lists alone.</summary>
    static int Play(int seed, Func<Round> start)
    {
        var round = start();
        var twin = start();
        var random = new Random(seed);
        var mirror = round.Board.Pieces().ToDictionary(Spread);
        var score = 0;
        var moves = round.MovesLeft;
        while (round.CanShoot)
        {
            // Angles range from -1.5 to 1.5. Choices 0 to 3 of 40 pick a booster, so about one
            // shot in ten is one.
            var angle = random.NextSingle() * 3 - 1.5f;
            var choice = random.Next(40);
            var events = Shoot(round, angle, choice).Events;
            Assert.True(events.SequenceEqual(Shoot(twin, angle, choice).Events), $"seed {seed}: the twin played another game");

            // Each shot costs one move, boosters included; further changes must come from
            // MovesChanged events.
            moves--;
            foreach (var happened in events)
            {
                score += happened.Score;
                moves += happened.What == Happening.MovesChanged ? happened.Amount : 0;
                Apply(happened, mirror);
            }

            Assert.Equal((score, moves), (round.Score, round.MovesLeft));
            Assert.Equal(round.Board.Count(round.Mission.Targets()), round.MissionLeft);
            // Equal counts, together with a match for each mirrored cell, rule out extra bubbles
            // on either side.
            Assert.Equal(mirror.Count, round.Board.Count(_ => true));
            Assert.True(mirror.All(entry => Coordinate.IsValid(entry.Key) && round.Board[entry.Key] == entry.Value),
                $"seed {seed}");
            Assert.True(AllHang(mirror), $"seed {seed}: a bubble hangs in the air");
        }

        return round.ShotCount;
    }

    /// <summary>
    /// A waiting reward is shot before ordinary ammunition; otherwise even and odd choices select
    /// between the two kinds.
    /// </summary>
    static Turn Shoot(Round round, float angle, int choice) =>
        choice < Boosters.Length ? round.ShootBooster(angle, Boosters[choice])
        : new Move(angle, round.Reward is not null ? Ammo.Reward : (Ammo)(choice % 2)).PlayOn(round);

    static void Apply(TurnEvent happened, Dictionary<Point, Piece> mirror)
    {
        // These events take a bubble away, so its cell must have been occupied.
        if (happened.IsGain || happened.What is Happening.Pricked or Happening.Swept)
        {
            Assert.True(mirror.Remove(happened.Cell));
        }
        else if (happened.What is not (Happening.MovesChanged or Happening.Rewarded or Happening.MoveBonus))
        {
            // Stuck and Thrown put a bubble into an empty cell; the remaining kinds change one
            // that is already there.
            Assert.True(mirror.ContainsKey(happened.Cell) == happened.What is not (Happening.Stuck or Happening.Thrown));
            mirror[happened.Cell] = happened.Piece;
        }
    }

    static bool AllHang(Dictionary<Point, Piece> board)
    {
        var seen = new bool[Coordinate.width, Coordinate.height];
        // Row 0 and clouds hold themselves up; the search spreads from them to touching bubbles.
        var open = new Stack<Point>(board.Where(e => e.Key.Y == 0 || e.Value.Type == BubbleType.Cloud).Select(e => e.Key));
        var held = 0;
        while (open.TryPop(out var cell))
        {
            // Neighbours are pushed unchecked, so validity must be tested before the array is
            // indexed. A cell pushed twice counts once.
            if (Coordinate.IsValid(cell) && !seen[cell.X, cell.Y] && board.ContainsKey(cell))
            {
                seen[cell.X, cell.Y] = true;
                held++;
                Array.ForEach(Coordinate.GetNeighborPoints(cell), open.Push);
            }
        }

        return held == board.Count;
    }
}
