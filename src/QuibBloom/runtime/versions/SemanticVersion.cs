/*
 * Reads three numbers out of a version text and compares versions by them, major first. The
 * constructor does all the parsing and throws for null or a text without such numbers. Equality
 * and the operators derive from CompareTo, and the full text is kept for display.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace QorvModule.Utility;

/// <summary>The first three dotted numbers of a version text; what stands around them takes no part in comparing.</summary>
public readonly partial struct SemanticVersion : IComparable<SemanticVersion>, IEquatable<SemanticVersion>
{
    public readonly int major, minor, patch;

    public SemanticVersion(string versionString)
    {
        VersionString = versionString ?? throw new ArgumentNullException(null, "Version string cannot be null!!");
        var match = ThreeNumbers().Match(versionString);
        if (!match.Success)
        {
            throw new FormatException("Version string is not semVer format! " + versionString);
        }

        (major, minor, patch) = (Number(1), Number(2), Number(3));

        // Leading zeros vanish, so 01.2.3 equals 1.2.3. A number above int.MaxValue throws an
        // OverflowException.
        int Number(int group) => int.Parse(match.Groups[group].ValueSpan, NumberStyles.None, CultureInfo.InvariantCulture);
    }

    public string VersionString { get; }

    public static bool operator ==(SemanticVersion a, SemanticVersion b) => a.Equals(b);

    public static bool operator !=(SemanticVersion a, SemanticVersion b) => !a.Equals(b);

    public static bool operator <(SemanticVersion a, SemanticVersion b) => a.CompareTo(b) < 0;

    public static bool operator >(SemanticVersion a, SemanticVersion b) => b < a;

    public static bool operator <=(SemanticVersion a, SemanticVersion b) => !(b < a);

    public static bool operator >=(SemanticVersion a, SemanticVersion b) => !(a < b);

    /// <summary>
    /// The tuples compare as numbers from left to right, so 1.10.0 is above 1.9.9.
    /// </summary>
    public int CompareTo(SemanticVersion other) => (major, minor, patch).CompareTo((other.major, other.minor, other.patch));

    public bool Equals(SemanticVersion other) => CompareTo(other) == 0;

    public override bool Equals(object? obj) => obj is SemanticVersion other && Equals(other);

    /// <summary>
    /// Uses the numbers that Equals compares and leaves the text out, so equal versions share a
    /// hash.
    /// </summary>
    public override int GetHashCode() => HashCode.Combine(major, minor, patch);

    public override string ToString() => VersionString;

    /// <summary>
    /// In .NET \d would also match digits of other scripts, which int.Parse rejects.
    /// </summary>
    [GeneratedRegex(@"([0-9]+)\.([0-9]+)\.([0-9]+)")]
    private static partial Regex ThreeNumbers();
}
