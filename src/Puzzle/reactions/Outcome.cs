/*
 * Settles a shot once Round.Resolve is through: Play calls CountStreak after each shot, then
 * Finish only if MissionLeft is 0. The shot's own pops are thus paid at the old streak, the final
 * sweep at the new one.
 */
namespace Puzzle;

/// <summary>The reckoning after the drop: the streak, its gauge, and the end of a cleared level.</summary>
internal static class Outcome
{
    static readonly BubbleType[] Rewards = [BubbleType.Lightning, BubbleType.Fire, BubbleType.Rainbow];

    public static void CountStreak(Turn turn)
    {
        var round = turn.Round;
        round.Streak = turn.IsGood ? Math.Min(round.Streak + 1, Rules.StreakSteps) : 0;
        if (!round.HasGauge || round.Reward is not null)
        {
            return;
        }

        // A miss empties the gauge. It climbs by one and rests while a reward waits, so it cannot
        // step past StreakSteps.
        round.Gauge = turn.IsGood ? round.Gauge + 1 : 0;
        if (round.Gauge == Rules.StreakSteps)
        {
            var reward = Rewards[round.Dice.Next(Rewards.Length)];
            round.Reward = reward;
            turn.Record(new TurnEvent(Happening.Rewarded, Point.Empty, new Piece(reward), Point.Empty));
        }
    }

    public static void Finish(Turn turn)
    {
        var round = turn.Round;
        round.IsCleared = true;
        // Swept is neither a gain nor a pop, so a Plus or Minus swept here leaves MovesLeft, and
        // with it the bonus, unchanged.
        for (var slot = round.Board.End - 1; slot >= Slots.First; slot--)
        {
            if (!round.Board[slot].IsEmpty)
            {
                turn.Remove(Happening.Swept, slot, slot);
            }
        }

        round.Board.Trim();
        var bonus = round.MovesLeft * BubbleScore.MoveBonus;
        turn.Record(new TurnEvent(Happening.MoveBonus, Point.Empty, default, Point.Empty, bonus, round.MovesLeft));
    }
}
