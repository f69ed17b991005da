namespace QorvModule.SimpleJsonPathJson;

/// <summary>The JSON of the level texts, for code that knows only <see cref="ISimpleJsonSerializer"/>.</summary>
public sealed class PathJsonSimpleJsonSerializer : ISimpleJsonSerializer
{
    /// <summary>Only stands in reserve: saves and servers expect the general serialiser's text.</summary>
    public static void Initialize() => SimpleJsonConverter.Implementations.Add(() => new PathJsonSimpleJsonSerializer());

    public string Serialize(object? o) => JsonWriter.Serialize(o);

    public T? Deserialize<T>(string jsonString) => JsonReader.Deserialize<T>(jsonString);
}
