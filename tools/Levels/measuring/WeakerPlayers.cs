namespace Levels;

/// <summary>The games of those to whom no level may be a wall. They stop as soon as the outcome is clear.</summary>
/// <param name="margin">Kept above the least that they must win, so that other seeds find them above it too.</param>
/// <param name="supply">The moves that they are given; with ample ones it shows how many they need.</param>
sealed class WeakerPlayers(Level level, LevelPlan plan, double margin, int supply = Calibration.AmpleMoves)
{
    const int Batch = 50;

    /// <summary>So many standard errors away from the least, a win rate leaves no doubt.</summary>
    const double Certain = 3;

    readonly List<Trial> sloppy = [];
    readonly List<Trial> straight = [];

    public int MostGames { get; set; }

    public bool CanDoWith(int moves) => Win(AutoPlayer.Sloppy, sloppy, plan.Floor + margin, moves)
        && Win(AutoPlayer.Straight, straight, LevelPlan.StraightFloor + margin, moves);

    bool Win(Skill skill, List<Trial> games, double least, int moves)
    {
        while (true)
        {
            var beyond = games.Count == 0 ? 0 : Calibration.Rate(games, moves) - least;
            var error = Math.Sqrt(least * (1 - least) / Math.Max(1, games.Count));
            if (games.Count >= MostGames || Math.Abs(beyond) > Certain * error)
            {
                return beyond >= 0;
            }

            var end = Math.Min(MostGames, games.Count + Batch);
            games.AddRange(Trial.Play(level, plan.Place, skill, games.Count..end, supply));
        }
    }
}
