namespace Puzzle;

/// <summary>The colours worth dealing. Neither set is ever empty.</summary>
/// <param name="InView">Those that can be matched in the rows in view.</param>
/// <param name="Open">Those of them that lie open from below.</param>
internal readonly record struct UsableColors(ColorSet InView, ColorSet Open)
{
    /// <summary>A transparent ghost counts: it is solid again after one shot. What lies under ice does not.</summary>
    public static UsableColors Of(Board board, ColorSet palette)
    {
        var inView = ColorSet.None;
        var open = ColorSet.None;

        // A bit for each cell of the row below that is empty and has a way down.
        var free = ~0;
        for (var row = board.LowestRow; row >= 0 && row > board.LowestRow - Rules.RowsInView; row--)
        {
            var width = Coordinate.RowWidth(row);
            var first = Slots.Of(0, row);
            var reached = RowBits.Touching(free, row) & ((1 << width) - 1);
            free = reached & ~board.Row(row).Filled;
            for (var x = 0; x < width; x++)
            {
                var piece = board[first + x];
                var colors = piece.Type == BubbleType.Ice ? ColorSet.None : piece.Colors;
                inView |= colors;
                open |= (reached >> x & 1) == 0 ? ColorSet.None : colors;
            }
        }

        inView = inView == ColorSet.None ? palette : inView;
        return new(inView, open == ColorSet.None ? inView : open);
    }

    public ColorSet Draw(ref Dice dice) => dice.Pick(dice.Next(100) < Rules.OpenDealPercent ? Open : InView);
}
