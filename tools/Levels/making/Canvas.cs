namespace Levels;

/// <summary>
/// A board in the making. Sideways, places are counted in half cells from the middle, so that mirroring is a sign.
/// </summary>
sealed class Canvas
{
    public readonly Dictionary<Point, Piece> Pieces = [];

    /// <summary>The cells of pictures and of the mission, which obstacles leave alone.</summary>
    public readonly HashSet<Point> Kept = [];

    /// <summary>For each panel from the top, the places where babies and carrots look at home.</summary>
    public readonly List<List<Point>> Nests = [];

    /// <summary>The middles of the patterned panels.</summary>
    public readonly List<int> MiddleRows = [];

    /// <summary>The rows that part one panel from the next.</summary>
    public readonly List<int> Beams = [];

    /// <summary>The next row to be painted.</summary>
    public int Depth { get; set; }

    public static int SideOf(Point cell) => 2 * cell.X + (cell.Y & 1) - (Coordinate.width - 1);

    public static Point At(int side, int row) => new((side + Coordinate.width - 1) / 2, row);

    public static Point Mirror(Point cell) => At(-SideOf(cell), cell.Y);

    public static IEnumerable<Point> Row(int row) => Enumerable.Range(0, Coordinate.RowWidth(row)).Select(x => new Point(x, row));

    public void Paint(Point cell, BubbleColor color) => Pieces[cell] = new Piece(BubbleType.Normal, color.ToSet());

    public bool IsFree(Point cell) => Pieces.GetValueOrDefault(cell).Type == BubbleType.Normal && !Kept.Contains(cell);

    /// <summary>The plain bubbles of one colour that hang together with this one.</summary>
    public List<Point> Area(Point cell)
    {
        List<Point> area = [cell];
        for (var i = 0; i < area.Count; i++)
        {
            area.AddRange(Coordinate.GetNeighborPoints(area[i])
                .Where(next => Pieces.GetValueOrDefault(next) == Pieces[cell] && !area.Contains(next)));
        }

        return area;
    }

    public Bubble[] ToLayout() =>
        [.. Pieces.OrderBy(entry => (entry.Key.Y, entry.Key.X)).Select(entry => entry.Value.ToBubble(entry.Key))];
}
