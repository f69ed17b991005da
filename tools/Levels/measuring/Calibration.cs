namespace Levels;

/// <summary>Sets a level's moves and star scores from the games of the measuring player.</summary>
static class Calibration
{
    /// <summary>Fewer would start the level close to the warning at ten moves.</summary>
    public const int FewestMoves = 14;

    /// <summary>The games are played with so many moves that they show how many they need.</summary>
    public const int AmpleMoves = 60;

    /// <summary>The misses that the first episode forgives.</summary>
    public const int Forgiven = 2;

    const int Games = 600;
    const int WeakerGames = 500;
    /// <summary>About the standard error of so many games.</summary>
    const double NearEnough = 0.02;

    const int ScoreStep = 50;

    public static Level Tune(Level level, LevelPlan plan)
    {
        var games = Play(level, plan, AutoPlayer.Human, ..Games);
        var wanted = plan.Wanted(level);
        var moves = MovesFor(wanted, games, new(level, plan, margin: 0) { MostGames = WeakerGames });

        // The last moves are dealt and played differently, so the choice is tried as it stands.
        var off = Off(moves);
        for (var step = off > 0 ? -1 : 1; Math.Abs(off) > NearEnough && moves + step >= FewestMoves
            && (step > 0 || WeakerCanDoWith(moves + step));)
        {
            var next = Off(moves + step);
            if (Math.Abs(next) >= Math.Abs(off))
            {
                break;
            }

            moves += step;
            off = next;
        }

        Fit(level, plan, games, moves);
        return level;

        double Off(int count) =>
            Trial.WinRate(Trial.Play(level, plan.Place, AutoPlayer.Human, ..Games, count)) - wanted.Aim;

        bool WeakerCanDoWith(int count) =>
            new WeakerPlayers(level, plan, margin: 0, supply: count) { MostGames = WeakerGames }.CanDoWith(count);
    }

    public static List<Trial> Play(Level level, LevelPlan plan, Skill skill, Range seeds) =>
        Trial.Play(level, plan.Place, skill, seeds, AmpleMoves);

    public static double Rate(List<Trial> games, int moves) => games.Count(game => game.Needed <= moves) / (double)games.Count;

    /// <summary>The moves that come nearest to the wanted win rate and that weaker players can do with too.</summary>
    public static int MovesFor(WinRange wanted, List<Trial> games, WeakerPlayers weaker) =>
        Enumerable.Range(FewestMoves, AmpleMoves - FewestMoves)
            .OrderBy(moves => Math.Abs(Rate(games, moves) - wanted.Aim))
            .FirstOrDefault(weaker.CanDoWith, AmpleMoves);

    static void Fit(Level level, LevelPlan plan, List<Trial> games, int moves)
    {
        var scores = games.Where(game => game.Needed <= moves)
            .Select(game => game.Score - (AmpleMoves - moves) * BubbleScore.MoveBonus).ToList();
        var three = Trial.Quantile(scores, 1 - plan.StarShares.Three);
        var two = Trial.Quantile(scores, 1 - plan.StarShares.Two);
        if (plan.IsFirstEpisode)
        {
            three = ForgivenWins(level, plan, ..Games, moves).Select(game => game.Score).Append(three).Min();
            two = Math.Min(two, three * 3 / 4);
        }

        // From the top down: on a board that always ends alike, three stars must still be within reach.
        var one = BubbleScore.GetOneStarScore(level.bubbles);
        three = Math.Max(one, three / ScoreStep * ScoreStep);
        two = Math.Max(one, Math.Min(three - ScoreStep, two / ScoreStep * ScoreStep));
        level.clearCondition.moveCount = moves;
        level.boardCondition.starScore = [one, two, three];
        if (!plan.IsHandMade)
        {
            level.boardCondition.item = BoosterChoice.For(level, plan.Place);
        }
    }

    /// <summary>The sloppy player's wins with no more misses than are forgiven, in games that begin with some.</summary>
    public static List<Trial> ForgivenWins(Level level, LevelPlan plan, Range seeds, int moves) =>
        [.. Enumerable.Range(0, Forgiven + 1)
            .SelectMany(fumbles => Trial.Play(level, plan.Place, AutoPlayer.Sloppy, seeds, moves, fumbles))
            .Where(game => game is { IsWon: true, Misses: <= Forgiven })];
}
