namespace Levels;

/// <summary>
/// A board in the making. Sideways, places are counted in half cells from the middle, so that mirroring is a sign.
/// </summary>
sealed class Canvas
{
    public readonly Dictionary<Point, Piece> Pieces = [];

    /// <summary>The cells that further kinds leave alone.</summary>
    public readonly HashSet<Point> Kept = [];

    public static Canvas Of(Level level)
    {
        var canvas = new Canvas();
        foreach (var bubble in level.bubbles)
        {
            canvas.Pieces[new Point(bubble.x, bubble.y)] = Piece.From(bubble);
        }

        return canvas;
    }

    public int Depth => Pieces.Keys.Max(cell => cell.Y) + 1;

    public static int SideOf(Point cell) => 2 * cell.X + (cell.Y & 1) - (Coordinate.width - 1);

    public static Point At(int side, int row) => new((side + Coordinate.width - 1) / 2, row);

    public static Point Mirror(Point cell) => At(-SideOf(cell), cell.Y);

    public static IEnumerable<Point> Row(int row) => Enumerable.Range(0, Coordinate.RowWidth(row)).Select(x => new Point(x, row));

    public void Paint(Point cell, BubbleColor color) => Pieces[cell] = new Piece(BubbleType.Normal, color.ToSet());

    public bool IsFree(Point cell) => Pieces.GetValueOrDefault(cell).Type == BubbleType.Normal && !Kept.Contains(cell);

    public IEnumerable<Point> Around(Point cell) => Coordinate.GetNeighborPoints(cell).Where(Pieces.ContainsKey);

    /// <summary>The colour that most of a cell's neighbours have; none when they have none.</summary>
    public ColorSet ColorAround(Point cell) => Around(cell).Select(next => Pieces[next].Colors).Where(set => set.Count() == 1)
        .CountBy(set => set).OrderByDescending(entry => entry.Value).ThenBy(entry => entry.Key).FirstOrDefault().Key;

    /// <summary>The bubbles that hang together with this one and are just like it.</summary>
    public List<Point> Area(Point cell) => Flood(cell, next => Pieces[next] == Pieces[cell]);

    public List<Point> Flood(Point cell, Func<Point, bool> belongs)
    {
        List<Point> area = [cell];
        for (var i = 0; i < area.Count; i++)
        {
            area.AddRange(Around(area[i]).Where(next => belongs(next) && !area.Contains(next)));
        }

        return area;
    }

    /// <summary>Takes away what hangs from nothing and the clouds that hold nothing, and says which cells those were.</summary>
    public List<Point> Prune()
    {
        var gone = BoardLayout.FindLoose(ToLayout());
        gone.AddRange(Pieces.Keys.Where(cell => Pieces[cell].Type == BubbleType.Cloud
            && Area(cell).SelectMany(Around).All(next => Pieces[next].Type == BubbleType.Cloud)));
        gone.ForEach(cell => Pieces.Remove(cell));
        return gone;
    }

    public Bubble[] ToLayout() =>
        [.. Pieces.OrderBy(entry => (entry.Key.Y, entry.Key.X)).Select(entry => entry.Value.ToBubble(entry.Key))];
}
