namespace Levels;

/// <summary>The turns that leave an attentive player no good choice among the shots that the guide shows.</summary>
/// <param name="Dead">Neither ready bubble is of use: it pops, drops or collects nothing.</param>
/// <param name="Running">Those of them that follow upon another.</param>
/// <param name="Costly">Every useful shot also pops a Minus, so that no care spares it.</param>
/// <param name="CostlyOpenings">The first turns among those.</param>
readonly record struct PoorTurns(int Turns, int Dead, int Running, int Costly, int CostlyOpenings)
{
    /// <summary>Whoever throws a good shot away has himself to blame for the next turn.</summary>
    static readonly Skill Attentive = AutoPlayer.Human with { Lapses = 0 };

    public double DeadShare => Dead / Math.Max(1.0, Turns);

    public double CostlyShare => Costly / Math.Max(1.0, Turns);

    public static PoorTurns Count(Level level, Place place, Range seeds)
    {
        var count = default(PoorTurns);
        for (var seed = seeds.Start.Value; seed < seeds.End.Value; seed++)
        {
            var round = new Round(level.bubbles, level.clearCondition, level.boardCondition, seed, place.HasGauge);
            var player = new AutoPlayer(round, Attentive, seed);
            var wasDead = false;
            while (round.CanShoot)
            {
                // A free special from the gauge does not count: it is the player's to save.
                var useful = player.Scorer.ScoreShots(foreseeableOnly: true).FindAll(shot =>
                    shot is { IsGood: true, Move.Ammo: not Ammo.Reward } && round.IsForeseeable(shot.Move.Angle, shot.Landing));
                var isDead = useful.Count == 0;
                var isCostly = !isDead && useful.TrueForAll(shot => shot.MovesLost > 0);
                count = new(
                    count.Turns + 1,
                    count.Dead + (isDead ? 1 : 0),
                    count.Running + (isDead && wasDead ? 1 : 0),
                    count.Costly + (isCostly ? 1 : 0),
                    count.CostlyOpenings + (isCostly && round.ShotCount == 0 ? 1 : 0));
                wasDead = isDead;
                player.PlayTurn();
            }
        }

        return count;
    }
}
