namespace Puzzle;

/// <summary>The two bubbles that stand ready, and where further ones come from.</summary>
internal struct ColorSupply
{
    readonly int[] fixedColors;
    int dealt;

    public ColorSupply(int[]? startColors, ColorSet wanted, ref Dice dice)
    {
        fixedColors = [.. (startColors ?? []).Where(ColorCode.IsSingle)];
        Current = Deal(wanted, ref dice);
        Next = Deal(wanted, ref dice);
    }

    public ColorSet Current { get; private set; }

    public ColorSet Next { get; private set; }

    /// <summary>The colours worth shooting. A transparent ghost counts: it is solid again after one shot.</summary>
    public static ColorSet Wanted(Board board, ColorSet palette)
    {
        var colors = ColorSet.None;
        for (int slot = Slots.First, end = board.End; slot < end; slot++)
        {
            colors |= board[slot].Type == BubbleType.Ice ? ColorSet.None : board[slot].Colors;
        }

        return colors == ColorSet.None ? palette : colors;
    }

    public void Swap() => (Current, Next) = (Next, Current);

    public void Advance(ColorSet wanted, ref Dice dice) => (Current, Next) = (Next, Deal(wanted, ref dice));

    public void ReplaceUnwanted(ColorSet wanted, ref Dice dice)
    {
        Current = (Current & wanted) != 0 ? Current : dice.Pick(wanted);
        Next = (Next & wanted) != 0 ? Next : dice.Pick(wanted);
    }

    ColorSet Deal(ColorSet wanted, ref Dice dice) =>
        dealt < fixedColors.Length ? ColorSets.FromCode(fixedColors[dealt++]) : dice.Pick(wanted);
}
