using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace QorvModule.SimpleJsonGeneral;

/// <summary>
/// Writes public fields and properties under their declared names, nulls included and enumerations as numbers.
/// Reads leniently, because servers and older saves are loose about letter case and about quoting numbers.
/// </summary>
public sealed class GeneralSimpleJsonSerializer : ISimpleJsonSerializer
{
    /// <summary>For reading; <see cref="Serialize"/> also follows derived classes.</summary>
    public static JsonSerializerOptions Options { get; } = new()
    {
        IncludeFields = true,
        PropertyNameCaseInsensitive = true,
        AllowTrailingCommas = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        NumberHandling = JsonNumberHandling.AllowReadingFromString | JsonNumberHandling.AllowNamedFloatingPointLiterals,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        Converters =
        {
            new UntypedValueConverter(),
            new LenientTextConverter(),
            new LenientWholeNumberConverter(),
            new LenientEnumConverter(),
        },
        TypeInfoResolver = new TwinNameResolver(new DefaultJsonTypeInfoResolver { Modifiers = { FillReadOnlyCollections } }),
    };

    static readonly JsonSerializerOptions Compact = new(Options)
    {
        PropertyNameCaseInsensitive = false,
        TypeInfoResolver = new ActualTypeResolver(),
    };

    static readonly JsonSerializerOptions Indented = new(Compact) { WriteIndented = true };

    public static void Initialize() => SimpleJsonConverter.Serializer = new GeneralSimpleJsonSerializer();

    public string Serialize(object? o) => JsonSerializer.Serialize(o, o?.GetType() ?? typeof(object), Compact);

    public static string SerializePretty(object? o) => JsonSerializer.Serialize(o, o?.GetType() ?? typeof(object), Indented);

    /// <summary>A blank text, which is what a preference never written gives, reads as nothing.</summary>
    public T? Deserialize<T>(string jsonString) =>
        string.IsNullOrWhiteSpace(jsonString) ? default : JsonSerializer.Deserialize<T>(jsonString, Options);

    // Otherwise a collection without a setter would be written but come back empty, without any error.
    static void FillReadOnlyCollections(JsonTypeInfo type)
    {
        if (type.Kind != JsonTypeInfoKind.Object || type.CreateObject == null)
        {
            return;
        }

        foreach (var member in type.Properties)
        {
            if (member is { Set: null, Get: not null } && IsGrowable(member.PropertyType))
            {
                member.ObjectCreationHandling = JsonObjectCreationHandling.Populate;
            }
        }
    }

    static bool IsGrowable(Type type) =>
        type.IsGenericType && type.GetGenericTypeDefinition() is var open
        && (open == typeof(List<>) || open == typeof(Dictionary<,>) || open == typeof(HashSet<>));
}
