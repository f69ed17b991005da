using System.Text.Json;
using QorvModule.SimpleJsonGeneral;

namespace Zintra.MultiPlayer;

/// <summary>A packet's first byte.</summary>
public enum PACKET
{
    READY = 1,
    PLAY,
    FIN,
    REQFIN,
    REMATCH,
}

// After the command comes the message as JSON, under the name of its type. The opponent chooses that name, so it is looked
// up in a closed list and never among the program's types.
public partial class MatchImplBase
{
    /// <summary>What a room carries reliably in one piece.</summary>
    public const int LargestPacket = 1400;

    const string NothingName = "null";
    const string ReadyName = "ready";

    static readonly Dictionary<string, Type> messageTypes = new()
    {
        ["bool"] = typeof(bool),
        ["int"] = typeof(int),
        ["long"] = typeof(long),
        ["float"] = typeof(float),
        ["double"] = typeof(double),
        ["text"] = typeof(string),
        ["bytes"] = typeof(byte[]),
    };

    /// <summary>Lets a plain record travel as a message. Both players must allow it under the same name.</summary>
    public static void AllowMessage<T>(string name) => messageTypes[name] = typeof(T);

    /// <summary>Null, after an assertion, for a message that is too large or of a type that is not allowed.</summary>
    public static byte[]? ObjectToByteArray(PACKET cmd, object? obj)
    {
        try
        {
            byte[] packet = [(byte)cmd, .. JsonSerializer.SerializeToUtf8Bytes(Wrap(obj), GeneralSimpleJsonSerializer.Options)];
            return packet.Length <= LargestPacket ? packet : throw new JsonException($"{packet.Length} bytes are too many.");
        }
        catch (JsonException refusal)
        {
            Debugger.Assert(false, $"MatchImplBase.ObjectToByteArray : {refusal.Message}");
            return null;
        }
    }

    /// <summary>False for a packet that is empty, oversized, unreadable or of an unknown type.</summary>
    public static bool ByteArrayToObject(byte[] bytes, int offset, out object? message)
    {
        message = null;
        if (bytes.Length <= offset || bytes.Length > LargestPacket)
        {
            return false;
        }

        try
        {
            message = Unwrap(JsonSerializer.Deserialize<Envelope>(bytes.AsSpan(offset)));
            return true;
        }
        catch (Exception unreadable) when (unreadable is JsonException or InvalidOperationException)
        {
            return false;
        }
    }

    static Envelope Wrap(object? message) => message switch
    {
        null => new(NothingName, ToJson(null)),
        ReadyPacket ready => new(ReadyName, ToJson(new[] { Wrap(ready.userData), Wrap(ready.message) })),
        _ => new(
            messageTypes.FirstOrDefault(entry => entry.Value == message.GetType()).Key
                ?? throw new JsonException($"{message.GetType()} is not allowed."),
            ToJson(message)),
    };

    static object? Unwrap(Envelope? envelope) => envelope?.type switch
    {
        NothingName => null,
        ReadyName when envelope.value.Deserialize<Envelope[]>() is [var userData, var message] =>
            new ReadyPacket(Unwrap(userData), Unwrap(message)),
        { } name when messageTypes.TryGetValue(name, out var type) =>
            envelope.value.Deserialize(type, GeneralSimpleJsonSerializer.Options),
        _ => throw new JsonException(),
    };

    static JsonElement ToJson(object? value) => JsonElement.Parse(SimpleJsonConverter.Serialize(value));

    sealed record Envelope(string? type, JsonElement value);
}
