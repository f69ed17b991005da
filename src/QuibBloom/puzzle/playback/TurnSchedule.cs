/*
 * Works out the start times that TurnPlayback waits for. Of walks the list once, and a time may
 * rest on what earlier entries left behind: when and with which type a cell was last seen, and the
 * latest pop and fall so far. A cause must therefore stand before its effects in the list. Matches
 * and drops follow at even gaps, while chain reactions add the Travel time from their source.
 */
namespace QuibBloom;

/// <summary>Says when each entry of a turn's list is shown, in seconds after the hit: always after what caused it.</summary>
internal static class TurnSchedule
{
    public const float RocketSpeed = 17;

    const float FirstPop = 0.06f;
    const float PopGap = 0.052f;

    /// <summary>A great match pops faster, so that it takes no longer than this.</summary>
    const float LongestMatch = 0.6f;

    const float Fuse = 0.1f;
    const float LightningSpeed = 34;
    const float BlastSpeed = 13;
    const float Reaction = 0.04f;
    const float BeforeDrop = 0.07f;
    const float LongestDrop = 0.25f;
    const float BeforeBoardMove = 0.14f;
    const float BeforeSweep = 0.45f;
    const float ThrowGap = 0.14f;

    public static List<(float At, TurnEvent Happened)> Of(Turn turn)
    {
        var schedule = new List<(float At, TurnEvent Happened)>(turn.Events.Count);
        var last = new Dictionary<Point, (float At, BubbleType Type)>();
        // Up to 11 pops keep the full gap; 20 of them shrink it to 0.6 / 20 = 0.03 seconds.
        var popGap = Math.Min(PopGap, LongestMatch / Math.Max(1, Count(Happening.Matched) + Count(Happening.Peeled)));
        var dropGap = Math.Min(0.012f, LongestDrop / Math.Max(1, Count(Happening.Fell) + Count(Happening.Swept)));
        var pops = 0;
        var drops = 0;
        var throws = 0;
        var popsEnd = 0f;
        var dropsEnd = 0f;
        foreach (var happened in turn.Events)
        {
            var cause = last.GetValueOrDefault(happened.Source);
            // Fell and Swept share one drop count. The first throw already waits a gap of its own:
            // 0.14 + 0.14 = 0.28 seconds after dropsEnd.
            var at = happened.What switch
            {
                Happening.Stuck => 0,
                Happening.Matched or Happening.Peeled => FirstPop + popGap * pops++,
                Happening.Fell => popsEnd + BeforeDrop + dropGap * drops++,
                Happening.Swept => dropsEnd + BeforeSweep + dropGap * drops++,
                Happening.MovesChanged => cause.At,
                Happening.Rewarded or Happening.MoveBonus => dropsEnd,
                Happening.Turned => dropsEnd + BeforeBoardMove,
                Happening.Thrown => dropsEnd + BeforeBoardMove + ThrowGap * ++throws,
                _ => cause.At + Travel(happened, cause.Type) + (happened.What == Happening.Exploded ? Fuse : Reaction),
            };
            // Holds an entry back until the previous one for the same cell has been shown.
            at = Math.Max(at, last.GetValueOrDefault(happened.Cell).At);
            last[happened.Cell] = (at, happened.Piece.Type);
            schedule.Add((at, happened));
            // Both comparisons depend on the order of Happening's members. Pops move dropsEnd too,
            // so it still marks the last pop when nothing falls.
            popsEnd = happened.What < Happening.Fell ? Math.Max(popsEnd, at) : popsEnd;
            dropsEnd = happened.What <= Happening.Fell ? Math.Max(dropsEnd, at) : dropsEnd;
        }

        // The sort is stable: entries with equal times keep the order of the list.
        return [.. schedule.OrderBy(entry => entry.At)];

        int Count(Happening what) => turn.Events.Count(happened => happened.What == what);
    }

    /// <summary>
    /// A distance of 3.4 from a firecracker takes 3.4 / 17 = 0.2 seconds; dividing by infinity
    /// makes it 0 for other causes.
    /// </summary>
    static float Travel(TurnEvent happened, BubbleType cause) =>
        Vector2.Distance(Board.Center(happened.Cell), Board.Center(happened.Source)) / cause switch
        {
            BubbleType.Lightning => LightningSpeed,
            BubbleType.Firecracker => RocketSpeed,
            BubbleType.Fire => BlastSpeed,
            _ => float.PositiveInfinity,
        };
}
