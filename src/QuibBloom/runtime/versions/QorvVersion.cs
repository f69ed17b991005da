/*
 * Pairs an optional semantic version with an optional integer code and orders such pairs.
 * CompareTo lets differing codes decide and otherwise turns to the semantic versions. The
 * operators all rest on CompareTo, while Equals and GetHashCode look at both parts, missing ones
 * included.
 */
namespace QorvModule.Utility;

/// <summary>A version text, a store's version code, or both. Two versions are ordered by what both of them have.</summary>
public readonly struct QorvVersion : IComparable<QorvVersion>, IEquatable<QorvVersion>
{
    public readonly SemanticVersion? semanticVersion;
    public readonly int? versionCode;

    public QorvVersion(string? versionString, int? versionCode = null)
    {
        // A default value of the struct bypasses this check, which is why CompareTo also handles
        // an empty version.
        if (versionString == null && versionCode == null)
        {
            throw new ArgumentNullException(null, "Both cannot be null!");
        }

        semanticVersion = versionString == null ? null : new SemanticVersion(versionString);
        this.versionCode = versionCode;
    }

    public QorvVersion(int versionCode) : this(null, versionCode)
    {
    }

    public bool HasSemanticVersion => semanticVersion.HasValue;

    public bool HasVersionCode => versionCode.HasValue;

    bool IsEmpty => !HasSemanticVersion && !HasVersionCode;

    public static bool operator ==(QorvVersion a, QorvVersion b) => a.CompareTo(b) == 0;

    public static bool operator !=(QorvVersion a, QorvVersion b) => a.CompareTo(b) != 0;

    public static bool operator <(QorvVersion a, QorvVersion b) => a.CompareTo(b) < 0;

    public static bool operator >(QorvVersion a, QorvVersion b) => a.CompareTo(b) > 0;

    public static bool operator <=(QorvVersion a, QorvVersion b) => a.CompareTo(b) <= 0;

    public static bool operator >=(QorvVersion a, QorvVersion b) => a.CompareTo(b) >= 0;

    public int CompareTo(QorvVersion other)
    {
        // Codes outrank texts: 2.0.0 with code 5 is below 1.0.0 with code 6.
        if (versionCode is { } code && other.versionCode is { } otherCode && code != otherCode)
        {
            return code.CompareTo(otherCode);
        }

        if (semanticVersion is { } text && other.semanticVersion is { } otherText)
        {
            return text.CompareTo(otherText);
        }

        // Equal codes with a text missing count as equal, and an empty version compares as equal
        // to everything.
        if ((HasVersionCode && other.HasVersionCode) || IsEmpty || other.IsEmpty)
        {
            return 0;
        }

        // Only a text alone against a code alone gets here, and the operators throw for that pair
        // too, == included.
        throw new InvalidOperationException("The SemVer and the Code are not comparable!");
    }

    /// <summary>
    /// Stricter than ==: 1.2.0 with code 5 and a bare code 5 are ==, yet not Equals, because a
    /// missing part matches only a missing part.
    /// </summary>
    public bool Equals(QorvVersion other) => semanticVersion == other.semanticVersion && versionCode == other.versionCode;

    public override bool Equals(object? obj) => obj is QorvVersion other && Equals(other);

    public override int GetHashCode() => HashCode.Combine(semanticVersion, versionCode);

    /// <summary>
    /// A missing part prints as nothing, so the second form shows just the part that exists.
    /// </summary>
    public override string ToString() => HasSemanticVersion && HasVersionCode
        ? FormattableString.Invariant($"Version: {semanticVersion}, BundleVersionCode: {versionCode}")
        : FormattableString.Invariant($"{semanticVersion}{versionCode}");
}
