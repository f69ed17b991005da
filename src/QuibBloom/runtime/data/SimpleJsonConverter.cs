namespace QorvModule;

/// <summary>Turns objects into JSON text and back.</summary>
public interface ISimpleJsonSerializer
{
    string Serialize(object? o);

    T? Deserialize<T>(string jsonString);
}

/// <summary>The JSON of everything that is stored or sent. Errors reach the caller, who knows what a bad text means.</summary>
public static class SimpleJsonConverter
{
    public static ISimpleJsonSerializer Serializer { get; set; } = new GeneralSimpleJsonSerializer();

    public static string Serialize(object? o) => Serializer.Serialize(o);

    public static T? Deserialize<T>(string jsonString) => Serializer.Deserialize<T>(jsonString);
}
