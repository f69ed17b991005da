/*
 * Adds subset tests, joining, random picks and endless repetition to sequences. The repeating
 * methods are lazy and build on one another, from the endless loop to the conditional forms.
 */
namespace QorvModule.Utility;

/// <summary>What sequences need beyond LINQ.</summary>
public static class EnumerableExtension
{
    /// <summary>
    /// True for an empty other. The target is searched once for each element of it, so a lazy
    /// target is run repeatedly.
    /// </summary>
    public static bool ContainsRange<T>(this IEnumerable<T> target, IEnumerable<T> other) => other.All(target.Contains);

    public static bool IsSubsetOf<T>(this IEnumerable<T> target, IEnumerable<T> other) => other.ContainsRange(target);

    /// <summary>
    /// With a null action the source is still walked, so a lazy one does its work.
    /// </summary>
    public static void ForEach<T>(this IEnumerable<T> source, Action<T>? action)
    {
        foreach (var element in source)
        {
            action?.Invoke(element);
        }
    }

    public static string Join<T>(this IEnumerable<T> arr, char separator) => string.Join(separator, arr);

    public static string Join<T>(this IEnumerable<T> arr, string separator) => string.Join(separator, arr);

    public static T PickRandom<T>(this IEnumerable<T>? arr)
    {
        // A lazy source is copied once, so that the count and the index refer to the same
        // elements.
        var list = arr as IReadOnlyList<T> ?? arr?.ToList();
        if (list is not { Count: > 0 })
        {
            throw new ArgumentException("리스트가 null이거나 인자가 없습니다.");
        }

        return list[Chance.Range(0, list.Count)];
    }

    public static T? PickRandomOrDefault<T>(this IEnumerable<T>? arr) =>
        arr?.ToList() is [_, ..] list ? list.PickRandom() : default;

    /// <summary>Ends only when a pass over the target finds nothing.</summary>
    public static IEnumerable<T> RepeatInfinitely<T>(this IEnumerable<T> target)
    {
        for (var any = true; any;)
        {
            // Reset before each pass, so an empty target ends the loop instead of spinning
            // forever.
            any = false;
            foreach (var element in target)
            {
                any = true;
                yield return element;
            }
        }
    }

    /// <summary>
    /// The condition is asked after the next element has been fetched; when it fails, that element
    /// is dropped.
    /// </summary>
    public static IEnumerable<T> RepeatWhile<T>(this IEnumerable<T> target, Func<bool> continueValidator) =>
        target.RepeatInfinitely().TakeWhile(_ => continueValidator());

    public static IEnumerable<T> RepeatUntil<T>(this IEnumerable<T> target, Func<bool> continueValidator) =>
        target.RepeatWhile(() => !continueValidator());
}
