/*
 * Finds the neighbours of an item in a list. Each method gets the index from PositionOf, and they
 * differ in what happens past an end: throw, give the default or wrap round.
 */
namespace QorvModule.Utility;

/// <summary>The strict twin of <see cref="CollectionExt"/>: an element that is not in the list is an error.</summary>
public static class ListExtension
{
    public static T NextOf<T>(this IList<T> list, T item) =>
        PositionOf(list, item) + 1 is var next && next < list.Count
            ? list[next]
            : throw new ArgumentException("마지막 아이템입니다.");

    /// <summary>
    /// For the last item the index equals Count, which ElementAtOrDefault answers with the default
    /// instead of throwing.
    /// </summary>
    public static T? NextOrDefault<T>(this IList<T> list, T item) => list.ElementAtOrDefault(PositionOf(list, item) + 1);

    /// <summary>
    /// On an empty list PositionOf throws before the remainder by zero is reached.
    /// </summary>
    public static T NextOrFirst<T>(this IList<T> list, T item) => list[(PositionOf(list, item) + 1) % list.Count];

    public static T PrevOf<T>(this IList<T> list, T item) =>
        PositionOf(list, item) is > 0 and var i ? list[i - 1] : throw new ArgumentException("첫 번째 아이템입니다.");

    public static T? PrevOrDefault<T>(this IList<T> list, T item) => list.ElementAtOrDefault(PositionOf(list, item) - 1);

    public static T PrevOrLast<T>(this IList<T> list, T item) => list[(PositionOf(list, item) + list.Count - 1) % list.Count];

    /// <summary>
    /// Of several equal items the first one counts.
    /// </summary>
    static int PositionOf<T>(IList<T> list, T item) =>
        list.IndexOf(item) is >= 0 and var i ? i : throw new ArgumentException("포함된 아이템이 아닙니다.");
}
