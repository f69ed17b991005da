/*
 * Checks a level's data before play and returns the faults as sentences; an empty list means none
 * were found. Problems first turns away a bubble array that is empty or holds a null, then joins
 * the results of four iterators, for the grid, the mission, the boosters and star scores, and the
 * colours. These only read the level and do not stop one another, so one level can collect many
 * messages. Layout and Colors both lean on IsSoundCode: the first reports a bad colour code, the
 * second passes over it.
 */
using QuibBloom.Data;

namespace QuibBloom;

/// <summary>What must hold for a level before the rules may play it.</summary>
public static class LevelCheck
{
    /// <summary>Everything that is wrong with the level, in words; nothing for a sound one.</summary>
    public static List<string> Problems(Level level)
    {
        // The four checks read the fields of each bubble without a null test, so this case has to
        // return alone.
        if (level.bubbles.Length == 0 || level.bubbles.Contains(null))
        {
            return ["\"bubbles\" is missing, is empty or holds a null"];
        }
        return [.. Layout(level.bubbles), .. Goal(level), .. Conditions(level), .. Colors(level)];
    }

    static IEnumerable<string> Layout(Bubble[] bubbles)
    {
        var wolves = bubbles.Where(bubble => bubble.t == (int)BubbleType.Wolf).ToList();
        // The cells around all wolves go into one set. Those off the grid are kept in it, which is
        // how the next test notices a wolf at the edge.
        var wolfBody = wolves.SelectMany(wolf => Coordinate.GetNeighborPoints(new Point(wolf.x, wolf.y))).ToHashSet();
        if (!wolfBody.All(Coordinate.IsValid))
        {
            yield return $"the wolf at {Place(wolves[0])} needs six cells around him and stands at the edge";
        }
        // Holds the valid cells met so far, leaving out WolfNeighbor entries and cells refused for
        // lying in a wolf's ring. The second bubble on a cell is the one reported.
        HashSet<Point> taken = [];
        foreach (var bubble in bubbles)
        {
            var cell = new Point(bubble.x, bubble.y);
            var isWolfBody = bubble.t == (int)BubbleType.WolfNeighbor;
            // An unknown kind skips the colour test, because the codes allowed depend on the kind.
            // The cell tests further down run either way.
            if (!Enum.IsDefined((BubbleType)bubble.t))
            {
                yield return $"the bubble at {Place(bubble)} is of the unknown kind {bubble.t}";
            }
            else if (!IsSoundCode(bubble))
            {
                yield return $"the {(BubbleType)bubble.t} at {Place(bubble)} cannot have the colour code {bubble.c}";
            }
            if (!Coordinate.IsValid(cell))
            {
                yield return $"the bubble at {Place(bubble)} lies off the grid";
            }
            else if (isWolfBody && !wolfBody.Contains(cell))
            {
                yield return $"the piece of a wolf at {Place(bubble)} has no wolf beside it";
            }
            // The editor writes the wolf's body again at every save, so those entries may repeat.
            else if (!isWolfBody && (wolfBody.Contains(cell) || !taken.Add(cell)))
            {
                yield return $"two bubbles share the cell {Place(bubble)}";
            }
        }
    }

    static IEnumerable<string> Goal(Level level)
    {
        var clear = level.clearCondition;
        // A level with no flag set passes; only a second flag is refused.
        if (new[] { clear.isAllBurst, clear.isGetBaby, clear.isKillWolf, clear.isGetCarrot }.Count(flag => flag) > 1)
        {
            yield return "it has more than one mission";
        }
        (BubbleType Piece, bool IsMission, int Wanted)[] pieces =
        [
            (BubbleType.Baby, clear.isGetBaby, clear.getBabyCount),
            (BubbleType.Carrot, clear.isGetCarrot, clear.getCarrotCount),
            (BubbleType.Wolf, clear.isKillWolf, 1),
        ];
        foreach (var (piece, isMission, wanted) in pieces)
        {
            var count = level.bubbles.Count(bubble => bubble.t == (int)piece);
            // A mission needs exactly the wanted number of pieces, and without the mission even
            // one is a fault. With isGetBaby set, getBabyCount 3 and two babies on the board, 2 !=
            // 3 gives a message that asks for 3.
            if (isMission ? count == 0 || count != wanted : count > 0)
            {
                yield return $"it holds {count} of {piece}, and its mission asks for {(isMission ? Math.Max(wanted, 1) : 0)}";
            }
        }
        if (clear.isKillWolf && (clear.wolfTurn <= 0 || clear.wolfBubbleCount <= 0))
        {
            yield return "the wolf needs \"wolfTurn\" and \"wolfBubbleCount\"";
        }
        if (clear.moveCount <= 0)
        {
            yield return "it has no moves";
        }
    }

    static IEnumerable<string> Conditions(Level level)
    {
        // None entries are dropped first, so they may repeat, and a null list counts as empty.
        var boosters = (level.boardCondition.item ?? []).Where(item => item != (int)BubbleItems.None).ToList();
        if (boosters.Distinct().Count() < boosters.Count || !boosters.All(item => Enum.IsDefined((BubbleItems)item)))
        {
            yield return "\"item\" repeats a booster or lists an unknown one";
        }
        // Equal scores pass: 100, 100, 200 matches its sorted copy, while 100, 300, 200 does not.
        if (level.boardCondition.starScore is not { Length: LevelTool.MaxStars } stars || !stars.SequenceEqual(stars.Order()))
        {
            yield return "\"starScore\" must be three scores that do not fall";
        }
    }

    static IEnumerable<string> Colors(Level level)
    {
        if (level.boardCondition.color is not { Length: > 0 } colors)
        {
            yield return "\"color\" is missing or empty";
            // The tests below need a list to compare with, so the iterator ends here.
            yield break;
        }
        if (colors.Distinct().Count() < colors.Length || !colors.All(ColorCode.IsSingle))
        {
            yield return "\"color\" repeats a colour or lists an unknown one";
        }
        // A code below 10 is one colour; a larger one holds two as decimal digits, so 23 gives 2
        // and 3.
        var onBoard = level.bubbles.Where(HasFixedColor)
            .SelectMany(bubble => bubble.c < 10 ? [bubble.c] : new[] { bubble.c / 10, bubble.c % 10 });
        // Except also removes duplicates, so a colour used by twenty bubbles gives one message.
        foreach (var color in onBoard.Concat(level.boardCondition.startColor ?? []).Except(colors))
        {
            yield return $"it uses the colour {(BubbleColor)color}, which \"color\" does not list";
        }
    }

    /// <summary>Ice and morphs have a colour too, but draw it when the level starts.</summary>
    static bool HasFixedColor(Bubble bubble) => (BubbleType)bubble.t is not (BubbleType.Ice or BubbleType.Morph) and var type
        && type.HasColor() && bubble.c != ColorCode.Random && IsSoundCode(bubble);

    /// <summary>
    /// The guard on the pair arm lets Random fall through to the last arm, which accepts it. Normal
    /// and Duo codes from 10 up must otherwise be pairs.
    /// </summary>
    static bool IsSoundCode(Bubble bubble) => (BubbleType)bubble.t switch
    {
        BubbleType.Wood => bubble.c is >= 0 and <= 2,
        BubbleType.Normal or BubbleType.Duo when bubble.c is >= 10 and not ColorCode.Random => ColorCode.IsPair(bubble.c),
        _ => ColorCode.IsSingle(bubble.c) || bubble.c == ColorCode.Random,
    };

    static string Place(Bubble bubble) => $"({bubble.x}, {bubble.y})";
}
