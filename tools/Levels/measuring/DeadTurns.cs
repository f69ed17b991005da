using QorvModule.Frothel;

namespace Levels;

/// <summary>How often neither ready bubble is of use: no shot that the guide shows pops, drops or collects anything.</summary>
/// <param name="Dead">Such turns.</param>
/// <param name="Running">Those of them that follow upon another.</param>
readonly record struct DeadTurns(int Turns, int Dead, int Running)
{
    /// <summary>Whoever throws a good shot away has himself to blame for the next turn.</summary>
    static readonly Skill Attentive = AutoPlayer.Human with { Lapses = 0 };

    public double Share => Dead / Math.Max(1.0, Turns);

    public static DeadTurns Count(Level level, Place place, Range seeds)
    {
        var turns = 0;
        var dead = 0;
        var running = 0;
        for (var seed = seeds.Start.Value; seed < seeds.End.Value; seed++)
        {
            var round = new Round(level.bubbles, level.clearCondition, level.boardCondition, seed, place.HasGauge);
            var player = new AutoPlayer(round, Attentive, seed);
            var wasDead = false;
            while (round.CanShoot)
            {
                var isDead = IsDead(round, player.Scorer);
                turns++;
                dead += isDead ? 1 : 0;
                running += isDead && wasDead ? 1 : 0;
                wasDead = isDead;
                player.PlayTurn();
            }
        }

        return new(turns, dead, running);
    }

    /// <summary>A free special from the gauge does not count: it is the player's to save.</summary>
    static bool IsDead(Round round, Frothel scorer) => !scorer.ScoreShots(foreseeableOnly: true).Exists(shot =>
        shot is { IsGood: true, Move.Ammo: not Ammo.Reward } && round.IsForeseeable(shot.Move.Angle, shot.Landing));
}
