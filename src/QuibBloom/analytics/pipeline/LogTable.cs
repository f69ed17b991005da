using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace QorvPlatform.AnalyticsVarrow;

/// <summary>The stored events as SQL. Every call waits for the disk: it is for the thread of the database only.</summary>
public sealed class LogTable : IDisposable
{
    const string DbCollectionName = AnalyticsVarrowSender.DatabaseCollectionName;

    // A killed process loses nothing with this; a power cut may lose the last events, but never the file.
    const string Layout = $"""
        PRAGMA auto_vacuum = FULL;
        PRAGMA journal_mode = WAL;
        PRAGMA synchronous = NORMAL;
        CREATE TABLE IF NOT EXISTS {DbCollectionName} (
            LogSchemaId TEXT PRIMARY KEY, TimeStamp INTEGER NOT NULL, EventName TEXT NOT NULL, Log TEXT NOT NULL,
            State INTEGER NOT NULL, TryCount INTEGER NOT NULL);
        CREATE INDEX IF NOT EXISTS by_time ON {DbCollectionName} (TimeStamp);
        CREATE INDEX IF NOT EXISTS by_state ON {DbCollectionName} (State);
        CREATE INDEX IF NOT EXISTS by_tries ON {DbCollectionName} (TryCount);
        """;

    readonly SqliteConnection connection;

    public LogTable(string path) => connection = LogFile.Open(path, Layout);

    /// <summary>One that is there already stays as it is.</summary>
    public void Insert(LogSchema log) => Run(
        $"INSERT OR IGNORE INTO {DbCollectionName} VALUES ($0, $1, $2, $3, $4, $5)",
        log.LogSchemaId, log.TimeStamp.Ticks, log.EventName, JsonSerializer.Serialize(log.Log), log.State, log.TryCount);

    public void Update(LogSchema log) => Run(
        $"UPDATE {DbCollectionName} SET State = $1, TryCount = $2 WHERE LogSchemaId = $0",
        log.LogSchemaId, log.State, log.TryCount);

    public void Delete(LogSchema log) => Run($"DELETE FROM {DbCollectionName} WHERE LogSchemaId = $0", log.LogSchemaId);

    public int DeleteOlderThan(DateTime utc) => Run($"DELETE FROM {DbCollectionName} WHERE TimeStamp < $0", utc.Ticks);

    /// <summary>Gives a fresh start to those that an earlier run was sending when it ended.</summary>
    public int ResetSending() =>
        Run($"UPDATE {DbCollectionName} SET State = $0, TryCount = 0 WHERE State = $1", LogState.PENDING, LogState.SENDING);

    /// <summary>The oldest events that are not being sent, which from now on are.</summary>
    public List<LogSchema> TakeForSending(int most)
    {
        List<LogSchema> taken = [];
        const string oldest = $"SELECT * FROM {DbCollectionName} WHERE State <> $0 ORDER BY rowid LIMIT $1";
        using (var query = Command(oldest, LogState.SENDING, most))
        {
            using var rows = query.ExecuteReader();
            while (rows.Read())
            {
                var time = new DateTime(rows.GetInt64(1), DateTimeKind.Utc);
                var fields = ReadFields(rows.GetString(3));
                taken.Add(new(rows.GetGuid(0), time, rows.GetString(2), fields, LogState.SENDING, rows.GetInt32(5)));
            }
        }

        taken.ForEach(Update);
        return taken;
    }

    public void Dispose() => connection.Dispose();

    static OrderedDictionary<string, string>? ReadFields(string json)
    {
        try
        {
            return JsonSerializer.Deserialize<OrderedDictionary<string, string>>(json);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    int Run(string sql, params object[] values)
    {
        using var command = Command(sql, values);
        return command.ExecuteNonQuery();
    }

    SqliteCommand Command(string sql, params object[] values)
    {
        var command = connection.CreateCommand();
        command.CommandText = sql;
        command.Parameters.AddRange(values.Select((value, i) => new SqliteParameter($"${i}", value)));
        return command;
    }
}
