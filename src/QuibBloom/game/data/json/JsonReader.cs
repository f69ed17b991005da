using System.Text.Json;

namespace QuibBloom;

/// <summary>Reads game data from JSON: members in any order, unknown ones ignored, missing ones left at their defaults.</summary>
public static class JsonReader
{
    /// <exception cref="JsonException">The text is not a <typeparamref name="T"/>.</exception>
    public static T Deserialize<T>(string text) =>
        JsonSerializer.Deserialize<T>(text, JsonSettings.Compact) ?? throw new JsonException("The text holds only null.");
}
