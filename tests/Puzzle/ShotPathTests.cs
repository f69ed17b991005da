namespace Tests;

public class ShotPathTests
{
    const double Step = 0.001;

    [Fact]
    public void The_guide_agrees_with_a_plain_simulation_for_100_000_shots()
    {
        var (grazes, bounced) = (0, 0);
        Parallel.For(0, 1000, new ParallelOptions { MaxDegreeOfParallelism = 4 }, seed =>
        {
            var round = RandomBoards.Start(seed, rows: 1 + seed % 24);
            var centers = round.Board.Pieces().Select(entry => (entry.Cell, At: Coordinate.PuzzleToWorld(entry.Cell))).ToArray();
            var random = new Random(seed);
            for (var shot = 0; shot < 100; shot++)
            {
                var angle = (random.NextSingle() * 2 - 1) * Rules.MaxAngle;
                var traced = round.Trace(angle);
                var (contact, cells) = Simulate(round, centers, angle);
                if (Vector2.Distance(contact, traced.Contact) > 2 * Step && IsGraze(centers, traced.Contact, angle))
                {
                    Interlocked.Increment(ref grazes);
                    continue;
                }

                Assert.True(Vector2.Distance(contact, traced.Contact) <= 2 * Step, $"seed {seed}, angle {angle}");
                Assert.Contains(traced.Cell!.Value, cells);
                Interlocked.Add(ref bounced, Math.Sign(traced.Bounces));
            }
        });

        Assert.InRange(grazes, 0, 5);
        Assert.InRange(bounced, 30_000, 80_000);
    }

    /// <summary>Creeps along until something is hit. Gives every free cell that is nearest within the error of a step.</summary>
    static (Vector2 Contact, List<Point> Cells) Simulate(Round round, (Point Cell, Vector2 At)[] centers, float angle)
    {
        var (dx, dy) = (Math.Sin(angle) * Step, Math.Cos(angle) * Step);
        var (x, y) = ((double)round.Shooter.X, (double)round.Shooter.Y);
        var safeSteps = 0;
        while (true)
        {
            (x, y) = (x + dx, y + dy);
            if (Math.Abs(x) > 5)
            {
                (x, dx) = (Math.CopySign(10, x) - x, -dx);
            }

            // No step is left out; only the looking around is, while nothing can be in reach.
            if (--safeSteps > 0 && y < 0)
            {
                continue;
            }

            var here = new Vector2((float)x, (float)y);
            var gap = 99f;
            foreach (var center in centers)
            {
                gap = Math.Min(gap, Vector2.DistanceSquared(center.At, here));
            }

            gap = MathF.Sqrt(gap);
            if (gap <= 0.85 || y >= 0)
            {
                var hit = centers.Where(center => Vector2.Distance(center.At, here) <= 0.85).Select(center => center.Cell)
                    .ToList();
                var choices = hit.Select(Coordinate.GetNeighborPoints).ToList();
                if (y >= 0)
                {
                    choices.Add([.. Enumerable.Range(0, 11).Select(column => new Point(column, 0))]);
                }

                return (here, [.. choices.SelectMany(cells => Nearest(round, cells, here))]);
            }

            safeSteps = (int)((gap - 0.85) / Step);
        }
    }

    static IEnumerable<Point> Nearest(Round round, Point[] cells, Vector2 here)
    {
        var free = cells.Where(cell => Coordinate.IsValid(cell) && round.Board[cell].IsEmpty).ToList();
        float Distance(Point cell) => Vector2.Distance(Coordinate.PuzzleToWorld(cell), here);
        return free.Where(cell => Distance(cell) <= free.Min(Distance) + 2 * Step);
    }

    /// <summary>The path dips into a bubble's reach for less than a step, which the simulation may step over.</summary>
    static bool IsGraze((Point Cell, Vector2 At)[] centers, Vector2 contact, float angle)
    {
        var offset = centers.MinBy(center => Vector2.Distance(center.At, contact)).At - contact;
        var (sin, cos) = MathF.SinCos(angle);
        return Math.Min(Math.Abs(offset.X * sin + offset.Y * cos), Math.Abs(offset.Y * cos - offset.X * sin)) < 2 * Step
            || Math.Abs(contact.X) > 5 - Step;
    }
}
