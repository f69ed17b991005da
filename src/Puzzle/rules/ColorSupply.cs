namespace Puzzle;

/// <summary>The two bubbles that stand ready, and where further ones come from.</summary>
internal struct ColorSupply
{
    /// <summary>With a bubble that fits nowhere the player has one real choice a turn. It stays no longer than this.</summary>
    const int MostIdleTurns = 3;

    readonly int[] fixedColors;
    int dealt;
    ColorSet recent;
    int currentIdle;
    int nextIdle;

    public ColorSupply(int[]? startColors, Round round, SlotSet group, ref Dice dice)
    {
        fixedColors = [.. (startColors ?? []).Where(ColorCode.IsSingle)];
        var useful = UsefulColors.Find(round, group);
        Current = DealFixed() ?? Draw(useful.Best, ColorSet.None, ref dice);
        Next = DealFixed() ?? Draw(useful.Best | useful.Matching, Current, ref dice);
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
        var wanted = isSpent ? DealFixed() : null;
        if (isSpent)
        {
            (Current, Next) = (Next, wanted ?? ColorSet.None);
            (currentIdle, nextIdle) = (nextIdle, 0);
        }

        var useful = UsefulColors.Find(round, group);
        Current = Renew(Current, Next, ref currentIdle, useful, ref dice);
        Next = Renew(Next, Current, ref nextIdle, useful, ref dice);
        if (wanted != null)
        {
            return;
        }

        // For the last move only one is left.
        if (round.MovesLeft == 1 && (Current & useful.Best) == 0)
        {
            Current = Draw(useful.Best, ColorSet.None, ref dice);
        }
        else if (((Current | Next) & useful.Best) == 0 || (Current == Next && useful.Matching == ColorSet.None))
        {
            Next = Draw(useful.Best, Current, ref dice);
        }
    }

    /// <summary>Another colour for a bubble that is used up, that has left the view or that has waited too long.</summary>
    ColorSet Renew(ColorSet color, ColorSet other, ref int idle, UsefulColors useful, ref Dice dice)
    {
        idle = useful.Excludes(color) ? idle + 1 : 0;
        if ((color & useful.InView) != 0 && idle < MostIdleTurns)
        {
            return color;
        }

        var colors = (other & useful.Best) != 0 ? useful.Spare : useful.Best;
        var drawn = Draw(Without(color, colors), other, ref dice);
        idle = useful.Excludes(drawn) ? 1 : 0;
        return drawn;
    }

    /// <summary>No colour comes twice before the others have come once, so none is long in coming.</summary>
    /// <param name="beside">The other ready bubble: two alike would leave no choice.</param>
    ColorSet Draw(ColorSet colors, ColorSet beside, ref Dice dice)
    {
        colors = Without(beside, colors);
        recent = (colors & ~recent) != ColorSet.None ? recent : recent & ~colors;
        var color = dice.Pick(colors & ~recent);
        recent |= color;
        return color;
    }

    /// <summary>All the same if nothing else is left.</summary>
    static ColorSet Without(ColorSet avoided, ColorSet colors) =>
        (colors & ~avoided) != ColorSet.None ? colors & ~avoided : colors;

    ColorSet? DealFixed() => dealt < fixedColors.Length ? ColorSets.FromCode(fixedColors[dealt++]) : null;
}
