using QorvModule.Frothel;

namespace Levels;

/// <summary>A first turn on which every useful shot that the guide shows pops a Minus too, so that no care spares it.</summary>
static class CostlyOpening
{
    const int Games = 40;

    public static bool IsIn(Level level, Place place) => level.bubbles.Any(bubble => (BubbleType)bubble.t == BubbleType.Minus)
        && Enumerable.Range(0, Games).Any(seed => IsIn(
            new Round(level.bubbles, level.clearCondition, level.boardCondition, seed, place.HasGauge)));

    static bool IsIn(Round round)
    {
        var losses = new Frothel(round).ScoreShots(foreseeableOnly: true).FindAll(shot => shot.IsGood)
            .ConvertAll(shot => LossOf(shot.Move, round.Copy()));
        return losses.Count > 0 && losses.TrueForAll(loss => loss > 1);
    }

    static int LossOf(Move move, Round round)
    {
        var before = round.MovesLeft;
        move.PlayOn(round);
        return before - round.MovesLeft;
    }
}
