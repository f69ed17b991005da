using System.Text.Json;
using System.Text.RegularExpressions;

namespace QuibBloom;

/// <summary>Picks what still reads out of the damaged text of a flat record. It need not be JSON any more.</summary>
static partial class JsonScraps
{
    /// <summary>A record with every member that reads by itself; the others keep their defaults.</summary>
    public static T Salvage<T>(string text) =>
        JsonReader.Deserialize<T>($"{{{string.Join(',', Member().Matches(text).Select(found => found.Value).Where(Reads<T>))}}}");

    static bool Reads<T>(string member)
    {
        try
        {
            JsonReader.Deserialize<T>($"{{{member}}}");
            return true;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    // The look-ahead refuses a number that was cut off in the middle.
    [GeneratedRegex("""
        "\w+"\s*:\s*("(\\.|[^"\\])*"|[^,{}"]+(?=[,}]))
        """)]
    private static partial Regex Member();
}
