namespace Puzzle;

/// <summary>Everything without a way to the ceiling or to a cloud falls.</summary>
internal static class Gravity
{
    public static void Drop(Turn turn)
    {
        if (turn.IsGood)
        {
            FindLoose(turn.Board, turn.Flood);
            for (var i = turn.Flood.Count - 1; i >= 0; i--)
            {
                turn.Remove(Happening.Fell, turn.Flood[i], turn.Flood[i]);
            }
        }

        turn.Board.Trim();
    }

    /// <summary>The slots of the pieces that nothing holds, from the top left.</summary>
    public static void FindLoose(Board board, SlotSet loose)
    {
        Span<int> held = stackalloc int[board.LowestRow + 2];
        FindHeld(board, held);
        loose.Clear();
        for (var y = 0; y <= board.LowestRow; y++)
        {
            for (var cells = board.Row(y).Filled & ~held[y]; cells != 0; cells &= cells - 1)
            {
                loose.Add(Slots.Of(BitOperations.TrailingZeroCount(cells), y));
            }
        }
    }

    static void FindHeld(Board board, Span<int> held)
    {
        for (var y = 0; y <= board.LowestRow;)
        {
            var row = board.Row(y);
            held[y] = y == 0 ? row.Filled : row.RunsAt(Anchors(board, y) | RowBits.Touching(held[y - 1] | held[y + 1], y));

            // A piece may be held from below only, and then holds others in turn.
            var holdsMoreAbove = y > 0 && (RowBits.Touching(held[y], y - 1) & board.Row(y - 1).Filled & ~held[y - 1]) != 0;
            y += holdsMoreAbove ? -1 : 1;
        }
    }

    /// <summary>A cloud that nothing hangs on goes too: left in the view, it would hide the board far above.</summary>
    static int Anchors(Board board, int y)
    {
        var row = board.Row(y);
        if (row.Clouds == 0)
        {
            return 0;
        }

        var beside = row.Others << 1 | row.Others >> 1;
        var below = y < board.LowestRow ? board.Row(y + 1).Others : 0;
        return row.Clouds & (beside | RowBits.Touching(board.Row(y - 1).Others | below, y));
    }
}
