namespace Puzzle;

/// <summary>The two bubbles that stand ready, and where further ones come from.</summary>
internal struct ColorSupply
{
    readonly int[] fixedColors;
    int dealt;

    public ColorSupply(int[]? startColors, UsableColors usable, ref Dice dice)
    {
        fixedColors = [.. (startColors ?? []).Where(ColorCode.IsSingle)];
        Current = Deal(usable, ref dice);
        Next = Deal(usable, ref dice);
    }

    public ColorSet Current { get; private set; }

    public ColorSet Next { get; private set; }

    public void Swap() => (Current, Next) = (Next, Current);

    public void Advance(UsableColors usable, ref Dice dice) => (Current, Next) = (Next, Deal(usable, ref dice));

    public void ReplaceUseless(UsableColors usable, ref Dice dice)
    {
        Current = (Current & usable.InView) != 0 ? Current : usable.Draw(ref dice);
        Next = (Next & usable.InView) != 0 ? Next : usable.Draw(ref dice);
    }

    ColorSet Deal(UsableColors usable, ref Dice dice) =>
        dealt < fixedColors.Length ? ColorSets.FromCode(fixedColors[dealt++]) : usable.Draw(ref dice);
}
