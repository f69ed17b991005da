using System.Diagnostics.CodeAnalysis;
using QorvModule.SimpleJsonGeneral;

namespace QorvModule.SimpleJsonBase;

/// <summary>Turns objects into JSON text and back.</summary>
public interface ISimpleJsonSerializer
{
    string Serialize(object? o);

    T? Deserialize<T>(string jsonString);
}

/// <summary>The JSON of everything that is stored or sent. Errors reach the caller, who knows what a bad text means.</summary>
public static class SimpleJsonConverter
{
    /// <summary>The general one leads, so that a call before the load phases writes the same text as one after them.</summary>
    public static List<Func<ISimpleJsonSerializer>> Implementations { get; } = [() => new GeneralSimpleJsonSerializer()];

    [AllowNull]
    public static ISimpleJsonSerializer Serializer
    {
        get => field ??= FindSerializer();
        set;
    }

    public static string Serialize(object? o) => Serializer.Serialize(o);

    public static T? Deserialize<T>(string jsonString) => Serializer.Deserialize<T>(jsonString);

    static ISimpleJsonSerializer FindSerializer() =>
        Implementations is [var create, ..] ? create() : throw new NullReferenceException("Serializer Not Initialized");
}
