using QorvModule.SimpleJsonGeneral;

namespace QorvPlatform.TovarnConfig;

/// <summary>The JSON of the back-end configuration. Errors reach the caller.</summary>
public static class JsonConverter
{
    public static T? Deserialize<T>(string jsonString) => SimpleJsonConverter.Deserialize<T>(jsonString);

    public static string Serialize(object? o) => SimpleJsonConverter.Serialize(o);

    public static string SerializePretty(object? o) => GeneralSimpleJsonSerializer.SerializePretty(o);
}
