/*
 * Takes down whatever hangs from nothing after a good turn. FindHeld floods from the anchors into
 * turn.Flood, overwriting what that set held, and Drop removes the filled slots it did not reach.
 * The board is trimmed after a turn that was not good too.
 */
namespace Puzzle;

/// <summary>Everything without a way to the ceiling or to a cloud falls.</summary>
internal static class Gravity
{
    public static void Drop(Turn turn)
    {
        var board = turn.Board;
        if (turn.IsGood)
        {
            FindHeld(board, turn.Flood);
            for (var slot = board.End - 1; slot >= Slots.First; slot--)
            {
                if (!board[slot].IsEmpty && !turn.Flood.Contains(slot))
                {
                    turn.Remove(Happening.Fell, slot, slot);
                }
            }
        }

        board.Trim();
    }

    public static void FindHeld(Board board, SlotSet held)
    {
        held.Clear();
        for (int slot = Slots.First, end = board.End; slot < end; slot++)
        {
            if (slot < Slots.First + Coordinate.width ? !board[slot].IsEmpty : board[slot].Type == BubbleType.Cloud)
            {
                held.Add(slot);
            }
        }

        // The set is its own queue: Count grows as neighbours join, and the loop ends only because
        // a slot already held is not added again.
        for (var i = 0; i < held.Count; i++)
        {
            var slot = held[i];
            foreach (var step in Slots.Around)
            {
                if (!board[slot + step].IsEmpty)
                {
                    held.Add(slot + step);
                }
            }
        }
    }
}
