/*
 * Values are filed by key and then by the T of the call, so Get<long> after Set<int> gives the
 * default.
 */
namespace QorvModule.Utility;

/// <summary>Records in memory; a key holds one value for each type.</summary>
public sealed class DictionaryRecorder : IRecorder
{
    readonly Dictionary<string, Dictionary<Type, object?>> values = [];

    public T Get<T>(string key, T defaultValue) =>
        values.TryGetValue(key, out var byType) && byType.TryGetValue(typeof(T), out var value) ? (T)value! : defaultValue;

    public bool Set<T>(string key, T t)
    {
        // Leaves an existing inner dictionary alone, so the key's values of other types survive.
        values.TryAdd(key, []);
        values[key][typeof(T)] = t;
        return true;
    }

    public bool HasKey(string key) => values.ContainsKey(key);

    public bool DeleteKey(string key) => values.Remove(key);
}
