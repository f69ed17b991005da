/*
 * Plays a layout to its best possible end, ignoring colours and aim. ClearReachable floods up from
 * below and empties all it can enter, DropLoose removes what then hangs free, and the two
 * alternate on one board and one shared SlotSet. Mission pieces that survive are returned.
 */
namespace Puzzle;

/// <summary>Finds what no number of moves could win.</summary>
public static class DeadEnds
{
    /// <summary>The mission's pieces that are still there once everything that can go is gone.</summary>
    public static List<Point> Find(IReadOnlyCollection<Bubble> layout, Mission mission)
    {
        var dice = new Dice(0);
        var board = BoardLayout.Build(layout, ColorSet.All, ref dice);
        var slots = new SlotSet();
        // A fall can open a way to further cells, so the flood runs again until nothing drops.
        do
        {
            ClearReachable(board, slots);
        }
        while (DropLoose(board, slots));

        var isTarget = mission.Targets();
        return [.. board.Pieces().Where(entry => isTarget(entry.Piece.Type)).Select(entry => entry.Cell)];
    }

    static void ClearReachable(Board board, SlotSet reached)
    {
        // Read before anything is cleared. It lets the flood use one row beneath the lowest
        // bubbles, to get around them, and keeps it from running on downwards.
        var below = Slots.Of(0, board.LowestRow + 2);
        reached.Clear();
        reached.Add(board.End);
        // The set doubles as the queue: cells added in the loop raise Count and get their turn
        // later.
        for (var i = 0; i < reached.Count; i++)
        {
            board[reached[i]] = default;
            foreach (var step in Slots.Around)
            {
                var next = reached[i] + step;
                if (next < below && Slots.IsCell(next) && !board[next].Type.IsIndestructible())
                {
                    reached.Add(next);
                }
            }
        }
    }

    static bool DropLoose(Board board, SlotSet loose)
    {
        Gravity.FindLoose(board, loose);
        for (var i = 0; i < loose.Count; i++)
        {
            board[loose[i]] = default;
        }

        return loose.Count > 0;
    }
}
