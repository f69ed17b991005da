/*
 * Stores a sheet as rows of uneven length, each only as long as writing has made it. Read hides
 * this: a cell that was never written reads as an empty text, so the result always has the size
 * asked for. Read and Write both pass through Check before they touch a cell, so a refused write
 * changes nothing.
 */
namespace StandIn;

/// <summary>A grid of texts that grows where it is written to. Rows and columns count from 1.</summary>
public sealed class Sheet
{
    const int MostRows = 100_000;
    const int MostColumns = 200;

    public List<List<string>> Cells = [];

    /// <summary>Each as "row,column,width,height,colour", in the order in which they were set.</summary>
    public List<string> Colors = [];

    /// <summary>
    /// Rows at the end that hold only empty texts do not count. With no text at all, FindLastIndex
    /// gives -1 and the result is 0.
    /// </summary>
    public int LastRow() => Cells.FindLastIndex(cells => cells.Any(cell => cell != "")) + 1;

    public string[][] All() => Read(1, 1, Cells.Select(cells => cells.Count).DefaultIfEmpty().Max(), LastRow());

    public string[][] Read(int row, int col, int width, int height)
    {
        Check(row, col, width, height);
        var columns = Enumerable.Range(col - 1, width);
        return [.. Enumerable.Range(row - 1, height).Select(y => columns.Select(x => At(x, y)).ToArray())];
    }

    public void Write(int row, int col, string[][] grid)
    {
        // The widest row of the grid decides whether it fits, even if the others are shorter.
        Check(row, col, grid.Select(cells => cells.Length).DefaultIfEmpty().Max(), grid.Length);
        foreach (var (y, cells) in grid.Index())
        {
            while (Cells.Count < row + y)
            {
                Cells.Add([]);
            }

            var line = Cells[row + y - 1];
            // Pads the row up to the last cell to be written. Writing one cell at row 3, column 2
            // of an empty sheet adds three rows and pads the third with two texts. Max is needed
            // because Repeat throws on a negative count, which a longer row would give.
            line.AddRange(Enumerable.Repeat("", Math.Max(0, col - 1 + cells.Length - line.Count)));
            foreach (var (x, cell) in cells.Index())
            {
                line[col + x - 1] = cell;
            }
        }
    }

    /// <summary>
    /// Row and column are long so that a huge start plus a size cannot overflow and slip under the
    /// limit.
    /// </summary>
    static void Check(long row, long col, int width, int height)
    {
        if (row < 1 || col < 1 || width < 0 || height < 0 || row + height > MostRows || col + width > MostColumns)
        {
            throw new FormatException("The range lies outside the sheet.");
        }
    }

    string At(int x, int y) => Cells.ElementAtOrDefault(y)?.ElementAtOrDefault(x) ?? "";
}
