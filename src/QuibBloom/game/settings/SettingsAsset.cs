using System.Text.Json;
using System.Text.Json.Serialization;
using QorvModule.SimpleJsonGeneral;

namespace QuibBloom;

/// <summary>Reads the hand-written tables under <c>assets/settings</c>.</summary>
public static class SettingsAsset
{
    static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,
        PropertyNameCaseInsensitive = true,
        AllowTrailingCommas = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        // A misspelt field would otherwise leave its default in the game without a word.
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        Converters = { new JsonStringEnumConverter() },
    };

    /// <summary>Reads the table of the type's name and drops it, so that the next reading is quick. For any thread.</summary>
    public static void Warm(Type table)
    {
        try
        {
            JsonSerializer.Deserialize(Resources.LoadText(table.Name) ?? "{}", table, Options);
        }
        catch (JsonException)
        {
            // Load says what is wrong with it.
        }
    }

    /// <summary>A new copy of the named table; null, with an assertion, when it is missing or does not read.</summary>
    public static T? Load<T>(string name) where T : class
    {
        string? text = Resources.LoadText(name);
        if (text is null)
        {
            Debugger.Assert(false, $"Settings asset '{name}' not found.");
            return null;
        }

        try
        {
            return JsonSerializer.Deserialize<T>(text, Options);
        }
        catch (JsonException error)
        {
            Debugger.Assert(false, $"Settings asset '{name}' does not read: {error.Explain()}");
            return null;
        }
    }
}
