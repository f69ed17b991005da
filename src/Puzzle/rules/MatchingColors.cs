namespace Puzzle;

/// <summary>The colours that pop something at once, by a shot that the guide shows.</summary>
internal static class MatchingColors
{
    /// <summary>Two angles so far apart that end alike make a shot easy enough to aim, in radians.</summary>
    const float AimStep = 0.02f;

    /// <summary>Those of straight shots, or else those of shots off a wall: these are harder to see.</summary>
    public static ColorSet Find(Round round, SlotSet group) => Find(round, group, out _);

    /// <param name="all">Those of either.</param>
    public static ColorSet Find(Round round, SlotSet group, out ColorSet all)
    {
        var straight = ColorSet.None;
        var banked = ColorSet.None;
        for (var side = -1; side <= 1; side += 2)
        {
            Point? last = null;
            for (var angle = 0f; angle < Rules.MaxAngle; angle += AimStep)
            {
                var landing = round.Trace(side * angle);
                if (landing.Cell is { } cell && cell == last && round.IsForeseeable(side * angle, landing))
                {
                    ref var found = ref landing.Bounces == 0 ? ref straight : ref banked;
                    found |= At(round.Board, Slots.Of(cell), round.Palette & ~found, group);
                }

                last = landing.Cell;
            }
        }

        all = straight | banked;
        return straight != ColorSet.None ? straight : banked;
    }

    static ColorSet At(Board board, int slot, ColorSet wanted, SlotSet group)
    {
        var touched = ColorSet.None;
        foreach (var step in Slots.Around)
        {
            touched |= board[slot + step].Matches;
        }

        var matching = ColorSet.None;
        for (var left = touched & wanted; left != ColorSet.None; left &= left - 1)
        {
            var color = left.First().ToSet();
            Impact.FindGroup(board, slot, color, group);
            matching |= group.Count >= Rules.MatchSize ? color : ColorSet.None;
        }

        return matching;
    }
}
