/*
 * Walks the board once, giving each piece that alternates its other state and noting the wolf, and
 * only then lets him throw, so his targets are chosen after the turning. Changes go through
 * turn.Put with the slot that caused them. Morph colours, thrown colours and landing cells all
 * draw on round.Dice, so adding or reordering a draw shifts those after it.
 */
namespace Puzzle;

/// <summary>The board's own move after each shot: morphs, ghosts and switch spikes turn, and the wolf attacks.</summary>
internal static class BoardMove
{
    /// <summary>How many cells further from the wolf than the nearest free one a thrown bubble may land.</summary>
    const float ThrowScatter = 1.5f;

    public static void Make(Turn turn)
    {
        var round = turn.Round;
        // Zero stands for no wolf, since cells begin at Slots.First; of several wolves the last
        // one found attacks.
        var wolf = 0;
        for (int slot = Slots.First, end = round.Board.End; slot < end; slot++)
        {
            var piece = round.Board[slot];
            if (piece.IsEmpty || piece.Type == BubbleType.Normal)
            {
                continue;
            }

            var turned = Turned(piece, round);
            if (turned != piece)
            {
                turn.Put(Happening.Turned, slot, turned, slot);
            }

            wolf = piece.Type == BubbleType.Wolf ? slot : wolf;
        }

        // The test for a positive wolfTurn also keeps the remainder from dividing by zero. With
        // wolfTurn 3 he attacks when ShotCount is 3, 6, 9.
        if (wolf != 0 && round.Clear.wolfTurn > 0 && round.ShotCount % round.Clear.wolfTurn == 0)
        {
            Attack(turn, wolf);
        }
    }

    /// <summary>
    /// A Morph draws from the palette without its own colours, so it really changes; with a single
    /// palette colour there might be nothing left to draw.
    /// </summary>
    static Piece Turned(Piece piece, Round round) => piece.Type switch
    {
        BubbleType.GhostEnable => piece.As(BubbleType.GhostDisable),
        BubbleType.GhostDisable => piece.As(BubbleType.GhostEnable),
        BubbleType.SpikeEnable => piece.As(BubbleType.SpikeDisable),
        BubbleType.SpikeDisable => piece.As(BubbleType.SpikeEnable),
        BubbleType.Morph when round.Palette.Count() > 1 => piece.With(round.Dice.Pick(round.Palette & ~piece.Colors)),
        _ => piece,
    };

    static void Attack(Turn turn, int wolf)
    {
        var round = turn.Round;
        var colors = ColorsInView.Of(round.Board, round.Palette);
        // The target is sought anew for each bubble, and the volley ends early once no cell
        // qualifies.
        for (var i = 0; i < round.Clear.wolfBubbleCount && FindTarget(round, wolf) is { } slot; i++)
        {
            turn.Put(Happening.Thrown, slot, new Piece(BubbleType.Normal, round.Dice.Pick(colors)), wolf);
        }
    }

    static int? FindTarget(Round round, int wolf)
    {
        int? best = null;
        var least = float.MaxValue;
        // The bound is exclusive, so the row just below the lowest one is searched too.
        for (int slot = Slots.First, end = Slots.Of(0, round.Board.LowestRow + 2); slot < end; slot++)
        {
            if (round.Board[slot].IsEmpty && Slots.IsCell(slot) && TouchesOnlyBubbles(round.Board, slot))
            {
                // Cells at distances 1 and 2 with rolls of 0.9 and 0.1 score 2.35 and 2.15, so the
                // further one wins.
                var distance = Vector2.Distance(Slots.Center(slot), Slots.Center(wolf)) + round.Dice.NextFloat() * ThrowScatter;
                if (distance < least)
                {
                    (best, least) = (slot, distance);
                }
            }
        }

        return best;
    }

    /// <summary>
    /// Any piece counts as a touch except WolfNeighbor, which rules the cell out; a cell with no
    /// neighbours fails as well.
    /// </summary>
    static bool TouchesOnlyBubbles(Board board, int slot)
    {
        var touches = false;
        foreach (var step in Slots.Around)
        {
            if (board[slot + step].Type == BubbleType.WolfNeighbor)
            {
                return false;
            }

            touches |= !board[slot + step].IsEmpty;
        }

        return touches;
    }
}
