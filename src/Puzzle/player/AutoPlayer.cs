using QorvModule.Frothel;

namespace Puzzle;

/// <summary>Plays one game, one move deep, as well or as carelessly as its skill says. It buys no boosters.</summary>
/// <param name="skill"><see cref="Perfect"/> unless given.</param>
public sealed class AutoPlayer(Round round, Skill? skill = null, int seed = 0)
{
    /// <summary>Always the best shot that the scorer sees.</summary>
    public static readonly Skill Perfect = new(Tremor: 0, Lapses: 0, NeedsGuide: false);

    /// <summary>An attentive person. Moves and stars are measured with this.</summary>
    public static readonly Skill Human = new(Tremor: 0.7f, Lapses: 0.15f, NeedsGuide: true);

    /// <summary>A person in a hurry, to whom no level may be a wall.</summary>
    public static readonly Skill Sloppy = Human with { Tremor = 1.5f, IsRash = true };

    /// <summary>A person who never shoots off a wall while a straight shot is open.</summary>
    public static readonly Skill Straight = Human with { IsStraight = true };

    const float TieBreak = 0.01f;

    readonly Skill skill = skill ?? Perfect;
    Dice dice = new(~seed);

    public Frothel Scorer { get; } = new(round);

    float Tremor => float.DegreesToRadians(skill.Tremor);

    public Move Choose()
    {
        var shots = Scorer.ScoreShots(skill.NeedsGuide, maySwap: !Lapses());
        if (skill.IsStraight && shots.Exists(static shot => shot.Landing.Bounces == 0))
        {
            shots.RemoveAll(static shot => shot.Landing.Bounces > 0);
        }

        var shot = Best(shots, below: float.MaxValue)!.Value;

        // Nobody overlooks the only shot that pops something.
        if (Lapses() && Best(shots, below: shot.Value) is { } second && (second.IsGood || !shot.IsGood))
        {
            shot = second;
        }

        return shot.Move with { Angle = shot.Move.Angle + dice.NextBell() * Tremor };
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

    bool Lapses() => dice.NextFloat() < skill.Lapses;

    ScoredShot? Best(List<ScoredShot> shots, float below)
    {
        ScoredShot? best = null;
        var most = float.MinValue;
        var allowance = skill.IsRash ? 0 : Tremor;
        foreach (var shot in shots)
        {
            var odds = shot.Value > 0 ? shot.Width / (shot.Width + allowance) : 1;
            var appeal = shot.Value * odds + TieBreak * (shot.Width - shot.Landing.Bounces);
            if (shot.Value < below && appeal > most)
            {
                best = shot;
                most = appeal;
            }
        }

        return best;
    }
}
