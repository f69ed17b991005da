/*
 * Keeps the score of consecutive good turns and closes a won level. CountStreak updates the streak
 * and the gauge, which may yield a random reward; Finish sweeps the board and turns unused moves
 * into a bonus. Both change the game at once and record events on the turn.
 */
namespace Puzzle;

/// <summary>The reckoning after the drop: the streak, its gauge, and the end of a cleared level.</summary>
internal static class Outcome
{
    private static readonly BubbleType[] Rewards = [BubbleType.Lightning, BubbleType.Fire, BubbleType.Rainbow];

    public static void CountStreak(Turn turn)
    {
        var game = turn.Game;
        game.Streak = turn.IsGood ? Math.Min(game.Streak + 1, Rules.StreakSteps) : 0;
        // While a reward is waiting the gauge stands still: a good turn does not raise it and a
        // bad one does not empty it.
        if (!game.HasGauge || game.Reward is not null)
        {
            return;
        }

        game.Gauge = turn.IsGood ? game.Gauge + 1 : 0;
        if (game.Gauge == Rules.StreakSteps)
        {
            var reward = Rewards[game.Chance.Next(Rewards.Length)];
            game.Reward = reward;
            turn.Record(new TurnEvent(Happening.Rewarded, Point.Empty, new Piece(reward), Point.Empty));
        }
    }

    public static void Finish(Turn turn)
    {
        var game = turn.Game;
        game.IsCleared = true;
        for (var slot = game.Board.End - 1; slot >= Slots.First; slot--)
        {
            if (!game.Board[slot].IsEmpty)
            {
                turn.Remove(Happening.Swept, slot, slot);
            }
        }

        game.Board.Trim();
        // With no moves left the event is still recorded, with a bonus of 0.
        var bonus = game.MovesLeft * BubbleScore.MoveBonus;
        turn.Record(new TurnEvent(Happening.MoveBonus, Point.Empty, default, Point.Empty, bonus, game.MovesLeft));
    }
}
