/*
 * Holds JSON converters that accept loosely typed input: untyped values, texts, whole numbers,
 * arrays with bad entries, and enumerations. Each looks at the token it is given and either
 * converts it or throws, and the array converter turns such errors into a skipped entry. Apart
 * from the array converter, which only reads, they also write, in one fixed form whatever spelling
 * was read.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace QorvModule;

/// <summary>Reads an untyped value as long, double, bool, date or text, and nested ones as <see cref="JsonNode"/>.</summary>
sealed class UntypedValueConverter : JsonConverter<object>
{
    /// <summary>
    /// The order of the arms matters. 5 becomes a long, while 5.0, 5.5 and numbers beyond the range
    /// of long fall through to double. A text becomes a date only if it has a time part: a bare
    /// year, month and day parses as a date too, but lacks the T and stays text.
    /// </summary>
    public override object? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => reader.TokenType switch
    {
        JsonTokenType.True or JsonTokenType.False => reader.GetBoolean(),
        JsonTokenType.Number when reader.TryGetInt64(out var whole) => whole,
        JsonTokenType.Number => reader.GetDouble(),
        JsonTokenType.String when reader.TryGetDateTime(out var date) && reader.GetString()!.Contains('T') => date,
        JsonTokenType.String => reader.GetString(),

        // Without the cast every arm above would be converted to a node too.
        _ => (object?)JsonNode.Parse(ref reader),
    };

    public override void Write(Utf8JsonWriter writer, object value, JsonSerializerOptions options)
    {
        // A plain object has no more specific type to pass on, so serializing it by its type would
        // lead back here without end.
        if (value.GetType() == typeof(object))
        {
            writer.WriteRawValue("{}");
        }
        else
        {
            JsonSerializer.Serialize(writer, value, value.GetType(), options);
        }
    }
}

/// <summary>Accepts a number or a truth value where a text is expected: ids arrive both ways.</summary>
sealed class LenientTextConverter : JsonConverter<string>
{
    /// <summary>
    /// The raw text keeps the number as it was sent: 1.50 gives "1.50", not "1.5".
    /// </summary>
    public override string? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        reader.TokenType is JsonTokenType.Number or JsonTokenType.True or JsonTokenType.False
            ? JsonElement.ParseValue(ref reader).GetRawText()
            : reader.GetString();

    public override void Write(Utf8JsonWriter writer, string value, JsonSerializerOptions options) =>
        writer.WriteStringValue(value);
}

/// <summary>Accepts a whole number in any spelling: <c>30.0</c> and <c>"30"</c> are 30.</summary>
sealed class LenientWholeNumberConverter : JsonConverter<int>
{
    /// <summary>
    /// 30 is read directly; 30.0 is refused by TryGetInt32 and reaches ToWhole as a double.
    /// </summary>
    public override int Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        reader.TokenType == JsonTokenType.String ? Parse(reader.GetString())
        : reader.TryGetInt32(out var number) ? number
        : ToWhole(reader.GetDouble());

    public override int ReadAsPropertyName(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        Parse(reader.GetString());

    public override void Write(Utf8JsonWriter writer, int value, JsonSerializerOptions options) => writer.WriteNumberValue(value);

    public override void WriteAsPropertyName(Utf8JsonWriter writer, int value, JsonSerializerOptions options) =>
        writer.WritePropertyName(value.ToString(CultureInfo.InvariantCulture));

    /// <summary>
    /// Parsing as a double lets "30.0" and "1e3" through as 30 and 1000. Null or other text throws.
    /// </summary>
    static int Parse(string? text) =>
        double.TryParse(text, CultureInfo.InvariantCulture, out var number) ? ToWhole(number) : throw new JsonException();

    /// <summary>
    /// 30.5 and NaN fail the first test, infinity the second, so the cast neither rounds nor
    /// overflows.
    /// </summary>
    static int ToWhole(double number) => number == Math.Floor(number) && Math.Abs(number) <= int.MaxValue
        ? (int)number
        : throw new JsonException($"{number} is no whole number of this size.");
}

/// <summary>For a list that a server makes of what many players sent: an entry that cannot be read is left out.</summary>
sealed class ReadableItemsConverter<T> : JsonConverter<T[]>
{
    /// <summary>
    /// The whole array is parsed before any entry is converted, so a failed entry cannot leave the
    /// reader in the middle of it. Broken JSON syntax, or a value that is not an array, still fails
    /// as a whole, since that happens outside the try.
    /// </summary>
    public override T[] Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        var readable = new List<T>();
        foreach (var item in JsonElement.ParseValue(ref reader).EnumerateArray())
        {
            try
            {
                readable.Add(item.Deserialize<T>(options)!);
            }
            catch (Exception error) when (error is JsonException or InvalidOperationException)
            {
                EngineLog.Warning($"An entry of {typeof(T).Name} cannot be read: {error.Message}");
            }
        }

        return [.. readable];
    }

    public override void Write(Utf8JsonWriter writer, T[] value, JsonSerializerOptions options) =>
        throw new NotSupportedException();
}

/// <summary>Writes enumerations as numbers and reads them by number or by name.</summary>
sealed class LenientEnumConverter : JsonConverterFactory
{
    /// <summary>
    /// Converters in the options take precedence over an attribute on the type, so an enumeration
    /// with its own converter has to be turned away here.
    /// </summary>
    public override bool CanConvert(Type type) => type.IsEnum && !type.IsDefined(typeof(JsonConverterAttribute), false);

    public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options) =>
        (JsonConverter)Activator.CreateInstance(typeof(For<>).MakeGenericType(type))!;

    sealed class For<T> : JsonConverter<T> where T : struct, Enum
    {
        /// <summary>
        /// A number is taken even if the enumeration defines no member for it.
        /// </summary>
        public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            reader.TokenType == JsonTokenType.String ? Named(reader.GetString()) : (T)Enum.ToObject(type, reader.GetInt64());

        public override T ReadAsPropertyName(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            Named(reader.GetString());

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
            writer.WriteNumberValue(Convert.ToInt64(value));

        /// <summary>
        /// As a dictionary key the value is written by name, unlike elsewhere. One without a name
        /// is written as its digits, which Named reads back.
        /// </summary>
        public override void WriteAsPropertyName(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
            writer.WritePropertyName(value.ToString());

        /// <summary>
        /// Enum.TryParse takes digits as well as names, so "2" and 2 give the same value.
        /// </summary>
        static T Named(string? name) => Enum.TryParse(name, ignoreCase: true, out T value) ? value : throw new JsonException();
    }
}
