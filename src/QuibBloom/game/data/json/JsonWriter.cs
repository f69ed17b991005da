using System.Text.Json;
using System.Text.RegularExpressions;

namespace QuibBloom;

/// <summary>Writes game data as JSON, in the layout of the level texts.</summary>
public static partial class JsonWriter
{
    /// <summary>
    /// One member a line, indented by tabs. Every holder in the value first gets its path from the value as its key.
    /// </summary>
    public static string Serialize(object? value)
    {
        ContextPath.AssignKeys(value);
        return BlankAfterName().Replace(JsonSerializer.Serialize(value, JsonSettings.Indented), "$1");
    }

    /// <summary>One line without blanks, for progress records.</summary>
    public static string SerializeCompact<T>(T value) => JsonSerializer.Serialize(value, JsonSettings.Compact);

    // The library offers no way to leave this blank out.
    [GeneratedRegex("""^(\t*"(?:[^"\\\n]|\\.)*":) """, RegexOptions.Multiline)]
    private static partial Regex BlankAfterName();
}
