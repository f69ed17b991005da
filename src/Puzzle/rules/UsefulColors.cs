namespace Puzzle;

/// <summary>The colours worth dealing. None but <see cref="Matching"/> is ever empty.</summary>
/// <param name="InView">Those that can be matched in the rows in view, or else those of the level.</param>
/// <param name="Matching">
/// Those that pop something at once, by a shot that the guide shows. Only where none spares every Minus, those that pop one.
/// </param>
/// <param name="Best">
/// The matching ones of straight shots, or else those of shots off a wall, which are harder to see. Where none matches,
/// those that can be laid beside their like.
/// </param>
/// <param name="Spare">
/// For the second bubble, when the first is of use: any in view, but near the end only what matches. A game that is lost for
/// want of a colour is lost by the deal. Where only shots off a wall spare the Minus bubbles, a straight one that does not.
/// </param>
internal readonly record struct UsefulColors(ColorSet InView, ColorSet Matching, ColorSet Best, ColorSet Spare)
{
    /// <summary>Two angles so far apart that end alike make a shot easy to aim, in radians, or just possible.</summary>
    const float EasyStep = 0.02f, FineStep = 0.005f;

    /// <summary>Others would pop something now, but not this one.</summary>
    public bool Excludes(ColorSet color) => Matching != ColorSet.None && (color & Matching) == 0;

    public static UsefulColors Find(Round round, SlotSet group) =>
        Find(round, group, EasyStep) is { Matching: not ColorSet.None } easy ? easy : Find(round, group, FineStep);

    static UsefulColors Find(Round round, SlotSet group, float step)
    {
        // Those of straight shots, then those of shots off a wall.
        Span<ColorSet> popping = [ColorSet.None, ColorSet.None];
        Span<ColorSet> costly = [ColorSet.None, ColorSet.None];
        var touched = ColorSet.None;
        for (var side = -1; side <= 1; side += 2)
        {
            Point? last = null;
            for (var angle = 0f; angle < Rules.MaxAngle; angle += step)
            {
                var landing = round.Trace(side * angle);
                if (landing.Cell is { } cell && cell == last && round.IsForeseeable(side * angle, landing))
                {
                    var slot = Slots.Of(cell);
                    var around = Around(round.Board, slot) & round.Palette;
                    touched |= around;
                    ref var found = ref popping[landing.Bounces];
                    found |= Popping(round.Board, slot, around & ~found, group, ref costly[landing.Bounces]);
                }

                last = landing.Cell;
            }
        }

        var inView = ColorsInView.Of(round.Board, round.Palette);
        var (straight, banked) = (popping[0] | popping[1]) != ColorSet.None ? (popping[0], popping[1]) : (costly[0], costly[1]);
        var best = straight != ColorSet.None ? straight : banked != ColorSet.None ? banked : touched & inView;
        var matching = straight | banked;
        var spare = straight == ColorSet.None && costly[0] != ColorSet.None ? costly[0]
            : matching != ColorSet.None && round.MovesLeft <= Rules.LastMoves ? matching
            : inView;
        return new(inView, matching, best != ColorSet.None ? best : inView, spare);
    }

    static ColorSet Around(Board board, int slot)
    {
        var colors = ColorSet.None;
        foreach (var step in Slots.Around)
        {
            colors |= board[slot + step].Matches;
        }

        return colors;
    }

    /// <param name="costly">Receives the colours that would pop a Minus too.</param>
    static ColorSet Popping(Board board, int slot, ColorSet colors, SlotSet group, ref ColorSet costly)
    {
        var popping = ColorSet.None;
        for (var left = colors; left != ColorSet.None; left &= left - 1)
        {
            var color = left.First().ToSet();
            Impact.FindGroup(board, slot, color, group);
            if (group.Count >= Rules.MatchSize)
            {
                (HasMinus(board, group) ? ref costly : ref popping) |= color;
            }
        }

        return popping;
    }

    static bool HasMinus(Board board, SlotSet group)
    {
        for (var i = 0; i < group.Count; i++)
        {
            if (board[group[i]].Type == BubbleType.Minus)
            {
                return true;
            }
        }

        return false;
    }
}
