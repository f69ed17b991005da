namespace QorvModule.Recorder;

/// <summary>Typed values by key. A value that cannot be read gives the default; nothing throws.</summary>
public interface IRecorder
{
    T Get<T>(string key, T defaultValue);

    bool Set<T>(string key, T value);

    bool HasKey(string key);

    void DeleteKey(string key);

    void SaveAll();

    void DeleteAll();
}

/// <summary>A recorder that knows its keys and counts its saves.</summary>
public interface IDocument : IRecorder
{
    int Version { get; }

    IEnumerable<string> GetKeys();
}
