/*
 * Steps through an enum's values in the order of Enum.GetValues, wrapping round at both ends.
 */
namespace QorvModule.Utility;

/// <summary>Cycles through the named values of an enumeration; negative ones come last.</summary>
public static class EnumExtension
{
    public static T NextOrFirst<T>(this T src) where T : struct, Enum
    {
        var values = Enum.GetValues<T>();
        ArgumentOutOfRangeException.ThrowIfZero(values.Length, nameof(src));
        // An undefined value has index -1 and so gives the first value, while PrevOrLast throws
        // for it.
        return values[(Array.IndexOf(values, src) + 1) % values.Length];
    }

    public static T PrevOrLast<T>(this T src) where T : struct, Enum
    {
        var values = Enum.GetValues<T>();
        var position = Array.IndexOf(values, src);
        ArgumentOutOfRangeException.ThrowIfNegative(position, nameof(src));
        // Adding the length first keeps the remainder from going negative: with 3 values, position
        // 0 gives 2 % 3 = 2.
        return values[(position + values.Length - 1) % values.Length];
    }
}
