namespace Levels;

/// <summary>One game of the automatic player, without boosters.</summary>
/// <param name="Needed">The fewest moves with which this game would have been won.</param>
/// <param name="Fallen">The pieces that came down for want of a hold.</param>
readonly record struct Trial(bool IsWon, int Needed, int Shots, int Misses, int Fallen, int Score, int Stars)
{
    /// <param name="fumbles">So many of the first shots are thrown away, as a beginner does.</param>
    public static Trial Play(Level level, Place place, Skill skill, int seed, int moves, int fumbles = 0)
    {
        var round = new Round(level.bubbles, level.clearCondition, level.boardCondition, seed, place.HasGauge);
        round.AddMoves(moves - round.MovesLeft);
        var player = new AutoPlayer(round, skill, seed);
        var needed = 0;
        var misses = 0;
        var fallen = 0;
        while (round.CanShoot)
        {
            // Not the number of shots: Plus and Minus bubbles change the stock on the way.
            needed = Math.Max(needed, moves - round.MovesLeft + 1);
            var move = misses < fumbles && (round.ShotCount + seed) % 2 == 0 ? Fumble(player, seed) : player.Choose();
            var turn = move.PlayOn(round);
            misses += turn.IsGood ? 0 : 1;
            fallen += turn.Events.Count(happened => happened.What == Happening.Fell);
        }

        return new(round.IsCleared, round.IsCleared ? needed : int.MaxValue, round.ShotCount, misses, fallen, round.Score, round.Stars);
    }

    public static List<Trial> Play(Level level, Place place, Skill skill, Range seeds, int moves, int fumbles = 0) =>
        [.. Enumerable.Range(seeds.Start.Value, seeds.End.Value - seeds.Start.Value)
            .Select(seed => Play(level, place, skill, seed, moves, fumbles))];

    public static double WinRate(List<Trial> games) => games.Count(game => game.IsWon) / (double)games.Count;

    /// <summary>The value below which the given share lies; 0 of no values.</summary>
    public static int Quantile(IEnumerable<int> values, double share)
    {
        var sorted = values.Order().ToList();
        return sorted.Count == 0 ? 0 : sorted[(int)(share * (sorted.Count - 1))];
    }

    static Move Fumble(AutoPlayer player, int seed) =>
        player.Scorer.ScoreShots(foreseeableOnly: true, maySwap: false).FindAll(shot => !shot.IsGood) is [_, ..] misses
            ? misses[seed / 2 % misses.Count].Move
            : player.Choose();
}
