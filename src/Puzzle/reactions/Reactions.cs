/*
 * Walks the events recorded so far in a turn and lets the cells around each pop answer. Wear tries
 * every neighbour first and reports whether it was ice, wood or a cloud; only other kinds beside
 * matched Paint go on to Repaint. Both enter the cell in Turn.Reacted, which Turn.Begin empties,
 * so a cell answers once a turn.
 */
namespace Puzzle;

/// <summary>How the neighbours of a pop answer it.</summary>
internal static class Reactions
{
    public static void React(Turn turn)
    {
        // Counted beforehand: a reaction sets off no further reaction.
        for (int i = 0, count = turn.Events.Count; i < count; i++)
        {
            // Fetched anew each time: Put and Remove add events, and the list may then move to a
            // larger array.
            var happened = turn.EventSpan[i];
            if (happened.What is not (Happening.Matched or Happening.Exploded or Happening.Blasted))
            {
                continue;
            }

            var slot = Slots.Of(happened.Cell);
            var splashes = happened is { What: Happening.Matched, Piece.Type: BubbleType.Paint };
            foreach (var step in Slots.Around)
            {
                if (!Wear(turn, slot + step, slot) && splashes)
                {
                    Repaint(turn, slot + step, slot);
                }
            }
        }
    }

    /// <summary>Thaws ice, chips wood or bursts a cloud, once a turn. False for every other kind.</summary>
    public static bool Wear(Turn turn, int slot, int source)
    {
        var piece = turn.Board[slot];
        if (piece.Type is not (BubbleType.Ice or BubbleType.Wood or BubbleType.Cloud))
        {
            return false;
        }

        if (!turn.Reacted.Add(slot))
        {
            return true;
        }

        if (piece.Type == BubbleType.Ice)
        {
            turn.Put(Happening.Thawed, slot, piece.As(BubbleType.Normal), source);
        }
        else if (piece.Layers > 0)
        {
            // Wood with 2 layers goes to 1, then to 0, and a third hit removes it, each in a turn
            // of its own.
            turn.Put(Happening.Chipped, slot, new Piece(BubbleType.Wood, layers: piece.Layers - 1), source);
        }
        else
        {
            turn.Remove(Happening.Broken, slot, source);
        }

        return true;
    }

    static void Repaint(Turn turn, int slot, int source)
    {
        var piece = turn.Board[slot];
        // Reacted is asked last, so that only a bubble that is repainted gets marked. Ice thawed
        // this turn is in it already and keeps its colour.
        if (piece.Type == BubbleType.Normal && piece.Colors.Count() == 1 && turn.Reacted.Add(slot))
        {
            turn.Put(Happening.Repainted, slot, piece.With(turn.Round.Dice.Pick(turn.Round.Palette)), source);
        }
    }
}
