using static Puzzle.BubbleType;

namespace Levels;

/// <summary>The cells that a kind takes, grown from one cell; none where the figure does not suit that place.</summary>
delegate IEnumerable<Point> Figure(Point seed);

/// <summary>The shapes in which kinds are set into a board, so that they are never scattered.</summary>
sealed class Figures(Canvas canvas)
{
    public Figure[] For(BubbleType kind) => kind switch
    {
        Metal => [Rim, Rim, Cup, Dash],
        Spike or SpikeEnable => [Teeth, Teeth, Cup, Hearts],
        Wood => [Rim, Dash, Cup, Collar, Patch],
        Ice => [Rim, Collar, Patch, Patch],
        GhostEnable or Duo or Normal => [Patch, Patch, Collar, Rim],
        Morph => [Dash, Rim, Hearts, Cup],
        Minus => [Hearts, Teeth],
        Paint => [Edges],
        Lightning or Firecracker or Fire => [Tip, Heart],
        Rainbow => [Edges, Tip],
        _ => [Heart],
    };

    /// <summary>The middle of an area, where a piece looks set like a jewel.</summary>
    public IEnumerable<Point> Heart(Point seed) => canvas.IsFree(seed) && Kin(seed) >= 2
        && canvas.Area(seed).Max(Kin) == Kin(seed) && canvas.Around(seed).All(canvas.IsFree) ? [seed] : [];

    IEnumerable<Point> Hearts(Point seed) => Apart(Canvas.Row(seed.Y).SelectMany(Heart));

    IEnumerable<Point> Tip(Point seed) => IsUnderside(seed) ? [seed] : [];

    IEnumerable<Point> Teeth(Point seed) => Apart(Canvas.Row(seed.Y).Where(cell => canvas.IsFree(cell) && IsUnderside(cell)));

    /// <summary>Cells with several neighbours of other colours, and enough of their own to be matched.</summary>
    IEnumerable<Point> Edges(Point seed) => Apart(Canvas.Row(seed.Y)
        .Where(cell => canvas.IsFree(cell) && Kin(cell) >= 1 && canvas.Around(cell).Count(canvas.IsFree) - Kin(cell) >= 3));

    IEnumerable<Point> Dash(Point seed) => [new(seed.X - 1, seed.Y), seed, new(seed.X + 1, seed.Y)];

    IEnumerable<Point> Rim(Point seed) => Coordinate.GetNeighbor2Points(seed, 2).Prepend(seed)
        .Where(cell => canvas.IsFree(cell) && IsUnderside(cell)).ToList() is { Count: >= 2 and <= 5 } rim && rim[0] == seed
            ? rim
            : [];

    IEnumerable<Point> Cup(Point seed) => Collar(seed).Where(cell => cell.Y > seed.Y);

    IEnumerable<Point> Collar(Point seed) => canvas.Pieces[seed].Type is Baby or Carrot ? canvas.Around(seed) : [];

    IEnumerable<Point> Patch(Point seed) => canvas.Area(seed) is { Count: >= 3 and <= 9 } area ? area : [];

    int Kin(Point cell) => canvas.Around(cell).Count(next => canvas.Pieces[next] == canvas.Pieces[cell]);

    bool IsUnderside(Point cell) => Coordinate.GetNeighborPoints(cell)
        .Any(next => next.Y > cell.Y && Coordinate.IsValid(next) && !canvas.Pieces.ContainsKey(next));

    /// <summary>Of cells in one row, those on the left that do not touch each other or their mirror image.</summary>
    static List<Point> Apart(IEnumerable<Point> row)
    {
        List<Point> apart = [];
        foreach (var cell in row.Where(cell => Canvas.SideOf(cell) is 0 or < -1).Reverse())
        {
            apart.AddRange(apart.Count == 0 || apart[^1].X - cell.X > 1 ? [cell] : []);
        }

        return apart;
    }
}
