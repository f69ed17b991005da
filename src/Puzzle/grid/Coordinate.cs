namespace Puzzle;

/// <summary>The board's geometry: even rows hold 11 cells, odd rows 10 and stand half a cell to the right.</summary>
public static class Coordinate
{
    public const int width = 11;

    /// <summary>Rows that a level may use.</summary>
    public const int height = 100;

    /// <summary>The distance of two rows, in cells.</summary>
    public const float RowPitch = 0.866f;

    /// <summary>Set by whoever lays out the grid. The rules always reckon in cells and never read it.</summary>
    public static float sizeX = 1f;

    public static float sizeY = RowPitch;

    public static int RowWidth(int y) => width - (y & 1);

    public static bool IsValid(int x, int y) => y is >= 0 and < height && x >= 0 && x < RowWidth(y);

    public static bool IsValid(Point cell) => IsValid(cell.X, cell.Y);

    public static Vector2 PuzzleToWorld(int x, int y) => new((x - (width - 1) / 2f + (y & 1) / 2f) * sizeX, -sizeY * y);

    public static Vector2 PuzzleToWorld(Point cell) => PuzzleToWorld(cell.X, cell.Y);

    public static Point WorldToPuzzle(Vector2 position)
    {
        var row = (int)MathF.Round(-position.Y / sizeY);
        var x = position.X - (row & 1) * sizeX / 2;
        return new Point((int)MathF.Round(x / sizeX + width / 2f - 0.5f), row);
    }

    /// <summary>The six cells around one, whether or not they lie on the board.</summary>
    public static Point[] GetNeighborPoints(Point cell)
    {
        var (x, y) = (cell.X, cell.Y);
        var left = x - 1 + (y & 1);
        return [new(x - 1, y), new(x + 1, y), new(left, y - 1), new(left + 1, y - 1), new(left, y + 1), new(left + 1, y + 1)];
    }

    /// <summary>The cells within so many rings, nearest first, without the cell itself.</summary>
    public static List<Point> GetNeighbor2Points(Point cell, int rings)
    {
        List<Point> found = [cell];
        for (int ring = 0, next = 0; ring < rings; ring++)
        {
            for (var end = found.Count; next < end; next++)
            {
                found.AddRange(GetNeighborPoints(found[next]).Except(found).ToList());
            }
        }

        found.RemoveAt(0);
        return found;
    }
}
