/*
 * Get and Set both test the type with IsTypeValid before StoredValue does the work. Errors while
 * reading stored data reach the caller.
 */
using System.Text.Json;

namespace QorvModule.Utility;

/// <summary>Records into the preferences, in the same forms as <see cref="PreferenceRecorder"/>.</summary>
public sealed class PreferenceStoreRecorder : IRecorder
{
    /// <summary>
    /// The default is what gets tested, not the stored value; a missing key skips the test.
    /// </summary>
    public T Get<T>(string key, T defaultValue) =>
        HasKey(key) && IsTypeValid(defaultValue) ? StoredValue.Read(key, defaultValue) : defaultValue;

    public bool Set<T>(string key, T t)
    {
        var valid = IsTypeValid(t);
        Debugger.Assert(valid, $"Type Invalid!! {typeof(T).FullName}");
        if (valid)
        {
            StoredValue.Write(key, t);
        }

        return valid;
    }

    public bool HasKey(string key) => Preferences.HasKey(key);

    public bool DeleteKey(string key)
    {
        // Must be asked before the delete, which would make the answer false.
        var existed = HasKey(key);
        Preferences.DeleteKey(key);
        return existed;
    }

    static bool IsConcreteType(object? obj) => obj is int or bool or float or string or DateTime;

    /// <summary>
    /// Plain types pass at once. Others, null included, are serialized as a trial and the text is
    /// thrown away, so Set serializes such a value twice.
    /// </summary>
    static bool IsTypeValid<T>(T value)
    {
        if (IsConcreteType(value))
        {
            return true;
        }

        try
        {
            SimpleJsonConverter.Serialize(value);
            return true;
        }
        catch (Exception error) when (error is JsonException or NotSupportedException or InvalidOperationException)
        {
            ColoredDebug.Log($"Json으로 Serialize할 수 없는 타입입니다. {typeof(T).FullName}", DebugColor.Cyan);
            return false;
        }
    }
}
