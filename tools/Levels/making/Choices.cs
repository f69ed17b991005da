namespace Levels;

/// <summary>Choices by a seeded generator.</summary>
static class Choices
{
    /// <summary>Neighbouring seeds make <see cref="Random"/> begin alike, so the seed is stirred first.</summary>
    public static Random Seeded(int seed) => new(new Dice(seed).Next(int.MaxValue));

    public static T Pick<T>(this Random random, IReadOnlyList<T> items) => items[random.Next(items.Count)];

    public static T[] Shuffled<T>(this Random random, IEnumerable<T> items) => [.. items.OrderBy(_ => random.Next())];
}
