namespace QorvModule.Utility;

/// <summary>
/// Typed values by key, without saving. Unlike <see cref="QorvModule.Recorder.IRecorder"/> it throws on unreadable data.
/// </summary>
public interface IRecorder
{
    T Get<T>(string key, T defaultValue);

    bool Set<T>(string key, T t);

    bool HasKey(string key);

    /// <summary>True when the key existed.</summary>
    bool DeleteKey(string key);
}
