/*
 * Keeps values as plain objects in a dictionary and returns them through a typed Get, which falls
 * back to the caller's default.
 */
using System.Globalization;

namespace QorvModule.Recorder;

/// <summary>Records for this run only.</summary>
public class MemoryRecorder : IRecorder
{
    protected readonly Dictionary<string, object?> records = [];

    public virtual T Get<T>(string key, T defaultValue)
    {
        // A stored null counts as present, so a reference type gets null here and not the default.
        if (!records.TryGetValue(key, out var value))
        {
            return defaultValue;
        }

        try
        {
            // Numbers that came through JSON are long or double.
            var isNumber = defaultValue is int or float;
            // An int or float default asks for conversion: a stored long 5 read with default 0
            // gives the int 5. Other values are only cast. A failed cast or an overflow ends in
            // the catch.
            return (T)(isNumber ? Convert.ChangeType(value, typeof(T), CultureInfo.InvariantCulture) : value)!;
        }
        catch (Exception error)
        {
            Debugger.Verbose($"MemoryRecorder.Get: Invalid Type: {key}, {error.Message}");
            return defaultValue;
        }
    }

    public virtual bool Set<T>(string key, T value)
    {
        records[key] = value;
        return true;
    }

    public virtual bool HasKey(string key) => records.ContainsKey(key);

    public virtual void DeleteKey(string key) => records.Remove(key);

    public virtual void SaveAll() { }

    public virtual void DeleteAll() => records.Clear();
}
