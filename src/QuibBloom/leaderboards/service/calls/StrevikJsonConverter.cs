namespace QorvPlatform.Strevik;

/// <summary>The JSON of the leaderboard service. Errors reach the caller.</summary>
public static class JsonConverter
{
    public static string Serialize(object record) => SimpleJsonConverter.Serialize(record);

    public static T? Deserialize<T>(string text) => SimpleJsonConverter.Deserialize<T>(text);
}
