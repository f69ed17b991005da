namespace Levels;

/// <summary>The games of those to whom no level may be a wall, played with ample moves.</summary>
/// <param name="margin">Kept above the least that they must win, so that other seeds find them above it too.</param>
sealed class WeakerPlayers(Level level, LevelPlan plan, double margin)
{
    readonly List<Trial> sloppy = [];
    readonly List<Trial> straight = [];

    public WeakerPlayers PlayUpTo(int games)
    {
        sloppy.AddRange(Calibration.Play(level, plan, AutoPlayer.Sloppy, sloppy.Count..games));
        straight.AddRange(Calibration.Play(level, plan, AutoPlayer.Straight, straight.Count..games));
        return this;
    }

    public bool CanDoWith(int moves) => Calibration.Rate(sloppy, moves) >= plan.Floor + margin
        && Calibration.Rate(straight, moves) >= LevelPlan.StraightFloor + margin;
}
