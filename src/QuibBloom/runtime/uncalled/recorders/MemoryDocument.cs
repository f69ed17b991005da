/*
 * Adds a save counter that is itself a record, so GetKeys lists it after a save and DeleteAll
 * resets it.
 */
namespace QorvModule.Recorder;

/// <summary>A document in memory; saving only counts.</summary>
public sealed class MemoryDocument : MemoryRecorder, IDocument
{
    const string VersionKey = "MemoryDocument_Version";

    public int Version => Get(VersionKey, 0);

    public IEnumerable<string> GetKeys() => records.Keys;

    public override void SaveAll() => Set(VersionKey, Version + 1);
}
