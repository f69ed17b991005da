namespace Puzzle;

/// <summary>A row with one bit for each cell, from the left, so that a fill takes a row at a step instead of a cell.</summary>
internal readonly record struct RowBits(int Filled, int Clouds)
{
    /// <summary>All but the clouds.</summary>
    public int Others => Filled & ~Clouds;

    /// <summary>The cells of row <paramref name="y"/> that touch these cells of the row above or below it.</summary>
    public static int Touching(int cells, int y) => cells | ((y & 1) == 0 ? cells << 1 : cells >> 1);

    public RowBits With(int x, Piece piece) =>
        new(Set(Filled, x, !piece.IsEmpty), Set(Clouds, x, piece.Type == BubbleType.Cloud));

    /// <summary>The unbroken runs of pieces that hold any of these cells.</summary>
    public int RunsAt(int cells)
    {
        var runs = 0;
        for (var grown = cells & Filled; grown != runs; grown = (runs | runs << 1 | runs >> 1) & Filled)
        {
            runs = grown;
        }

        return runs;
    }

    static int Set(int cells, int x, bool isOn) => isOn ? cells | 1 << x : cells & ~(1 << x);
}
