namespace Levels;

/// <summary>Which cells of a board are filled, whatever they hold. Colours and metal hardly hide a shape that was just there.</summary>
sealed class Outline
{
    /// <summary>Levels nearer to each other than this are played in one evening.</summary>
    public const int Memory = 30;

    /// <summary>Of the cells that either board fills, a smaller share filled by one alone goes unnoticed.</summary>
    const double LeastDifference = 0.08;

    readonly HashSet<(int Side, int Up)> cells;
    readonly int rows;

    public Outline(Level level)
    {
        var lowest = level.bubbles.Max(bubble => bubble.y);
        cells = [.. level.bubbles.Select(bubble => (Canvas.SideOf(new Point(bubble.x, bubble.y)), lowest - bubble.y))];
        rows = lowest + 1;
    }

    /// <summary>Its two halves look the same.</summary>
    public bool IsMirrored => cells.Count(cell => !cells.Contains((-cell.Side, cell.Up))) < LeastDifference * cells.Count;

    /// <summary>The boards open alike, or are alike as far up as both reach. A mirror image is no other board.</summary>
    public bool Resembles(Outline other)
    {
        var shared = Math.Min(rows, other.rows);
        return new[] { FirstView.Rows, shared }.Any(count =>
            IsNear(other, Math.Min(count, shared), 1) || IsNear(other, Math.Min(count, shared), -1));
    }

    bool IsNear(Outline other, int count, int hand)
    {
        var own = cells.Where(cell => cell.Up < count).Select(cell => (cell.Side * hand, cell.Up)).ToHashSet();
        var others = other.cells.Where(cell => cell.Up < count).ToList();
        var both = others.Count(own.Contains);
        var either = own.Count + others.Count - both;
        return either - both < LeastDifference * either;
    }
}
