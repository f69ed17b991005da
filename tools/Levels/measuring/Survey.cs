namespace Levels;

/// <summary>Games of a level as it is stored, with other seeds than those that it was made and tuned with.</summary>
sealed class Survey
{
    /// <summary>Making and tuning stay far below this seed.</summary>
    public const int FirstSeed = 1_000_000;

    /// <summary>The length of a usual win after the first episode.</summary>
    public const int FewestShots = 12, MostShots = 30;

    const int FewGames = 200;

    /// <summary>For a win rate that the few games put outside its range, or within a standard error of its edge.</summary>
    const int ManyGames = 1600;

    const int PlainGames = 60;
    const int PoorTurnGames = 60;

    /// <summary>The share of a level's turns that may go without a use. In the mean, <see cref="Summary"/> allows less.</summary>
    const double MostDeadTurns = 0.07;

    /// <summary>The share of its turns on which no care may spare a Minus.</summary>
    const double MostCostlyTurns = 0.05;

    const double ForgivenShare = 0.99;

    readonly int seed;

    public Survey(Level level, LevelPlan plan, int seed)
    {
        Level = level;
        Plan = plan;
        this.seed = seed;
        Wanted = plan.Wanted(level);
        Games = Play(AutoPlayer.Human, Wanted);
        Sloppy = Trial.WinRate(Play(AutoPlayer.Sloppy, new(plan.Floor, 1, 1)));
        Straight = Trial.WinRate(Play(AutoPlayer.Straight, new(LevelPlan.StraightFloor, 1, 1)));
        Poor = PoorTurns.Count(level, plan.Place, seed..(seed + PoorTurnGames));
        if (plan.Lead is { } lead)
        {
            var plain = Undressed.Of(level, lead);
            WithoutLead = Trial.WinRate(Trial.Play(plain, plan.Place, AutoPlayer.Human, seed..(seed + PlainGames), Moves));
        }

        Faults = [.. FindFaults()];
    }

    public Level Level { get; }

    public LevelPlan Plan { get; }

    public WinRange Wanted { get; }

    public List<Trial> Games { get; }

    public List<string> Faults { get; }

    public double Rate => Trial.WinRate(Games);

    public double Sloppy { get; }

    /// <summary>The win rate of the player who never shoots off a wall.</summary>
    public double Straight { get; }

    public PoorTurns Poor { get; }

    /// <summary>The win rate with plain bubbles in place of the kind that the level is built around.</summary>
    public double WithoutLead { get; }

    public int Moves => Level.clearCondition.moveCount;

    public int Shots => Trial.Quantile(Games.Where(game => game.IsWon).Select(game => game.Shots), 0.5);

    public double ShareWith(int stars) =>
        Games.Count(game => game.Stars >= stars) / Math.Max(1.0, Games.Count(game => game.IsWon));

    IEnumerable<string> FindFaults()
    {
        if (!Wanted.Contains(Rate))
        {
            yield return Rate < Wanted.Least ? "too hard" : "too easy";
        }

        if (Sloppy < Plan.Floor)
        {
            yield return "under the floor";
        }

        if (Straight < LevelPlan.StraightFloor)
        {
            yield return "a wall without bank shots";
        }

        if (Poor.DeadShare > MostDeadTurns)
        {
            yield return "leaves too many turns without a use";
        }

        if (Plan.IsEarly && Poor.Running > 0)
        {
            yield return "leaves two turns running without a use";
        }

        if (Plan.Lesson == null && Poor.CostlyOpenings > 0)
        {
            yield return "opens on a Minus that cannot be spared";
        }

        if (Poor.CostlyShare > MostCostlyTurns)
        {
            yield return "makes the player pop Minus bubbles";
        }

        if (MinusGroups.Largest(Level) is > MinusGroups.MostAtOnce and var count)
        {
            yield return $"{count} Minus bubbles pop at once";
        }

        if (!Plan.IsFirstEpisode && Shots is < FewestShots or > MostShots)
        {
            yield return Shots < FewestShots ? "too short" : "too long";
        }

        if (Plan.IsFirstEpisode && Calibration.ForgivenWins(Level, Plan, seed..(seed + FewGames), Moves) is var wins
            && wins.Count(game => game.Stars == LevelTool.MaxStars) < ForgivenShare * wins.Count)
        {
            yield return "two misses cost a star";
        }
    }

    List<Trial> Play(Skill skill, WinRange range)
    {
        var games = Trial.Play(Level, Plan.Place, skill, seed..(seed + FewGames), Moves);
        while (games.Count < ManyGames && IsInDoubt(Trial.WinRate(games)))
        {
            games.AddRange(Trial.Play(Level, Plan.Place, skill, (seed + games.Count)..(seed + 2 * games.Count), Moves));
        }

        return games;

        bool IsInDoubt(double rate)
        {
            var error = Math.Sqrt(rate * (1 - rate) / games.Count);
            return !range.Contains(rate - error) || !range.Contains(Math.Min(1, rate + error));
        }
    }
}
