using System.Globalization;

namespace QuibBloom;

/// <summary>
/// Numbers as the player reads them. All of the game's words are English, so the comma parts thousands everywhere.
/// </summary>
public static class Amounts
{
    public static readonly CultureInfo Culture = CultureInfo.InvariantCulture;

    public static string Grouped(this int number) => number.ToString("N0", Culture);

    /// <summary>Such as "1 star" or "2 stars".</summary>
    public static string Of(this int count, string one) => $"{count.Grouped()} {count.Word(one)}";

    /// <summary>The word that goes with that number: "star" or "stars".</summary>
    public static string Word(this int count, string one) => count == 1 ? one : one + "s";
}
