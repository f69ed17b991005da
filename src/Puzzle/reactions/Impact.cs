/*
 * Places the shot, then tries a match and, only if that fails, a prick by a spike; last it strikes
 * the neighbours that react to a touch. Groups are collected in turn.Flood by FindGroup and
 * consumed by PopGroup, so nothing may refill that set between the two. The Matched and Exploded
 * events left here are what Effects.Spread later works through.
 */
namespace Puzzle;

/// <summary>The start of a turn: the shot sticks, matches or is pricked, and wakes what it touches.</summary>
internal static class Impact
{
    public static void Resolve(Turn turn, int slot)
    {
        turn.Put(Happening.Stuck, slot, turn.Shot, slot);
        // This turns false only by a prick; a shot that matched or exploded still wakes explosives
        // beside it.
        var survived = true;
        if (turn.Shot.Type.IsExplosive())
        {
            turn.Remove(Happening.Exploded, slot, slot);
        }
        else if (!(turn.Shot.Type == BubbleType.Rainbow ? MatchEveryColor(turn, slot) : Match(turn, slot)))
        {
            survived = !Prick(turn, slot);
        }

        // Types are read after the match, so a neighbour that has just popped is not struck again.
        foreach (var step in Slots.Around)
        {
            var type = turn.Board[slot + step].Type;
            if (type is BubbleType.Carrot or BubbleType.Wood or BubbleType.Cloud || (survived && type.IsExplosive()))
            {
                Effects.Strike(turn, slot + step, slot);
            }
        }
    }

    static bool Match(Turn turn, int slot)
    {
        // The group includes the shot itself, so its count compares directly with MatchSize.
        FindGroup(turn.Board, slot, turn.Shot.Colors, turn.Flood);
        if (turn.Flood.Count < Rules.MatchSize)
        {
            return false;
        }

        PopGroup(turn, slot, turn.Shot.Colors);
        return true;
    }

    /// <summary>
    /// No MatchSize applies here: one touching bubble of a colour is enough to pop its group.
    /// </summary>
    static bool MatchEveryColor(Turn turn, int slot)
    {
        // Noted first: a colour that a peeled neighbour is left with was touched too.
        var touched = ColorSet.None;
        foreach (var step in Slots.Around)
        {
            var piece = turn.Board[slot + step];
            // A Rainbow neighbour matches all colours but has none of its own, and Ice matches
            // none, so neither adds a colour.
            touched |= piece.Matches & piece.Colors;
        }

        // Each pass clears the lowest bit, 0101 to 0100 to 0, which relies on First returning that
        // same bit.
        for (var left = touched; left != ColorSet.None; left &= left - 1)
        {
            var color = left.First().ToSet();
            FindGroup(turn.Board, slot, color, turn.Flood);
            PopGroup(turn, slot, color);
        }

        return touched != ColorSet.None;
    }

    /// <summary>The slot and all of a colour that hangs together with it, nearest first.</summary>
    internal static void FindGroup(Board board, int slot, ColorSet color, SlotSet group)
    {
        group.Clear();
        // The start goes in unchecked: after a Rainbow's first colour its slot is already empty,
        // yet must still lead to the next group.
        group.Add(slot);
        // Count grows while the loop runs, and Add ignores slots already present, so the fill
        // ends. Empty slots match no colour, which stops it at the walls.
        for (var i = 0; i < group.Count; i++)
        {
            foreach (var step in Slots.Around)
            {
                if ((board[group[i] + step].Matches & color) != 0)
                {
                    group.Add(group[i] + step);
                }
            }
        }
    }

    static void PopGroup(Turn turn, int source, ColorSet color)
    {
        for (var i = 0; i < turn.Flood.Count; i++)
        {
            var slot = turn.Flood[i];
            var piece = turn.Board[slot];
            // A piece of several colours loses just this one and stays: a Duo of A and B hit by A
            // becomes a Normal B. The emptiness test below skips a Rainbow's slot on later
            // colours.
            if (piece.Colors.Count() > 1)
            {
                var type = piece.Type == BubbleType.Duo ? BubbleType.Normal : piece.Type;
                turn.Put(Happening.Peeled, slot, new Piece(type, piece.Colors & ~color), source);
            }
            else if (!piece.IsEmpty)
            {
                turn.Remove(Happening.Matched, slot, source);
            }
        }
    }

    /// <summary>
    /// The bubble goes and the spike stays; SpikeDisable does not prick. Returning at the first
    /// spike keeps the bubble from being removed twice.
    /// </summary>
    static bool Prick(Turn turn, int slot)
    {
        foreach (var step in Slots.Around)
        {
            if (turn.Board[slot + step].Type is BubbleType.Spike or BubbleType.SpikeEnable)
            {
                turn.Remove(Happening.Pricked, slot, slot + step);
                return true;
            }
        }

        return false;
    }
}
