/*
 * Chooses how a class is read when letter case is ignored. A class without twin names gets the
 * inner contract. One with twins gets a converter that respells the incoming names to the declared
 * ones, then reads the result with case-sensitive options. Under those options objects of other
 * classes are handed back to the lenient options, where this resolver examines them in turn.
 */
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace QorvModule;

/// <summary>
/// For reading without regard to letter case, which by itself refuses a class that has <c>level</c> beside <c>Level</c>.
/// Such a class is read by exact names first; everything in and around it stays lenient.
/// </summary>
sealed class TwinNameResolver(IJsonTypeInfoResolver inner) : IJsonTypeInfoResolver
{
    public JsonTypeInfo? GetTypeInfo(Type type, JsonSerializerOptions options) =>
        HasTwins(type)
            ? JsonContracts.Through(typeof(ExactNamesFirst<>), type, options, new JsonSerializerOptions(options)
            {
                PropertyNameCaseInsensitive = false,
                TypeInfoResolver = new OneClassResolver(type, inner, options),
            })
            : inner.GetTypeInfo(type, options);

    /// <summary>
    /// Distinct comes first so that a member hidden by a derived class, which appears twice under
    /// the same spelling, is no twin. level and Level remain two spellings of one name and count 2.
    /// </summary>
    static bool HasTwins(Type type) => type.GetMembers(BindingFlags.Public | BindingFlags.Instance)
        .Where(member => member is FieldInfo or PropertyInfo)
        .Select(member => member.GetCustomAttribute<JsonPropertyNameAttribute>()?.Name ?? member.Name)
        .Distinct()
        .CountBy(name => name, StringComparer.OrdinalIgnoreCase)
        .Any(spellings => spellings.Value > 1);

    sealed class ExactNamesFirst<T>(JsonSerializerOptions exact) : JsonConverter<T>
    {
        public override T? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            var given = JsonElement.ParseValue(ref reader);
            if (given.ValueKind != JsonValueKind.Object)
            {
                throw new JsonException($"{type.Name} cannot be read from a value of the kind {given.ValueKind}.");
            }

            // These are the names of the contract, so they include any set by attribute.
            var names = exact.GetTypeInfo(type).Properties.Select(member => member.Name).ToList();
            var respelt = new JsonObject();
            foreach (var member in given.EnumerateObject())
            {
                // With level and Level declared, "Level" finds its exact match, while "LEVEL" goes
                // to whichever is listed first.
                var name = names.Find(member.NameEquals)
                    ?? names.Find(known => known.Equals(member.Name, StringComparison.OrdinalIgnoreCase));
                // An unknown name is kept as it is. If two given members end under one name, the
                // later replaces the earlier.
                respelt[name ?? member.Name] = member.Value.Deserialize<JsonNode>(exact);
            }

            // Must use the exact options: the ones passed in would lead to this converter again.
            return respelt.Deserialize<T>(exact);
        }

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, value, exact);
    }

    /// <summary>Keeps the exact names to one class, and hands the objects inside it back to the lenient reader.</summary>
    sealed class OneClassResolver(Type own, IJsonTypeInfoResolver inner, JsonSerializerOptions lenient) : IJsonTypeInfoResolver
    {
        public JsonTypeInfo? GetTypeInfo(Type type, JsonSerializerOptions options)
        {
            // Lists and dictionaries keep their contract here; the objects in them are resolved
            // separately and so handed back.
            var contract = inner.GetTypeInfo(type, options);
            return type != own && contract?.Kind == JsonTypeInfoKind.Object && Nullable.GetUnderlyingType(type) == null
                ? JsonContracts.Through(typeof(HandBack<>), type, options, lenient)
                : contract;
        }
    }

    sealed class HandBack<T>(JsonSerializerOptions lenient) : JsonConverter<T>
    {
        public override T? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            JsonSerializer.Deserialize<T>(ref reader, lenient);

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, value, lenient);
    }
}
