/*
 * Reads build switches from a JSON resource into one static dictionary, loaded on first use and
 * then shared by the readers and Set. Get and GetAsync first check the requested type, then look
 * the key up and convert the stored value, falling back to the caller's default. LoadOrCreate and
 * its async twin read the resource again and replace the dictionary.
 */
using System.Globalization;
using System.Text.Json;

namespace QorvModule.ConfigurationSystem;

/// <summary>The build switches of "qorvmodule.configuration". Each reader brings its default; nothing is written back.</summary>
public static class Configuration
{
    const string ResourceName = "qorvmodule.configuration";

    /// <summary>
    /// Null only until the first load. A broken text leaves an empty dictionary here, so it is not
    /// parsed again on each read.
    /// </summary>
    static Dictionary<string, object?>? values;

    /// <summary>
    /// The assignment to the field happens inside SetDictionaryFromJson.
    /// </summary>
    static Dictionary<string, object?> Values => values ?? SetDictionaryFromJson(LoadJson());

    public static T Get<T>(string key, T defaultValue) =>
        IsTypeValid(typeof(T)) ? GetValueFromDictionary(key, defaultValue) : defaultValue;

    public static async Task<T> GetAsync<T>(string key, T defaultValue)
    {
        // Checked before the load, so an unsupported type returns its default without waiting for
        // the resource.
        if (!IsTypeValid(typeof(T)))
        {
            return defaultValue;
        }

        var start = Time.RealSinceStart;
        if (values == null)
        {
            var json = await LoadJsonAsync();

            // What was set during the wait stays.
            values ??= SetDictionaryFromJson(json);
        }

        Debugger.Verbose($"Configuration LoadTime : {Time.RealSinceStart - start}");
        return GetValueFromDictionary(key, defaultValue);
    }

    /// <summary>Overrides a value for this run.</summary>
    public static void Set<T>(string key, T value)
    {
        if (IsTypeValid(typeof(T)))
        {
            // Going through Values loads the text first. Otherwise a later first load would
            // replace the override.
            Values[key] = value;
        }
    }

    /// <summary>
    /// Replaces the whole dictionary, so values from Set and remembered defaults are dropped.
    /// </summary>
    public static void LoadOrCreate() => SetDictionaryFromJson(LoadJson());

    public static async Task LoadOrCreateAsync() => SetDictionaryFromJson(await LoadJsonAsync());

    public static string LoadJson() => GetTextOrDefault(Resources.LoadText(ResourceName));

    public static async Task<string> LoadJsonAsync() => GetTextOrDefault(await Resources.LoadTextAsync(ResourceName));

    /// <summary>
    /// A missing resource counts as an empty object and logs no error.
    /// </summary>
    static string GetTextOrDefault(string? text) => text ?? "{}";

    static T GetValueFromDictionary<T>(string key, T defaultValue)
    {
        // A missing key keeps the first reader's default: after Get("a", 1), Get("a", 2) returns
        // 1.
        if (Values.TryAdd(key, defaultValue))
        {
            return defaultValue;
        }

        try
        {
            // Whole numbers are stored as long, so reading an int needs this conversion. A stored
            // 3000000000 overflows int and gives the default. A JSON null gives null for string
            // and the default for the other types.
            return (T)Convert.ChangeType(Values[key], typeof(T), CultureInfo.InvariantCulture)!;
        }
        catch (Exception error) when (error is InvalidCastException or FormatException or OverflowException)
        {
            EngineLog.Info($"{typeof(T).FullName}로 캐스팅에 실패했습니다 >> key : {key}, value : {Values[key]}");
            return defaultValue;
        }
    }

    static bool IsTypeValid(Type type)
    {
        // Only exact types pass, so long, double and nullable types are refused.
        var isValid = type == typeof(bool) || type == typeof(int) || type == typeof(float) || type == typeof(string);
        if (!isValid)
        {
            EngineLog.Error($"{type.FullName}는 지원되지 않습니다! Dictionary의 기본 타입만 쓸 수 있습니다");
        }

        return isValid;
    }

    // Switches are read during the start-up, which a broken text must not end: the readers' defaults hold then.
    static Dictionary<string, object?> SetDictionaryFromJson(string json)
    {
        try
        {
            var members = JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(json) ?? [];
            return values = members.ToDictionary(member => member.Key, member => ValueOf(member.Value));
        }
        catch (JsonException)
        {
            var text = json.ReplaceLineEndings(" ");
            EngineLog.Error($"{ResourceName} is broken, so the defaults hold: {text}을 json 역직렬화할 수 없습니다.");
            return values = [];
        }
    }

    /// <summary>
    /// 3 becomes a long and 2.5 a double. Arrays and objects stay JsonElement, which the readers
    /// cannot convert, so they get their default.
    /// </summary>
    static object? ValueOf(JsonElement element) => element.ValueKind switch
    {
        JsonValueKind.Null => null,
        JsonValueKind.True or JsonValueKind.False => element.GetBoolean(),
        JsonValueKind.String => element.GetString(),
        JsonValueKind.Number when element.TryGetInt64(out var whole) => whole,
        JsonValueKind.Number => element.GetDouble(),
        _ => element,
    };
}
