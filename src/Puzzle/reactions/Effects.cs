namespace Puzzle;

/// <summary>Lightning, Firecracker and Fire, wave after wave.</summary>
internal static class Effects
{
    /// <summary>The turn's own list is the queue: what goes off is appended to it, and met further down.</summary>
    public static void Spread(Turn turn)
    {
        for (var i = 0; i < turn.Events.Count; i++)
        {
            var happened = turn.EventSpan[i];
            var slot = Slots.Of(happened.Cell);
            switch (happened.What, happened.Piece.Type)
            {
                case (Happening.Matched, _):
                    WakeNeighbors(turn, slot);
                    break;
                case (Happening.Exploded, BubbleType.Lightning):
                    ClearRow(turn, turn.HeartOfLightning(happened.Cell), slot);
                    break;
                case (Happening.Exploded, BubbleType.Firecracker):
                    Climb(turn, slot);
                    break;
                case (Happening.Exploded, BubbleType.Fire):
                    Blast(turn, slot);
                    break;
            }
        }
    }

    /// <summary>An effect reaches a slot. False when there is nothing, or something that effects spare.</summary>
    public static bool Strike(Turn turn, int slot, int source)
    {
        var piece = turn.Board[slot];
        if (piece.IsEmpty || piece.Type.IsIndestructible())
        {
            return false;
        }

        // Ice thawed in this turn has taken its blow, though it is a plain bubble by now.
        if (!turn.Reacted.Contains(slot) && !Reactions.Wear(turn, slot, source))
        {
            var what = piece.Type.IsExplosive() ? Happening.Exploded
                : piece.Type == BubbleType.Carrot ? Happening.Collected
                : Happening.Blasted;
            turn.Remove(what, slot, source);
        }

        return true;
    }

    static void WakeNeighbors(Turn turn, int slot)
    {
        foreach (var step in Slots.Around)
        {
            if (turn.Board[slot + step].Type.IsExplosive())
            {
                Strike(turn, slot + step, slot);
            }
        }
    }

    static void ClearRow(Turn turn, Point heart, int source)
    {
        var middle = Slots.Of(heart);
        Strike(turn, middle, source);
        for (var distance = 1; distance < Coordinate.width; distance++)
        {
            if (heart.X - distance >= 0)
            {
                Strike(turn, middle - distance, source);
            }

            if (heart.X + distance < Coordinate.RowWidth(heart.Y))
            {
                Strike(turn, middle + distance, source);
            }
        }
    }

    static void Climb(Turn turn, int source)
    {
        var start = Slots.Cell(source);
        for (int row = start.Y - 1, pops = 0; row >= 0 && pops < Rules.FirecrackerPops; row--)
        {
            // Every other row has two cells beside the line instead of one on it.
            var isBetween = ((start.Y - row) & 1) == 1;
            var left = Slots.Of(isBetween ? start.X - (row & 1) : start.X, row);
            if (Strike(turn, left, source) || (isBetween && Strike(turn, left + 1, source)))
            {
                pops++;
            }
        }
    }

    static void Blast(Turn turn, int source)
    {
        var reached = turn.Flood;
        reached.Clear();
        reached.Add(source);
        for (int ring = 0, i = 0; ring < Rules.FireRings; ring++)
        {
            for (var end = reached.Count; i < end; i++)
            {
                foreach (var step in Slots.Around)
                {
                    var slot = reached[i] + step;
                    if (Slots.IsCell(slot) && reached.Add(slot))
                    {
                        Strike(turn, slot, source);
                    }
                }
            }
        }
    }
}
