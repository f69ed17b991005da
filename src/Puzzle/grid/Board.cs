namespace Puzzle;

/// <summary>The pieces on the grid.</summary>
public sealed class Board
{
    readonly Piece[] pieces = new Piece[Slots.Count];
    readonly RowBits[] rows = new RowBits[Slots.Rows];

    /// <summary>The lowest row that holds anything; -1 on an empty board.</summary>
    public int LowestRow { get; private set; } = -1;

    /// <summary>The first slot after the lowest row.</summary>
    internal int End => Slots.Of(0, LowestRow + 1);

    /// <summary>Off the grid there is nothing.</summary>
    public Piece this[Point cell] => Slots.Contains(cell) ? pieces[Slots.Of(cell)] : default;

    internal Piece this[int slot]
    {
        get => pieces[slot];
        set
        {
            pieces[slot] = value;
            var cell = Slots.Cell(slot);
            rows[cell.Y] = rows[cell.Y].With(cell.X, value);
            if (cell.Y > LowestRow && !value.IsEmpty)
            {
                LowestRow = cell.Y;
            }
        }
    }

    /// <summary>A cell's centre in cells: x from the middle, y up from row 0.</summary>
    public static Vector2 Center(Point cell) =>
        new(cell.X - (Coordinate.width - 1 - (cell.Y & 1)) / 2f, -cell.Y * Coordinate.RowPitch);

    /// <summary>Every occupied cell, from the top left.</summary>
    public IEnumerable<(Point Cell, Piece Piece)> Pieces()
    {
        for (var slot = Slots.First; slot < End; slot++)
        {
            if (!pieces[slot].IsEmpty)
            {
                yield return (Slots.Cell(slot), pieces[slot]);
            }
        }
    }

    public int Count(Func<BubbleType, bool> counts)
    {
        var count = 0;
        foreach (var piece in pieces.AsSpan(0, End))
        {
            count += !piece.IsEmpty && counts(piece.Type) ? 1 : 0;
        }

        return count;
    }

    public override string ToString() => BoardText.Write(this);

    internal RowBits Row(int y) => rows[y];

    internal void CopyFrom(Board other)
    {
        other.rows.AsSpan(0, Math.Max(LowestRow, other.LowestRow) + 1).CopyTo(rows);
        other.pieces.AsSpan(0, Math.Max(End, other.End)).CopyTo(pieces);
        LowestRow = other.LowestRow;
    }

    /// <summary>Finds the lowest row again after pieces have gone.</summary>
    internal void Trim()
    {
        while (LowestRow >= 0 && rows[LowestRow].Filled == 0)
        {
            LowestRow--;
        }
    }
}
