namespace Tests;

public class ShotPathTests
{
    const double Step = 0.001;
    const double Wall = 5;
    const double Reach = 0.85;

    [Fact]
    public void TheGuideAgreesWithAPlainSimulationFor100000Shots()
    {
        var bounced = 0;
        Parallel.For(0, 1000, new ParallelOptions { MaxDegreeOfParallelism = 4 }, seed =>
        {
            var round = RandomBoards.Start(seed, rows: 1 + seed % 24);
            var cells = round.Board.Pieces().Select(entry => entry.Cell).ToArray();
            var random = new Random(seed);
            for (var shot = 0; shot < 100; shot++)
            {
                var angle = (random.NextSingle() * 2 - 1) * Rules.MaxAngle;
                var traced = round.Trace(angle);
                var (x, y) = Creep(round.Shooter, angle, cells);
                Assert.True(Vector2.Distance(new((float)x, (float)y), traced.Contact) <= 2 * Step, $"seed {seed}, angle {angle}");
                Assert.Contains(traced.Cell!.Value, Landings(round.Board, cells, x, y));
                Interlocked.Add(ref bounced, Math.Sign(traced.Bounces));
            }
        });

        Assert.InRange(bounced, 30_000, 80_000);
    }

    /// <summary>Goes step by step until a bubble or the ceiling is hit. A step that meets a wall ends there.</summary>
    static (double X, double Y) Creep(Vector2 start, float angle, Point[] cells)
    {
        var dx = Math.Sin(angle) * Step;
        var dy = Math.Cos(angle) * Step;
        var (x, y) = ((double)start.X, (double)start.Y);
        for (var safeSteps = 0; y < 0;)
        {
            var meetsWall = Math.Abs(x + dx) > Wall;
            var share = meetsWall ? (Math.CopySign(Wall, dx) - x) / dx : 1;
            x += dx * share;
            y += dy * share;
            dx = meetsWall ? -dx : dx;

            // No step is left out; only the looking around is, while nothing can be in reach.
            if (--safeSteps > 0)
            {
                continue;
            }

            var gap = 99.0;
            foreach (var cell in cells)
            {
                gap = Math.Min(gap, Distance(cell, x, y) - Reach);
            }

            if (gap <= 0)
            {
                break;
            }

            safeSteps = (int)(gap / Step);
        }

        return (x, y);
    }

    /// <summary>The nearest free cell beside what was hit; several only where a step is too coarse to tell them apart.</summary>
    static IEnumerable<Point> Landings(Board board, Point[] cells, double x, double y)
    {
        var choices = cells.Where(cell => Distance(cell, x, y) <= Reach).Select(Coordinate.GetNeighborPoints).ToList();
        if (y >= 0)
        {
            choices.Add([.. Enumerable.Range(0, 11).Select(column => new Point(column, 0))]);
        }

        return choices
            .Select(around => around.Where(cell => Coordinate.IsValid(cell) && board[cell].IsEmpty).ToList())
            .SelectMany(free => free.Where(cell => Distance(cell, x, y) <= free.Min(other => Distance(other, x, y)) + 2 * Step));
    }

    // In double precision: for a shot that only grazes a bubble, the rounding of a float moves the contact by several steps.
    static double Distance(Point cell, double x, double y)
    {
        var across = cell.X + cell.Y % 2 / 2.0 - Wall - x;
        var down = cell.Y * (double)Coordinate.RowPitch + y;
        return Math.Sqrt(across * across + down * down);
    }
}
