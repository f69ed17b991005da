using System.Text;

namespace VARovovi;

// Grids are indexed [x, y] with y up; 0 is an empty cell.
public static partial class ZNTool
{
    public static byte Grid(byte[,] grid, Point p) => Grid(grid, p.X, p.Y);

    /// <summary>Everything outside the grid reads as empty.</summary>
    public static byte Grid(byte[,] grid, int x, int y) =>
        x >= 0 && y >= 0 && x < grid.GetLength(0) && y < grid.GetLength(1) ? grid[x, y] : (byte)0;

    public static byte[,] CreateBitMapFromBlocks(Point[] blks, byte posVal, byte negVal, int xmax, int ymax)
    {
        var grid = new byte[xmax, ymax];
        foreach (var cell in Cells(xmax, ymax))
        {
            grid[cell.X, cell.Y] = negVal;
        }

        foreach (var block in blks)
        {
            grid[block.X, block.Y] = posVal;
        }

        return grid;
    }

    /// <summary>The values of the neighbours, corners included, that a scan from the top left has passed already.</summary>
    public static HashSet<byte> Get5Neighbors(byte[,] grid, Point cur) => Around(grid, cur, [(-1, 0), (-1, 1), (0, 1), (1, 1)]);

    /// <summary>Like <see cref="Get5Neighbors"/>, without the corners.</summary>
    public static HashSet<byte> Get3Neighbors(byte[,] grid, Point cur) => Around(grid, cur, [(-1, 0), (0, 1)]);

    /// <summary>Gives all cells that hang together one label, and answers the largest. Not every smaller label is used.</summary>
    public static int ConnectedComponentLabeling(byte[,] data, byte[,] labels, int xmax, int ymax, bool use8Way)
    {
        // For each label a smaller one of the same region, or itself.
        List<byte> joined = [0];
        var filled = Cells(xmax, ymax).Where(cell => Grid(data, cell) != 0).OrderByDescending(cell => cell.Y).ToList();
        foreach (var cell in filled)
        {
            var met = (use8Way ? Get5Neighbors(labels, cell) : Get3Neighbors(labels, cell)).Select(Root).ToList();
            if (met.Count == 0)
            {
                joined.Add(checked((byte)joined.Count));
                met.Add(joined[^1]);
            }

            var smallest = labels[cell.X, cell.Y] = met.Min();
            met.ForEach(label => joined[label] = smallest);
        }

        filled.ForEach(cell => labels[cell.X, cell.Y] = Root(labels[cell.X, cell.Y]));
        return filled.Select(cell => (int)Grid(labels, cell)).DefaultIfEmpty().Max();

        byte Root(byte label) => joined[label] == label ? label : Root(joined[label]);
    }

    /// <summary>
    /// Which cells of the 2 x 2 window above and right of (x, y) hold the value, as bits counter-clockwise from there.
    /// </summary>
    public static int MarchingSquareVal(byte[,] data, int x, int y, byte v) =>
        (Grid(data, x, y) == v ? 1 : 0) | (Grid(data, x + 1, y) == v ? 2 : 0)
        | (Grid(data, x + 1, y + 1) == v ? 4 : 0) | (Grid(data, x, y + 1) == v ? 8 : 0);

    /// <summary>The leftmost such cell of the lowest row that has one; (-1, -1) when there is none.</summary>
    public static Point FindFirstOccurance(byte[,] grid, byte val) =>
        Cells(grid.GetLength(0), grid.GetLength(1)).FirstOrDefault(cell => Grid(grid, cell) == val, new Point(-1, -1));

    /// <summary>The closed outline of a label. A point stands for the top right corner of its cell.</summary>
    public static Point[]? CreateEdgePointsForLabel(byte[,] labels, byte labelIndex)
    {
        var first = FindFirstOccurance(labels, labelIndex);
        if (first.X < 0)
        {
            return null;
        }

        List<Point> points = [new(first.X - 1, first.Y - 1)];
        (int X, int Y) move = (0, 0);
        do
        {
            var at = points[^1];
            var code = MarchingSquareVal(labels, at.X, at.Y, labelIndex);
            if (code is 0 or 15)
            {
                EngineLog.Error(points.Count == 1
                    ? $"CreateBoundMeshFromBlocks initialVal({code}) is out of range {at}"
                    : $"CreateBoundMeshFromBlocks MarchingSquareVal for {at} is {code}");
                return null;
            }

            move = code switch
            {
                1 or 3 or 7 => (-1, 0),
                2 or 6 or 14 => (0, -1),
                4 or 12 or 13 => (1, 0),
                5 => (move.Y == 1 ? 1 : -1, 0),
                10 => (0, move.X == -1 ? 1 : -1),
                _ => (0, 1),
            };
            points.Add(new(at.X + move.X, at.Y + move.Y));
        }
        while (points[^1] != points[0]);

        return [.. points];
    }

    public static void Print(byte[,] board)
    {
        var text = new StringBuilder();
        for (var y = board.GetLength(1) - 1; y >= 0; y--)
        {
            text.AppendJoin("", Enumerable.Range(0, board.GetLength(0)).Select(x => board[x, y])).Append('\n');
        }

        EngineLog.Info(text.ToString());
    }

    static IEnumerable<Point> Cells(int width, int height) =>
        Enumerable.Range(0, width * height).Select(i => new Point(i % width, i / width));

    static HashSet<byte> Around(byte[,] grid, Point cell, (int X, int Y)[] steps) =>
        [.. steps.Select(step => Grid(grid, cell.X + step.X, cell.Y + step.Y)).Where(value => value != 0)];
}
