namespace Puzzle;

/// <summary>The two bubbles that stand ready, and where further ones come from.</summary>
internal struct ColorSupply
{
    /// <summary>With a bubble that fits nowhere the player has one real choice a turn. It stays no longer than this.</summary>
    const int MostIdleTurns = 3;

    readonly int[] fixedColors;
    int dealt;
    int currentIdle;
    int nextIdle;

    public ColorSupply(int[]? startColors, Round round, SlotSet group, ref Dice dice)
    {
        fixedColors = [.. (startColors ?? []).Where(ColorCode.IsSingle)];
        var matching = MatchingColors.Find(round, group);
        var usable = UsableColors.Of(round.Board, round.Palette);
        Current = DealFixed() ?? dice.Pick(matching != ColorSet.None ? matching : usable.Open);
        Next = DealFixed() ?? dice.Pick(matching != ColorSet.None ? matching : Other(usable));
    }

    public ColorSet Current { get; private set; }

    public ColorSet Next { get; private set; }

    public void Swap()
    {
        (Current, Next) = (Next, Current);
        (currentIdle, nextIdle) = (nextIdle, currentIdle);
    }

    /// <summary>Sees to it after a turn that two bubbles stand ready, of which one at least pops something.</summary>
    public void Refill(Round round, bool isSpent, SlotSet group, ref Dice dice)
    {
        var usable = UsableColors.Of(round.Board, round.Palette);
        var wanted = isSpent ? DealFixed() : null;
        if (isSpent)
        {
            (Current, Next) = (Next, wanted ?? usable.Draw(ref dice));
            (currentIdle, nextIdle) = (nextIdle, 0);
        }

        Current = (Current & usable.InView) != 0 ? Current : usable.Draw(ref dice);
        Next = (Next & usable.InView) != 0 ? Next : usable.Draw(ref dice);

        // For the last move only one is left.
        var isLast = round.MovesLeft == 1;
        var matching = MatchingColors.Find(round, group, out var all);
        if (matching != ColorSet.None && wanted == null && !isLast)
        {
            Current = Refresh(Current, ref currentIdle, all, usable, ref dice);
            Next = Refresh(Next, ref nextIdle, all, usable, ref dice);
        }

        var ready = isLast ? Current : Current | Next;
        if ((matching & ready) != 0 || wanted == Next)
        {
            return;
        }

        if (isLast && matching != ColorSet.None)
        {
            Current = dice.Pick(matching);
        }
        else if (matching != ColorSet.None || Next == Current)
        {
            Next = dice.Pick(matching != ColorSet.None ? matching : Other(usable));
        }
    }

    static ColorSet Refresh(ColorSet color, ref int idle, ColorSet matching, UsableColors usable, ref Dice dice)
    {
        idle = (color & matching) != 0 ? 0 : idle + 1;
        if (idle < MostIdleTurns)
        {
            return color;
        }

        idle = 0;
        var others = usable.InView & ~color;
        return others == ColorSet.None ? color : dice.Pick(others);
    }

    /// <summary>Two alike that fit nowhere would leave no choice.</summary>
    ColorSet Other(UsableColors usable) => usable.InView == Current ? Current : usable.InView & ~Current;

    ColorSet? DealFixed() => dealt < fixedColors.Length ? ColorSets.FromCode(fixedColors[dealt++]) : null;
}
