namespace Puzzle;

/// <summary>Says what a turn is worth to someone who wants to win, roughly in bubbles removed.</summary>
internal sealed class ShotJudge
{
    const float Win = 1000;
    const float Target = 6;
    const float NearTarget = 3;
    const float Weakened = 0.6f;
    const float OneMove = 4;
    const float KeptStreak = 1;
    const float Pair = 0.9f;
    const float Buried = 0.15f;

    /// <summary>What a free special is expected to do if it is saved for a better moment.</summary>
    const float SavedReward = 7;

    /// <summary>What a lost move weighs less once no Minus can be spared: going on missing would cost more.</summary>
    public const float Resigned = OneMove - 0.25f;

    readonly List<Vector2> targets = [];

    /// <summary>Notes where the mission's pieces are, before the shots of one move are judged.</summary>
    public void Survey(Round round)
    {
        targets.Clear();
        if (round.Mission == Mission.AllBurst)
        {
            return;
        }

        var isTarget = round.Mission.Targets();
        for (int slot = Slots.First, end = round.Board.End; slot < end; slot++)
        {
            if (isTarget(round.Board[slot].Type))
            {
                // The wolf is held from above; digging below him gains little.
                targets.Add(Slots.Center(slot) + (round.Mission == Mission.KillWolf ? Vector2.UnitY : Vector2.Zero));
            }
        }
    }

    public float Value(Turn turn)
    {
        var round = turn.Round;
        if (round.MissionLeft == 0)
        {
            return Win + round.MovesLeft;
        }

        var value = turn.IsGood ? KeptStreak : 0;
        foreach (ref readonly var happened in turn.EventSpan)
        {
            value += happened.What switch
            {
                Happening.Stuck => -Weight(happened.Cell),
                Happening.Pricked => Weight(happened.Cell) - Buried,
                Happening.Peeled or Happening.Thawed or Happening.Chipped => Weakened * Weight(happened.Cell),
                Happening.MovesChanged => OneMove * happened.Amount,
                _ when !happened.IsGain => 0,
                _ => Weight(happened.Cell) + (happened.Piece.Type is BubbleType.Baby or BubbleType.Carrot ? Target : 0),
            };
        }

        if (turn.Shot.Type != BubbleType.Normal)
        {
            return value - Math.Min(SavedReward, round.MovesLeft);
        }

        return turn.Landing.Cell is { } cell && !round.Board[cell].IsEmpty ? value + Prospect(turn, cell) : value;
    }

    public static int MovesLost(Turn turn)
    {
        var lost = 0;
        foreach (ref readonly var happened in turn.EventSpan)
        {
            lost += happened.What == Happening.MovesChanged ? Math.Max(0, -happened.Amount) : 0;
        }

        return lost;
    }

    /// <summary>A bubble that stays is worth something beside its own colour, and is in the way of any other.</summary>
    float Prospect(Turn turn, Point cell)
    {
        var slot = Slots.Of(cell);
        var pairs = false;
        var opens = false;
        var buried = 0;
        foreach (var step in Slots.Around)
        {
            var piece = turn.Board[slot + step];
            pairs |= (piece.Colors & turn.Shot.Colors) != 0 && piece.Type != BubbleType.Ice;
            opens |= piece.Type is BubbleType.Ice or BubbleType.Cloud;
            buried += piece.Colors != ColorSet.None && (piece.Colors & turn.Shot.Colors) == 0 ? 1 : 0;
        }

        return (pairs ? (1 + Pair) * Weight(cell) : 0) + (opens ? Weakened * Weight(cell) : 0) - Buried * buried;
    }

    /// <summary>Cells count for more the nearer they are to a piece of the mission.</summary>
    float Weight(Point cell)
    {
        if (targets.Count == 0)
        {
            return 1;
        }

        var center = Board.Center(cell);
        var least = float.MaxValue;
        foreach (var target in targets)
        {
            least = Math.Min(least, Vector2.DistanceSquared(target, center));
        }

        return 0.4f + NearTarget / (1 + MathF.Sqrt(least));
    }
}
