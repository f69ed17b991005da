using System.Text.Json;

namespace QorvPlatform.AnalyticsVarrow;

/// <summary>
/// The events that are not in the database yet. While that is locked or the disk is full they wait here, and at the end of a run
/// in a file of their own for the next.
/// </summary>
sealed class LateEvents(string databasePath)
{
    public const string Suffix = ".late";

    // Where there can be no database at all, they must not grow for ever.
    const int Most = 1000;

    readonly string file = databasePath + Suffix;
    readonly List<LogSchema> waiting = [];

    public void Add(params IEnumerable<LogSchema> logs)
    {
        lock (waiting)
        {
            waiting.AddRange(logs);
            waiting.RemoveRange(0, Math.Max(0, waiting.Count - Most));
        }
    }

    /// <summary>Those of the last run, which stay in their file until the database has them.</summary>
    public void Load()
    {
        if (File.Exists(file))
        {
            Try(() => Add(JsonSerializer.Deserialize<LogSchema[]>(File.ReadAllText(file)) ?? []));
        }
    }

    public void MoveInto(LogTable table)
    {
        foreach (var log in Waiting())
        {
            table.Insert(log);
            lock (waiting)
            {
                waiting.Remove(log);
            }
        }

        File.Delete(file);
    }

    public void Save()
    {
        if (Waiting() is [_, ..] logs)
        {
            Try(() => File.WriteAllText(file, JsonSerializer.Serialize(logs)));
        }
    }

    static void Try(Action step)
    {
        try
        {
            step();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            Debugger.Warning($"Late events are lost: {error.Message}");
        }
    }

    LogSchema[] Waiting()
    {
        lock (waiting)
        {
            return [.. waiting];
        }
    }
}
