namespace QorvModule.Utility;

/// <summary>A sequence as a whole.</summary>
public static class CollectionExtension
{
    // Not a generator of its own, so that a seeded run repeats its shuffles too.
    static Random RandomCache => Chance.Source;

    public static bool IsEmpty<T>(this IEnumerable<T> collection) => !collection.Any();

    /// <summary>Every walk of the result gives a new order.</summary>
    public static IEnumerable<T> Shuffle<T>(this IEnumerable<T> collection, Random? random = null) =>
        collection.OrderBy(_ => (random ?? RandomCache).Next());
}
