using static Puzzle.BubbleType;

namespace Levels;

/// <summary>
/// Sets the mission's pieces, obstacles and helpers into a plain board, always as a figure and never scattered.
/// </summary>
sealed class Dresser(Canvas canvas, Random random, BubbleColor[] palette)
{
    const int MostTargets = 12;
    const int Tries = 12;

    readonly List<Point> targets = [];

    /// <summary>The top panel always gets its share, so that the whole board is part of the mission.</summary>
    public void PlaceTargets(BubbleType type)
    {
        foreach (var nest in canvas.Nests.Where(nest => targets.Count + nest.Count <= MostTargets))
        {
            targets.AddRange(nest);
        }

        targets.ForEach(cell => Turn(cell, type));
    }

    /// <summary>False when the board has no room for the kind.</summary>
    public bool Place(BubbleType kind)
    {
        Func<List<Point>>[] figures = kind switch
        {
            Metal => [Dashes, Dashes, Cups, Studs],
            Spike or SpikeEnable => [Dots, Studs],
            Cloud => [Dots, Dashes, Studs],
            Ice => [Patch, Collars, Fence, Dashes],
            GhostEnable => [Patch, Patch, Collars, Fence],
            Wood => [Dashes, Cups, Collars, Fence, Patch],
            Morph or Duo or Normal => [Studs, Dashes, Cups],
            Minus or Paint => [Studs, Dots],
            _ => [Gems],
        };
        var cells = Enumerable.Range(0, Tries).Select(_ => random.Pick(figures)()).FirstOrDefault(cells => cells.Count > 0, []);
        var layers = random.Next(3);
        cells.ForEach(cell => Turn(cell, kind, layers));
        return cells.Count > 0;
    }

    /// <summary>Normal stands for a bubble of two set colours.</summary>
    public void Turn(Point cell, BubbleType kind, int layers = 1)
    {
        var color = canvas.Pieces[cell].Colors;
        var isOffBeat = (Math.Abs(Canvas.SideOf(cell)) / 4 & 1) == 1;
        canvas.Pieces[cell] = kind switch
        {
            Normal => new Piece(Normal, color | palette.First(other => other.ToSet() != color).ToSet()),
            Wood => new Piece(Wood, layers: layers),
            GhostEnable when isOffBeat => new Piece(GhostDisable, color),
            SpikeEnable when isOffBeat => new Piece(SpikeDisable),
            Baby or GhostEnable or Plus or Minus or Paint => new Piece(kind, color),
            _ => new Piece(kind),
        };
        canvas.Kept.Add(cell);
    }

    List<Point> Studs() => canvas.MiddleRows.Count == 0
        ? []
        : Whole(Outlines.Place(random.Pick(Outlines.Figures), random.Pick(canvas.MiddleRows)));

    List<Point> Gems() => Studs() is { Count: <= 3 } few ? few : [];

    List<Point> Dots() => OnBeam(random.Pick<Func<int, bool>>([side => side is 0 or 7 or 8, side => side is 4 or 5]));

    List<Point> Dashes() => OnBeam(random.Pick<Func<int, bool>>(
        [side => side <= 3, side => side >= 7, side => side is >= 3 and <= 6, side => side is <= 1 or >= 8]));

    List<Point> Fence() => OnBeam(random.Pick<Func<int, bool>>([_ => true, side => side <= 7, side => side >= 3]));

    List<Point> OnBeam(Func<int, bool> holds) => canvas.Beams.Count == 0
        ? []
        : Whole(Canvas.Row(random.Pick(canvas.Beams)).Where(cell => holds(Math.Abs(Canvas.SideOf(cell)))));

    List<Point> Collars() => Around(_ => true);

    List<Point> Cups() => Around(below => below);

    List<Point> Around(Func<bool, bool> holds)
    {
        if (targets.Count == 0)
        {
            return [];
        }

        var target = random.Pick(targets);
        return Whole(Mirrored(Coordinate.GetNeighborPoints(target).Where(cell => holds(cell.Y > target.Y))));
    }

    List<Point> Patch()
    {
        var cell = random.Pick(canvas.Pieces.Keys.ToList());
        return canvas.Area(cell) is { Count: >= 3 and <= 9 } area && area.All(part => part.Y > 0) ? Whole(Mirrored(area)) : [];
    }

    static IEnumerable<Point> Mirrored(IEnumerable<Point> cells) =>
        cells.SelectMany(cell => new[] { cell, Canvas.Mirror(cell) }).Distinct();

    /// <summary>Half a figure looks like an accident.</summary>
    List<Point> Whole(IEnumerable<Point> figure) => figure.ToList() is var cells && cells.All(canvas.IsFree) ? cells : [];
}
