/*
 * Keeps preferences in a SQLite table and reads them all at once when it is opened. Open goes
 * through Load, which checks the file, makes sure of the table and reads every row. Damage found
 * on the way makes Open move the file aside and load a new one, while trouble in reaching the file
 * gives null and leaves it in place. After that, Write applies each batch in one transaction over
 * the same connection until Dispose.
 */
using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Engine;

/// <summary>The SQLite database behind the preferences: one row a key, every commit flushed to the disk.</summary>
internal sealed class PreferenceFile : IDisposable
{
    const int WrongTable = 1;
    const int Corrupt = 11;
    const int NotADatabase = 26;
    const int BusySeconds = 2;

    readonly SqliteConnection connection;

    PreferenceFile(string path)
    {
        // Without pooling, Dispose really closes the file, which SetAside relies on when it moves
        // it. A locked database is retried for up to two seconds before the command fails.
        var settings = new SqliteConnectionStringBuilder { DataSource = path, Pooling = false, DefaultTimeout = BusySeconds };
        connection = new SqliteConnection(settings.ToString());
    }

    /// <summary>
    /// Reads the file, or starts a new one in place of a damaged one. Null when it cannot be reached: it may be sound,
    /// so this run's blank values must not be written over it.
    /// </summary>
    public static (PreferenceFile File, Dictionary<string, object> Values)? Open(string path)
    {
        try
        {
            path = Path.GetFullPath(path);
            // SQLite creates a missing file but not a missing folder.
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            try
            {
                return Load(path);
            }
            catch (Exception error) when (MeansDamage(error))
            {
                var keptAs = SetAside(path);
                EngineLog.Warning($"The preference file is damaged ({error.Message}); kept as {keptAs}, starting a new one.");
                return Load(path);
            }
        }
        catch (Exception error) when (error is SqliteException or IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"The preference file {path} cannot be opened ({error.Message}); nothing is saved in this run.");
            return null;
        }
    }

    /// <summary>Writes all of the changes or none; a null value deletes its key.</summary>
    public void Write(Dictionary<string, object?> changes)
    {
        // Leaving without Commit, as when a command throws, rolls everything back on disposal.
        using var transaction = connection.BeginTransaction();
        foreach (var (key, value) in changes)
        {
            using var command = connection.CreateCommand();
            command.Parameters.AddWithValue("$key", key);
            if (value is null)
            {
                command.CommandText = "DELETE FROM preferences WHERE key = $key";
            }
            else
            {
                // As text, because SQLite has no NaN and one such float would fail every later save.
                command.CommandText = "INSERT OR REPLACE INTO preferences (key, kind, value) VALUES ($key, $kind, $value)";
                command.Parameters.AddWithValue("$kind", value switch { int => "int", float => "float", _ => "text" });
                // The invariant culture must match the one in ReadAll: 0.5 is stored as "0.5" even
                // where the system writes a decimal comma.
                command.Parameters.AddWithValue("$value", Convert.ToString(value, CultureInfo.InvariantCulture));
            }

            command.ExecuteNonQuery();
        }

        transaction.Commit();
    }

    public void Dispose() => connection.Dispose();

    static (PreferenceFile, Dictionary<string, object>) Load(string path)
    {
        var file = new PreferenceFile(path);
        try
        {
            file.Prepare();
            return (file, file.ReadAll());
        }
        catch
        {
            // The connection has to be closed before the error reaches Open, which may then move
            // the file.
            file.Dispose();
            throw;
        }
    }

    /// <summary>
    /// Other SQLite errors, such as a locked file, say nothing about the contents and must not get
    /// a file replaced.
    /// </summary>
    static bool MeansDamage(Exception error) =>
        error is InvalidDataException or SqliteException { SqliteErrorCode: WrongTable or Corrupt or NotADatabase };

    static string SetAside(string path)
    {
        var target = path + ".damaged";
        // Earlier damaged files are kept: with ".damaged" and ".damaged-2" taken, the next is
        // ".damaged-3".
        for (var number = 2; File.Exists(target); number++)
        {
            target = $"{path}.damaged-{number}";
        }

        // The journals go first: left behind, they would be played into the new file.
        foreach (var suffix in new[] { "-wal", "-shm", "-journal", "" }.Where(suffix => File.Exists(path + suffix)))
        {
            // The suffix stays at the end of the new name, where SQLite looks for the journal of
            // the moved database.
            File.Move(path + suffix, target + suffix, overwrite: true);
        }

        return target;
    }

    void Prepare()
    {
        connection.Open();
        using var command = connection.CreateCommand();
        command.CommandText = "PRAGMA quick_check(1)";
        // The check comes before anything that writes, and stops at the first problem.
        if (command.ExecuteScalar() is string verdict and not "ok")
        {
            throw new InvalidDataException(verdict.ReplaceLineEndings(" "));
        }

        // WAL mode is stored in the file, but the two flush settings last only as long as the
        // connection and are needed on each opening.
        command.CommandText = """
            PRAGMA journal_mode = WAL;
            PRAGMA synchronous = FULL;
            PRAGMA fullfsync = ON;
            CREATE TABLE IF NOT EXISTS preferences (key TEXT PRIMARY KEY, kind TEXT NOT NULL, value TEXT NOT NULL) WITHOUT ROWID;
            """;
        command.ExecuteNonQuery();
    }

    Dictionary<string, object> ReadAll()
    {
        using var command = connection.CreateCommand();
        command.CommandText = "SELECT key, kind, value FROM preferences";
        using var rows = command.ExecuteReader();
        var values = new Dictionary<string, object>();
        while (rows.Read())
        {
            var (key, text) = (rows.GetString(0), rows.GetString(2));
            // One row with an unknown kind or a number that does not parse, such as an "int" of
            // "12x", counts as damage to the whole file.
            values[key] = rows.GetString(1) switch
            {
                "text" => text,
                "int" when int.TryParse(text, CultureInfo.InvariantCulture, out var whole) => whole,
                "float" when float.TryParse(text, CultureInfo.InvariantCulture, out var number) => number,
                _ => throw new InvalidDataException($"the value of '{key}' is unreadable"),
            };
        }

        return values;
    }
}
