using System.Text.Json;
using QorvModule.SimpleJsonGeneral;

namespace QorvPlatform.Tessar.Database.MarqelServer;

/// <summary>The JSON inside Socket.IO packets: the game's own, with its leniency.</summary>
static class JsonDotNetParser
{
    /// <summary>As finished JSON, on which the Socket.IO client's own settings have no effect.</summary>
    public static JsonElement WriteArgument(object payload) => JsonElement.Parse(SimpleJsonConverter.Serialize(payload));

    /// <param name="packet">The array of an event's name and its arguments.</param>
    /// <returns>The empty value for an event without an argument.</returns>
    public static T? ReadArgument<T>(string packet) =>
        SimpleJsonConverter.Deserialize<JsonElement[]>(packet) is [_, var first, ..] ? Read<T>(first) : default;

    public static T? Read<T>(JsonElement value) => value.Deserialize<T>(GeneralSimpleJsonSerializer.Options);
}
