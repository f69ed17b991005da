using System.Globalization;
using System.Text.Json.Nodes;

namespace QorvPlatform.Strevik;

/// <summary>Reads an entry's free-form data. Other players' games wrote it, so whatever does not fit reads as nothing.</summary>
static class MetaData
{
    public const string BadgeKey = "badgeIndex";

    public static Dictionary<string, object?>? ToObject(object? value) => value is JsonObject members
        ? OrNothing(() => members.ToDictionary(member => member.Key, member => (object?)member.Value))
        : value as Dictionary<string, object?>;

    public static string ToText(object? value) => OrNothing(() => Convert.ToString(value, CultureInfo.InvariantCulture)) ?? "";

    /// <summary>From a number or from numeric text.</summary>
    public static int? ToInt(object? value) =>
        int.TryParse(ToText(value), NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : null;

    // Nested JSON is read only when it is looked at: that is when a repeated key or half a character shows.
    static T? OrNothing<T>(Func<T?> read) where T : class
    {
        try
        {
            return read();
        }
        catch (Exception fault) when (fault is ArgumentException or InvalidOperationException)
        {
            return null;
        }
    }
}
