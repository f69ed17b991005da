/*
 * Pairs a number with a display name and lets the number alone decide equality, order and hash,
 * while the name serves only for text. Derived types create their named values through the
 * protected constructor.
 */
namespace QorvModule.Utility;

/// <summary>An enumeration that other modules can extend with values of their own. Only the number decides equality.</summary>
public class EnumAlt<T> : IComparable, IEquatable<EnumAlt<T>>, IEquatable<int>
{
    readonly int val;
    readonly string name;

    protected EnumAlt(int val, string name)
    {
        this.val = val;
        this.name = name;
    }

    public static implicit operator int(EnumAlt<T> value) => value.val;

    /// <summary>
    /// The number is not checked against known values. The result equals the named value of that
    /// number but has an empty text.
    /// </summary>
    public static explicit operator EnumAlt<T>(int val) => new(val, "");

    /// <summary>
    /// Compares as nullable numbers: two nulls are equal, and null differs from a value whose
    /// number is 0.
    /// </summary>
    public static bool operator ==(EnumAlt<T>? a, EnumAlt<T>? b) => a?.val == b?.val;

    public static bool operator !=(EnumAlt<T>? a, EnumAlt<T>? b) => !(a == b);

    public static bool operator ==(EnumAlt<T>? a, int b) => a?.val == b;

    public static bool operator !=(EnumAlt<T>? a, int b) => !(a == b);

    public bool Equals(EnumAlt<T>? other) => this == other;

    public bool Equals(int other) => val == other;

    public override bool Equals(object? obj) => CompareTo(obj) == 0;

    public int CompareTo(object? obj) => val.CompareTo(obj switch
    {
        EnumAlt<T> other => other.val,
        int number => number,
        _ => throw new ArgumentException($"A {typeof(T).Name} compares only with its own kind or with a number.", nameof(obj)),
    });

    public override int GetHashCode() => val;

    public override string ToString() => name;
}
