/*
 * Judges a level's data before play and returns what is wrong as sentences, or an empty list.
 * Problems works in stages: a bubble array that is empty or holds a null ends the check, then a
 * fault from BoardLayout.FindFault is returned alone, and only a board that passes both gets the
 * other four checks. Those add their messages independently, so a fault in the goal does not keep
 * the colours or the layout from being examined.
 */
using QuibBloom.Data;

namespace QuibBloom;

/// <summary>What must hold for a level before the rules may play it.</summary>
public static class LevelCheck
{
    /// <summary>Everything that is wrong with the level, in words; nothing for a sound one.</summary>
    public static List<string> Problems(Level level)
    {
        if (level.bubbles.Length == 0 || level.bubbles.Contains(null))
        {
            return ["\"bubbles\" is missing, is empty or holds a null"];
        }

        // The checks in the second branch only meet boards in which FindFault found nothing. Put a
        // new check there if it relies on that.
        return BoardLayout.FindFault(level.bubbles) is { } fault
            ? [fault]
            : [.. Goal(level), .. Conditions(level), .. Colors(level), .. Layout(level)];
    }

    static IEnumerable<string> Layout(Level level)
    {
        // Only the first loose bubble is named, however many are found.
        if (BoardLayout.FindLoose(level.bubbles) is [var loose, ..])
        {
            yield return $"nothing holds the bubble at {loose}";
        }

        // The result depends on the mission as well as on the bubbles, so changing either can make
        // this message come or go.
        if (DeadEnds.Find(level.bubbles, level.clearCondition.GetMission()) is [var stuck, ..])
        {
            yield return $"it cannot be won: the piece at {stuck} stays when everything else has gone";
        }
    }

    static IEnumerable<string> Goal(Level level)
    {
        var clear = level.clearCondition;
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
            // The zero test matters when the wanted number is 0 too: a carrot mission with
            // getCarrotCount 0 and no carrots has equal counts but is still refused, and the
            // message asks for 1.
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
        var boosters = (level.boardCondition.item ?? []).Where(item => item != (int)BubbleItems.None).ToList();
        if (boosters.Distinct().Count() < boosters.Count || !boosters.All(item => Enum.IsDefined((BubbleItems)item)))
        {
            yield return "\"item\" repeats a booster or lists an unknown one";
        }

        // A null list or one of another length fails the pattern before the order is compared.
        // Ties are allowed.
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
            yield break;
        }

        if (colors.Distinct().Count() < colors.Length || !colors.All(ColorCode.IsSingle))
        {
            yield return "\"color\" repeats a color or lists an unknown one";
        }

        // Merges the colours of all bubbles into one flag set; the next line turns it back into
        // codes by testing 0 up to ColorCode.Count - 1.
        var used = level.bubbles.Aggregate(ColorSet.None, (set, bubble) => set | Piece.From(bubble).Colors);
        var onBoard = Enumerable.Range(0, ColorCode.Count).Where(color => used.HasFlag(ColorSets.FromCode(color)));
        // The starting colours must be listed too. With 1 and 2 listed, 1 and 3 on the board and 3
        // in startColor, Except leaves a single 3 and so one message.
        foreach (var color in onBoard.Concat(level.boardCondition.startColor ?? []).Except(colors))
        {
            yield return $"it uses the color {(BubbleColor)color}, which \"color\" does not list";
        }
    }
}
