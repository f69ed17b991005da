/*
 * Tracks which preferences belong to the group, in a set that Set extends and SaveAll stores. A
 * later instance with the same prefix reads that set back on first use.
 */
namespace QorvModule.Recorder;

/// <summary>A group of preferences that can be listed and deleted together.</summary>
public sealed class PreferenceDocument(string prefix) : PreferenceRecorder, IDocument
{
    readonly string keysKey = prefix + "PreferenceDocument_Keys";
    readonly string versionKey = prefix + "PreferenceDocument_Version";

    public HashSet<string> Keys => field ??= Get<HashSet<string>?>(keysKey, null) ?? [];

    public int Version => Get(versionKey, 0);

    public IEnumerable<string> GetKeys() => Keys;

    public override bool Set<T>(string key, T value)
    {
        Keys.Add(key);
        return base.Set(key, value);
    }

    public override void SaveAll()
    {
        Set(versionKey, Version + 1);
        // Set adds keysKey to Keys before writing, so the stored list includes both bookkeeping
        // keys.
        Set(keysKey, Keys);
        base.SaveAll();
    }

    public override void DeleteAll()
    {
        // The bookkeeping keys join the set only on saving, so they are appended here.
        Keys.Append(versionKey).Append(keysKey).ForEach(DeleteKey);
        Keys.Clear();
        // This class's own SaveAll would write the bookkeeping records again.
        base.SaveAll();
    }
}
