namespace Levels;

/// <summary>Plays a draft in rounds of more and more games, so that a poor one costs few.</summary>
static class Audition
{
    public const string TooShort = "is too short", TooLong = "is too long";

    const string Costly = "makes the player pop Minus bubbles";

    /// <summary>The measuring player's games so far, and how far from the aim their win rate may then lie.</summary>
    static readonly (int Games, double Slack)[] Rounds = [(8, 1), (60, 0.1), (240, 0.05)];

    /// <summary>A board that needs more has so many Minus bubbles that none can be spared.</summary>
    const int MostMoves = 42;

    const int WeakerShare = 2;

    /// <summary>Wider than in tuning: of many drafts, the one that passes has often been lucky.</summary>
    const double FloorMargin = 0.07;

    /// <summary>Well under what a level is allowed, for the same reason.</summary>
    const double MostDeadTurns = 0.04, MostCostlyTurns = 0.03;

    const int PoorTurnGames = 60;

    /// <summary>A usual win of more is long for this game, though a few may stay.</summary>
    const int MostShots = 22;

    /// <summary>A board that yields fewer falling pieces a shot comes off in crumbs, and those in greater shares are no fun.</summary>
    const double LeastFallen = 2, MostMisses = 0.08;

    /// <summary>With more moves than this for each that a usual win spends, it is luck that decides.</summary>
    const double MostSpread = 1.7;

    /// <summary>Says why a draft will not do.</summary>
    public static string? FindFault(Level level, LevelPlan plan)
    {
        if (MinusGroups.Largest(level) > MinusGroups.MostAtOnce)
        {
            return Costly;
        }

        var wanted = plan.Wanted(level);
        var weaker = new WeakerPlayers(level, plan, FloorMargin);
        List<Trial> games = [];
        foreach (var (count, slack) in Rounds)
        {
            games.AddRange(Calibration.Play(level, plan, AutoPlayer.Human, games.Count..count));
            var moves = Trial.Quantile(games.Select(game => game.Needed), wanted.Aim);
            var wins = games.FindAll(game => game.Needed <= moves);
            var shots = Trial.Quantile(wins.Select(game => game.Shots), 0.5);
            var fault = shots > MostShots || moves > MostMoves ? TooLong
                : shots <= Survey.FewestShots || moves < Calibration.FewestMoves ? TooShort
                : moves > MostSpread * Math.Max(shots, Trial.Quantile(wins.Select(game => game.Needed), 0.5))
                    ? "is a matter of luck"
                : null;
            if (fault != null)
            {
                return fault;
            }

            weaker.MostGames = count / WeakerShare;
            var off = Calibration.Rate(games, Calibration.MovesFor(wanted, games, weaker)) - wanted.Aim;
            if (off > slack || off < (plan.IsGentle ? -slack / 3 : -slack))
            {
                return "misses the win rate or the floor";
            }

            if (count > PoorTurnGames)
            {
                continue;
            }

            if (games.Sum(game => game.Fallen) < LeastFallen * games.Sum(game => game.Shots))
            {
                return "comes off in crumbs";
            }

            if (games.Sum(game => game.Misses) > MostMisses * games.Sum(game => game.Shots))
            {
                return "wastes too many shots";
            }

            var poor = PoorTurns.Count(level, plan.Place, ..count);
            if (poor.DeadShare > MostDeadTurns || (plan.IsEarly && poor.Running > 0))
            {
                return "leaves too many turns without a use";
            }

            if (poor.CostlyShare > MostCostlyTurns || (plan.Lesson == null && poor.CostlyOpenings > 0))
            {
                return Costly;
            }
        }

        return null;
    }
}
