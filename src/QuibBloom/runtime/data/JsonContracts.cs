using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace QorvModule;

static class JsonContracts
{
    /// <summary>A contract that leaves <paramref name="type"/> to a generic converter, made for it with one argument.</summary>
    public static JsonTypeInfo Through(Type converter, Type type, JsonSerializerOptions options, object argument) =>
        (JsonTypeInfo)typeof(JsonMetadataServices).GetMethod(nameof(JsonMetadataServices.CreateValueInfo))!
            .MakeGenericMethod(type)
            .Invoke(null, [options, Activator.CreateInstance(converter.MakeGenericType(type), argument)])!;
}
