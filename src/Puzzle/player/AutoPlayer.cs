using QorvModule.Frothel;

namespace Puzzle;

/// <summary>Plays one game with the scorer's help, as well or as carelessly as its skill says. It buys no boosters.</summary>
/// <param name="skill">From 0, a beginner's hand and eye, to 1, always the best shot that the scorer sees.</param>
public sealed class AutoPlayer(Round round, float skill = AutoPlayer.Perfect, int seed = 0)
{
    public const float Perfect = 1;

    /// <summary>An attentive person. Levels are measured with this.</summary>
    public const float Human = 0.6f;

    /// <summary>At no skill: the deviation of the hand, in radians.</summary>
    const float Tremor = 0.025f;

    /// <summary>At no skill: how far off the worth of a shot is guessed, as a share of it.</summary>
    const float Misjudgement = 0.6f;

    /// <summary>The guide shows one bounce; only the skilled see further.</summary>
    const int GuidedBounces = 1;

    const float TieBreak = 0.01f;

    readonly float clumsiness = 1 - Math.Clamp(skill, 0, 1);
    Dice dice = new(~seed);

    public Frothel Scorer { get; } = new(round);

    public Move Choose()
    {
        var best = default(Move);
        var most = float.MinValue;
        foreach (var shot in Scorer.ScoreShots())
        {
            var appeal = Appeal(shot);
            if (appeal > most)
            {
                (best, most) = (shot.Move, appeal);
            }
        }

        return best with { Angle = best.Angle + dice.NextBell() * Tremor * clumsiness };
    }

    public Turn PlayTurn() => Choose().PlayOn(round);

    /// <summary>Plays until the level is cleared (true) or the moves run out.</summary>
    public bool PlayToEnd()
    {
        while (round.CanShoot)
        {
            PlayTurn();
        }

        return round.IsCleared;
    }

    float Appeal(ScoredShot shot)
    {
        var tieBreak = TieBreak * (shot.Width - shot.Landing.Bounces);
        if (shot.Value <= 0 || clumsiness == 0)
        {
            return shot.Value + tieBreak;
        }

        var odds = shot.Width / (shot.Width + Tremor * clumsiness);
        var seen = shot.Landing.Bounces <= GuidedBounces || dice.NextFloat() > 2 * clumsiness ? 1 : 0;
        return shot.Value * odds * seen * Math.Max(0.1f, 1 + dice.NextBell() * Misjudgement * clumsiness) + tieBreak;
    }
}
