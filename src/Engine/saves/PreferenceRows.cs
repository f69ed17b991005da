using System.Globalization;
using System.Text;
using Microsoft.Data.Sqlite;

namespace Engine;

/// <summary>Whatever can be read of one preference file, sound or not.</summary>
internal sealed class PreferenceRows
{
    public const string Table = "preferences (key TEXT PRIMARY KEY, kind TEXT NOT NULL, value TEXT NOT NULL) WITHOUT ROWID";

    /// <summary>Added to the table afterwards, because the saves of earlier versions lack it.</summary>
    public const string ChecksumColumn = "checksum INTEGER";

    const int WrongTable = 1;
    const int Corrupt = 11;
    const int NotADatabase = 26;

    /// <summary>The rows that are as they were written.</summary>
    public Dictionary<string, object> Values { get; } = [];

    /// <summary>The rows that read but fail their checksum: better than nothing, worse than a copy.</summary>
    public Dictionary<string, object> Doubtful { get; } = [];

    /// <summary>Nothing was ever written to the file, or it was cut down to nothing.</summary>
    public bool IsBlank { get; set; }

    /// <summary>The file's structure is damaged, so there is no telling which rows are missing.</summary>
    public bool IsBroken { get; private set; }

    /// <summary>The first thing found wrong; null for a sound file.</summary>
    public string? Fault { get; set; }

    /// <summary>SQLite checks its pages but not what is in them, and one flipped bit makes 340 coins 740.</summary>
    public static uint Checksum(string key, string kind, string text) =>
        Encoding.UTF8.GetBytes($"{key}\n{kind}\n{text}").Aggregate(0u, System.Numerics.BitOperations.Crc32C);

    /// <exception cref="SqliteException">The file cannot be reached, which is no sign of damage.</exception>
    public static PreferenceRows Read(SqliteConnection connection)
    {
        var rows = new PreferenceRows();
        rows.Try(() => rows.Check(connection));
        if (rows.IsBlank)
        {
            return rows;
        }

        // Without the pragma SQLite refuses a cut file outright. A bad page ends a scan, so the second comes from the far end.
        const string Salvage = "PRAGMA writable_schema = ON; SELECT * FROM preferences ORDER BY key";
        rows.Try(() => rows.Scan(connection, rows.IsBroken ? Salvage : "SELECT * FROM preferences"));
        if (rows.IsBroken)
        {
            rows.Try(() => rows.Scan(connection, Salvage + " DESC"));
        }

        return rows;
    }

    void Try(Action read)
    {
        try
        {
            read();
        }
        catch (Exception error)
            when (error is InvalidDataException or SqliteException { SqliteErrorCode: WrongTable or Corrupt or NotADatabase })
        {
            IsBroken = true;
            Fault ??= error.Message;
        }
    }

    void Check(SqliteConnection connection)
    {
        connection.Open();
        using var command = new SqliteCommand("PRAGMA integrity_check(1)", connection);
        if (command.ExecuteScalar() is string verdict and not "ok")
        {
            throw new InvalidDataException(verdict.ReplaceLineEndings(" "));
        }

        command.CommandText = "SELECT count(*) FROM sqlite_schema";
        IsBlank = command.ExecuteScalar() is 0L;

        // A flipped bit in a column's name or type leaves a file that reads well and spoils every write.
        command.CommandText = "SELECT sql FROM sqlite_schema WHERE name = 'preferences'";
        if (!IsBlank && $"{command.ExecuteScalar()}".Replace($", {ChecksumColumn}", "") != $"CREATE TABLE {Table}")
        {
            throw new InvalidDataException("its table is not the one that was made");
        }
    }

    void Scan(SqliteConnection connection, string query)
    {
        connection.Open();
        using var command = new SqliteCommand(query, connection);
        using var row = command.ExecuteReader();
        while (row.Read())
        {
            if (row.FieldCount < 3 || row[0] is not string key || row[1] is not string kind || row[2] is not string text
                || Parse(kind, text) is not { } value)
            {
                Fault ??= $"the value of '{row[0]}' is unreadable";
            }
            else if (row.FieldCount > 3 && row[3] is long sum && sum != Checksum(key, kind, text))
            {
                Fault ??= $"the value of '{key}' is not what was written";
                Doubtful[key] = value;
            }
            else
            {
                Values[key] = value;
            }
        }
    }

    static object? Parse(string kind, string text) => kind switch
    {
        "text" => text,
        "int" when int.TryParse(text, CultureInfo.InvariantCulture, out var whole) => whole,
        "float" when float.TryParse(text, CultureInfo.InvariantCulture, out var number) => number,
        _ => null,
    };
}
