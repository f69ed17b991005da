namespace QorvModule.Utility;

/// <summary>
/// Bounds for numbers, dates and whatever else compares. Unlike <see cref="Math"/>, crossed bounds never throw.
/// </summary>
public static class ComparableExtension
{
    public static T Clamp<T>(this T val, T min, T max) where T : IComparable<T> =>
        val.CompareTo(min) < 0 ? min : val.ClampMax(max);

    public static T ClampMax<T>(this T val, T max) where T : IComparable<T> => val.CompareTo(max) <= 0 ? val : max;

    public static T ClampMin<T>(this T val, T min) where T : IComparable<T> => val.CompareTo(min) < 0 ? min : val;

    /// <summary>Both ends belong to the range.</summary>
    public static bool IsIn<T>(this T val, T min, T max) where T : IComparable<T> =>
        min.CompareTo(val) <= 0 && val.CompareTo(max) <= 0;

    public static T Max<T>(this T val, params T[] others) where T : IComparable<T> =>
        others.Append(val).Aggregate((best, next) => next.CompareTo(best) > 0 ? next : best);

    public static T Min<T>(this T val, params T[] others) where T : IComparable<T> =>
        others.Append(val).Aggregate((best, next) => next.CompareTo(best) < 0 ? next : best);
}
