using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace QorvPlatform;

/// <summary>Keeps an object in the store as Base64 JSON. The reader names the type, so stored text cannot choose one.</summary>
public static class PreferenceSerializer
{
    static JsonSerializerOptions options = new() { IncludeFields = true };

    /// <summary>Adds a converter for a type that cannot be serialised by itself.</summary>
    public static JsonConverter handleNonSerializable
    {
        set => options = new JsonSerializerOptions(options) { Converters = { value } };
    }

    public static void Save(string prefKey, object serializableObject) =>
        Preferences.SetString(prefKey, Encode(serializableObject));

    public static T? Load<T>(string prefKey) => Preferences.HasKey(prefKey) ? Decode<T>(Preferences.GetString(prefKey)) : default;

    public static string Encode(object serializableObject) =>
        JsonSerializer.Serialize(serializableObject, options).Base64Encode(Encoding.UTF8);

    public static T? Decode<T>(string serialized) =>
        JsonSerializer.Deserialize<T>(serialized.Base64Decode(Encoding.UTF8), options);
}
