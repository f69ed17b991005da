namespace Puzzle;

/// <summary>
/// Numbers the cells row by row with one unused slot after each row. The six neighbours of every cell then lie at
/// the same six offsets, and those beyond a wall or the ceiling are slots that stay empty: no loop checks bounds.
/// </summary>
internal static class Slots
{
    /// <summary>More than a level may use: shots stick below its last row.</summary>
    public const int Rows = Coordinate.height + 28;

    public const int First = Coordinate.width + 1;
    public const int Count = First + (Rows + 2) / 2 * RowPair;

    const int RowPair = 2 * Coordinate.width + 1;

    public static ReadOnlySpan<int> Around => [-1, 1, -12, -11, 11, 12];

    public static int Of(int x, int y) => First + (y * RowPair + 1) / 2 + x;

    public static int Of(Point cell) => Of(cell.X, cell.Y);

    public static int Row(int slot) => (slot - First) * 2 / RowPair;

    public static Point Cell(int slot) => new(slot - Of(0, Row(slot)), Row(slot));

    public static bool Contains(Point cell) => cell.Y is >= 0 and < Rows && cell.X >= 0 && cell.X < Coordinate.RowWidth(cell.Y);

    public static bool IsCell(int slot) => slot >= First && Contains(Cell(slot));

    /// <summary>The cell's centre in cells: x from the middle, y up from row 0.</summary>
    public static Vector2 Center(int slot) => Board.Center(Cell(slot));
}
