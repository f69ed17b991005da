using System.Collections.Immutable;

namespace Tests.SharedAccount;

/// <summary>
/// Something that happened to the player. A save is the sum of its deeds, so that nothing here depends on how the game adds up.
/// </summary>
/// <param name="What">Tells it from all others. One gift is one deed, however many devices believe that they got it.</param>
/// <param name="Level">With the stars that it was cleared with, if any.</param>
/// <param name="Claim">The step of the season's pass that it took.</param>
/// <param name="Minutes">Of infinite lives.</param>
/// <param name="IsPaid">By money or a server, so that no choice between two saves may cost it.</param>
sealed record Deed(string What, int Coins, int Fires = 0, int Level = 0, int Stars = 0, int Claim = 0, int Minutes = 0, bool IsPaid = false)
{
    public override string ToString() => What;
}

/// <summary>What a player finds in a save.</summary>
sealed record Worth(int Coins, int Fires, ImmutableSortedDictionary<int, int> Levels)
{
    public const int FirstCoins = 100;

    public int Stars => Levels.Values.Sum();

    public static Worth Of(ImmutableHashSet<Deed> deeds) => new(
        FirstCoins + deeds.Sum(deed => deed.Coins),
        deeds.Sum(deed => deed.Fires),
        deeds.Where(deed => deed.Level > 0).GroupBy(deed => deed.Level)
            .ToImmutableSortedDictionary(level => level.Key, level => level.Max(deed => deed.Stars)));

    /// <summary>Whoever goes on with the other one instead misses nothing.</summary>
    public bool IsNoMoreThan(Worth other) => Coins <= other.Coins && Fires <= other.Fires
        && Levels.All(level => other.Levels.GetValueOrDefault(level.Key) >= level.Value);

    public bool Equals(Worth? other) => other != null && IsNoMoreThan(other) && other.IsNoMoreThan(this);

    public override int GetHashCode() => HashCode.Combine(Coins, Fires, Stars);

    public override string ToString() =>
        $"{Coins} coins, {Fires} fires, levels {string.Join(' ', Levels.Select(level => $"{level.Key}:{level.Value}"))}";
}
