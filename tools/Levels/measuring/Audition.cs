namespace Levels;

/// <summary>Plays a draft in rounds of more and more games, so that a poor one costs few.</summary>
static class Audition
{
    public const string TooShort = "is too short", TooLong = "is too long";

    /// <summary>The measuring player's games so far, and how far from the aim their win rate may then lie.</summary>
    static readonly (int Games, double Slack)[] Rounds = [(8, 1), (60, 0.1), (500, 0.04)];

    /// <summary>A board that needs more has so many Minus bubbles that none can be spared.</summary>
    const int MostMoves = 42;

    const int SloppyShare = 2;

    /// <summary>Wider than in tuning: of many drafts, the one that passes has often been lucky.</summary>
    const double FloorMargin = 0.07;

    /// <summary>With more moves than this for each that a usual win spends, it is luck that decides.</summary>
    const double MostSpread = 1.7;

    /// <summary>Says why a draft will not do, or sets its moves and stars.</summary>
    public static string? FindFault(Level level, LevelPlan plan)
    {
        var wanted = plan.Wanted(level);
        var floor = plan.Floor + FloorMargin;
        List<Trial> games = [], sloppy = [];
        foreach (var (count, slack) in Rounds)
        {
            games.AddRange(Calibration.Play(level, plan, AutoPlayer.Human, games.Count..count));
            var moves = Trial.Quantile(games.Select(game => game.Needed), wanted.Aim);
            var wins = games.FindAll(game => game.Needed <= moves);
            var shots = Trial.Quantile(wins.Select(game => game.Shots), 0.5);
            var fault = shots > MostShots(plan) || moves > MostMoves ? TooLong
                : shots <= Survey.FewestShots || moves < FewestMoves(plan) ? TooShort
                : moves > MostSpread * Math.Max(shots, Trial.Quantile(wins.Select(game => game.Needed), 0.5))
                    ? "is a matter of luck"
                : null;
            if (fault != null)
            {
                return fault;
            }

            sloppy.AddRange(Calibration.Play(level, plan, AutoPlayer.Sloppy, sloppy.Count..(count / SloppyShare)));
            var off = Calibration.Rate(games, Calibration.MovesFor(wanted, floor, games, sloppy)) - wanted.Aim;
            if (off > slack || off < (plan.IsGentle ? -slack / 3 : -slack))
            {
                return "misses the win rate or the floor";
            }
        }

        Calibration.Fit(level, plan, games, Calibration.MovesFor(wanted, floor, games, sloppy));
        return null;
    }

    /// <summary>Early levels and lessons are short ones.</summary>
    static int MostShots(LevelPlan plan) => Survey.MostShots - (plan.IsGentle ? 8 : 2 + (int)(7 * (1 - plan.Progress)));

    static int FewestMoves(LevelPlan plan) => Calibration.FewestMoves + 1 + (int)(5 * plan.Progress);
}
