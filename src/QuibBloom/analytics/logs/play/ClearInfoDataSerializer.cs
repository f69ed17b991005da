/*
 * Stores the three parts of a play under separate keys and puts them together again. The main part
 * decides whether a saved play exists; the two snapshots are optional. SaveLog and RemoveSavedLog
 * flush once after touching the keys, and loading does not delete, so the caller has to remove the
 * record after use.
 */
using System.Text.Json;

namespace QuibBloom;

/// <summary>Keeps the record of an unfinished play, of which there is one at most, for a later run.</summary>
public static class ClearInfoDataSerializer
{
    public const string SaveKey = "ClearInfoLogger_SaveKey";
    public const string SaveStartLogKey = "ClearInfoMaker_SaveStartLogKey";
    public const string SaveEndLogKey = "ClearInfoMaker_SaveEndLogKey";

    static readonly PreferenceRecorder recorder = new();

    public static bool HasSavedLog() => recorder.HasKey(SaveKey);

    /// <summary>A snapshot that the record lacks stays as it was saved before.</summary>
    public static void SaveLog(ClearInfoData data)
    {
        Write(SaveKey, data.Main);
        Write(SaveStartLogKey, data.OnStart);
        Write(SaveEndLogKey, data.OnFinish);
        recorder.SaveAll();
    }

    public static ClearInfoData? LoadSavedLog()
    {
        try
        {
            // A main part without its two lists counts as unreadable, because sending enumerates
            // both.
            return Read<ClearInfoDataMain>(SaveKey, "mainString") is { usedItems: not null, inventoryItems: not null } main
                ? new ClearInfoData
                {
                    Main = main,
                    OnStart = Read<ClearInfoDataOnStart>(SaveStartLogKey, "startString"),
                    OnFinish = Read<ClearInfoDataOnFinish>(SaveEndLogKey, "endString"),
                }
                : null;
        }
        catch (JsonException error)
        {
            // Broken text is reported and returned as null, so it does not stop the caller, which
            // can then remove it.
            Debugger.Error($"LoadSavedLog: Exception: {error}");
            return null;
        }
    }

    public static void RemoveSavedLog()
    {
        // The snapshots go as well. Since saving skips missing parts, a leftover one would
        // otherwise be joined to the next play.
        Array.ForEach([SaveKey, SaveStartLogKey, SaveEndLogKey], recorder.DeleteKey);
        recorder.SaveAll();
    }

    static void Write(string key, object? part)
    {
        if (part != null)
        {
            recorder.Set(key, part);
        }
    }

    static T? Read<T>(string key, string label)
    {
        var text = recorder.Get(key, "");
        Debugger.Verbose($"LoadSavedLog: {label}: {text}");
        return SimpleJsonConverter.Deserialize<T>(text);
    }
}
