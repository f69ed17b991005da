namespace Levels;

/// <summary>One game of the automatic player at a person's skill, without boosters.</summary>
/// <param name="Needed">The fewest moves with which this game would have been won.</param>
readonly record struct Trial(bool IsWon, int Needed, int MovesLeft, int Score, int Stars)
{
    public static Trial Play(Level level, Place place, int seed, int moves)
    {
        var round = new Round(level.bubbles, level.clearCondition, level.boardCondition, seed, place.HasGauge);
        round.AddMoves(moves - round.MovesLeft);
        var player = new AutoPlayer(round, AutoPlayer.Human, seed);
        var needed = 0;
        while (round.CanShoot)
        {
            // Not the number of shots: Plus and Minus bubbles change the stock on the way.
            needed = Math.Max(needed, moves - round.MovesLeft + 1);
            player.PlayTurn();
        }

        return new Trial(round.IsCleared, round.IsCleared ? needed : int.MaxValue, round.MovesLeft, round.Score, round.Stars);
    }

    public static List<Trial> Play(Level level, Place place, int firstSeed, int games, int moves) =>
        [.. Enumerable.Range(firstSeed, games).Select(seed => Play(level, place, seed, moves))];

    /// <summary>The value below which the given share lies; 0 of no values.</summary>
    public static int Quantile(IEnumerable<int> values, double share)
    {
        var sorted = values.Order().ToList();
        return sorted.Count == 0 ? 0 : sorted[(int)(share * (sorted.Count - 1))];
    }
}
