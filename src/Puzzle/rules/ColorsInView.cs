namespace Puzzle;

/// <summary>The colours that can be matched in the rows in view, or else those of the level.</summary>
internal static class ColorsInView
{
    /// <summary>A transparent ghost counts: it is solid again after one shot. What lies under ice does not.</summary>
    public static ColorSet Of(Board board, ColorSet palette)
    {
        var colors = ColorSet.None;
        var first = Slots.Of(0, Math.Max(0, board.LowestRow - Rules.RowsInView + 1));
        for (var slot = first; slot < board.End; slot++)
        {
            colors |= board[slot].Type == BubbleType.Ice ? ColorSet.None : board[slot].Colors;
        }

        return colors == ColorSet.None ? palette : colors;
    }
}
