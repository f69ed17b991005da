/*
 * Supplies contracts for writing that follow an object's run-time type instead of its declared
 * one. An unsealed object type gets a converter, which looks up the contract of the actual value
 * when it is written; other types keep their declared contract.
 */
using System.Collections.Concurrent;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace QorvModule;

/// <summary>For writing: an object held under its base class or an interface still gets all of its members.</summary>
sealed class ActualTypeResolver : IJsonTypeInfoResolver
{
    readonly DefaultJsonTypeInfoResolver declared = new();
    /// <summary>
    /// The options belong to the key because a contract is bound to the options it was made for.
    /// </summary>
    readonly ConcurrentDictionary<(Type, JsonSerializerOptions), JsonTypeInfo> contracts = [];

    public JsonTypeInfo GetTypeInfo(Type type, JsonSerializerOptions options)
    {
        var contract = ContractOf(type, options);
        return type.IsSealed || contract.Kind != JsonTypeInfoKind.Object || contract.PolymorphismOptions != null
            ? contract
            : JsonContracts.Through(typeof(Writer<>), type, options, this);
    }

    JsonTypeInfo ContractOf(Type type, JsonSerializerOptions options) =>
        contracts.GetOrAdd((type, options), _ => declared.GetTypeInfo(type, options));

    sealed class Writer<T>(ActualTypeResolver resolver) : JsonConverter<T>
    {
        public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            throw new NotSupportedException();

        /// <summary>
        /// Takes the plain contract from ContractOf. Going through GetTypeInfo would give an
        /// unsealed type this converter again, without end.
        /// </summary>
        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, value, resolver.ContractOf(value!.GetType(), options));
    }
}
