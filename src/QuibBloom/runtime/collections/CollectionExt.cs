namespace QuibBloom;

/// <summary>Steps through a list from one of its elements; an element that is not in the list gives the default.</summary>
public static class CollectionExt
{
    public static T? Next<T>(this IList<T> list, T t) =>
        list.IndexOf(t) is >= 0 and var i ? list.ElementAtOrDefault(i + 1) : default;

    public static T? Prev<T>(this IList<T> list, T t) => list.IndexOf(t) is > 0 and var i ? list[i - 1] : default;

    public static T? NextOrFirst<T>(this IList<T> list, T t) =>
        list.IndexOf(t) is >= 0 and var i ? list[(i + 1) % list.Count] : default;

    public static T? PrevOrLast<T>(this IList<T> list, T t) =>
        list.IndexOf(t) is >= 0 and var i ? list[(i + list.Count - 1) % list.Count] : default;

    public static T PickRandom<T>(this IEnumerable<T>? source) => EnumerableExtension.PickRandom(source);
}
