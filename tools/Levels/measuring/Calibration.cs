namespace Levels;

/// <summary>Sets a level's moves and star scores from the games of the automatic player.</summary>
static class Calibration
{
    /// <summary>Fewer would start the level close to the warning at ten moves.</summary>
    public const int FewestMoves = 15;

    public const int MostMoves = 55;

    const int Games = 600;

    /// <summary>Hard levels and wolves have a range of only ten points to hit.</summary>
    const int NarrowGames = 1500;

    const int GlanceGames = 16;

    /// <summary>The games are played with so many moves that they show how many they need.</summary>
    const int AmpleMoves = 70;

    const double TwoStarShare = 0.5;
    const double ThreeStarShare = 0.8;
    const int ScoreStep = 50;

    /// <summary>A rough guess of the moves, cheap enough to try on many boards.</summary>
    public static int Glance(Level level, LevelPlan plan)
    {
        var games = Trial.Play(level, plan.Place, 0, GlanceGames, AmpleMoves);
        return Trial.Quantile(games.Select(game => game.Needed), plan.Wanted(level).Aim);
    }

    public static Level Tune(Level level, LevelPlan plan)
    {
        Fit(level, plan);
        return level;
    }

    /// <summary>Gives the share of games won with the moves that were set. A move more or less can shift it by a tenth.</summary>
    public static double Fit(Level level, LevelPlan plan)
    {
        var isNarrow = level.isHardLevel || level.clearCondition.isKillWolf;
        var games = Trial.Play(level, plan.Place, GlanceGames, isNarrow ? NarrowGames : Games, AmpleMoves);
        var aim = plan.Wanted(level).Aim;
        double Rate(int moves) => games.Count(game => game.Needed <= moves) / (double)games.Count;
        var moves = Enumerable.Range(FewestMoves, MostMoves - FewestMoves + 1).MinBy(moves => Math.Abs(Rate(moves) - aim));
        var scores = games.Where(game => game.Needed <= moves)
            .Select(game => game.Score - (AmpleMoves - moves) * BubbleScore.MoveBonus).ToList();
        var one = BubbleScore.GetOneStarScore(level.bubbles);
        // From the top down: on a board that always ends alike, three stars must still be within reach.
        var three = Math.Max(one, Trial.Quantile(scores, ThreeStarShare) / ScoreStep * ScoreStep);
        var two = Math.Max(one, Math.Min(three - ScoreStep, Trial.Quantile(scores, TwoStarShare) / ScoreStep * ScoreStep));
        level.clearCondition.moveCount = moves;
        level.boardCondition.starScore = [one, two, three];
        return Rate(moves);
    }
}
