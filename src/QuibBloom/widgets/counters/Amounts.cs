using System.Globalization;

namespace QuibBloom;

/// <summary>
/// Numbers as the player reads them. All of the game's words are English, so the comma parts thousands everywhere.
/// </summary>
public static class Amounts
{
    public static readonly CultureInfo Culture = CultureInfo.InvariantCulture;

    public static string Grouped(this int number) => number.ToString("N0", Culture);
}
