using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Engine;

/// <summary>The SQLite database behind the preferences: one row a key, every commit flushed to the disk.</summary>
internal sealed class PreferenceFile(string path) : IDisposable
{
    const int BusySeconds = 2;
    const int WriteVersionOffset = 18;
    const int NewestWriteVersion = 2;

    readonly SqliteConnection connection = Connect(path);

    /// <summary>Makes a file that holds these rows, whole or not at all: one that is cut to nothing counts as damaged.</summary>
    public static void Create(string path, IEnumerable<KeyValuePair<string, object?>> rows)
    {
        var draft = path + ".new";
        File.Delete(draft);
        using (var file = new PreferenceFile(draft))
        {
            file.Prepare(rows);
        }

        // An earlier file's journals would be played into this one.
        foreach (var suffix in DamagedFile.Journals)
        {
            File.Delete(path + suffix);
        }

        File.Move(draft, path, overwrite: true);
    }

    /// <summary>Reads a file without locking it or making anything beside it, so a read-only or full disk will do.</summary>
    /// <returns>Null when it is missing or cannot be opened.</returns>
    public static PreferenceRows? Peek(string path)
    {
        try
        {
            return !File.Exists(path) ? null
                : PeekWithJournal(path) is { IsBroken: false } rows ? rows
                : Read($"file:{Uri.EscapeDataString(path)}?immutable=1&mode=ro");
        }
        catch (SqliteException)
        {
            return null;
        }
    }

    /// <summary>Call it first: on Unix, closing the handle that reads the header would drop SQLite's locks.</summary>
    public PreferenceRows Read()
    {
        var isUnwritable = File.Exists(path) && ReadWriteVersion() > NewestWriteVersion;
        var rows = PreferenceRows.Read(connection);
        if (isUnwritable)
        {
            rows.Fault ??= "its header forbids writing";
        }

        return rows;
    }

    /// <summary>Readies the file for writing. Table and rows come together: an empty table would pass for a save.</summary>
    public void Prepare(IEnumerable<KeyValuePair<string, object?>> firstRows)
    {
        connection.Open();
        Execute("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; PRAGMA fullfsync = ON");
        using var transaction = connection.BeginTransaction();
        Execute($"CREATE TABLE IF NOT EXISTS {PreferenceRows.Table}");
        if (Execute("SELECT 1 FROM pragma_table_info('preferences') WHERE name = 'checksum'") == null)
        {
            // The trigger lets support and developers edit a value by hand without that counting as damage.
            Execute($"""
                ALTER TABLE preferences ADD COLUMN {PreferenceRows.ChecksumColumn};
                CREATE TRIGGER IF NOT EXISTS edited AFTER UPDATE OF key, kind, value ON preferences
                BEGIN UPDATE preferences SET checksum = NULL WHERE key = new.key; END
                """);
        }

        Put(firstRows);
        transaction.Commit();
    }

    /// <summary>Writes all of the changes or none; a null value deletes its key.</summary>
    public void Write(IEnumerable<KeyValuePair<string, object?>> changes)
    {
        using var transaction = connection.BeginTransaction();
        Put(changes);
        transaction.Commit();
    }

    /// <summary>Leaves nothing of what was deleted between the rows or in the journal.</summary>
    public void Purge() => Execute("VACUUM; PRAGMA wal_checkpoint(TRUNCATE)");

    /// <summary>The target is replaced only by a complete copy.</summary>
    public void CopyTo(string target)
    {
        var draft = target + ".new";
        File.Delete(draft);
        Execute("VACUUM INTO $draft", ("$draft", draft));
        File.Move(draft, target, overwrite: true);
    }

    public void Dispose() => connection.Dispose();

    static SqliteConnection Connect(string source) =>
        new(new SqliteConnectionStringBuilder { DataSource = source, Pooling = false, DefaultTimeout = BusySeconds }.ToString());

    static PreferenceRows Read(string source)
    {
        using var connection = Connect(source);
        return PreferenceRows.Read(connection);
    }

    /// <summary>
    /// After a kill the latest saves are only in the journal, which SQLite reads for whoever may write: so from a copy.
    /// </summary>
    static PreferenceRows? PeekWithJournal(string path)
    {
        if (!File.Exists(path + DamagedFile.Journal))
        {
            return null;
        }

        try
        {
            var folder = Directory.CreateTempSubdirectory();
            try
            {
                var copy = Path.Combine(folder.FullName, "copy");
                foreach (var suffix in new[] { "", DamagedFile.Journal })
                {
                    File.Copy(path + suffix, copy + suffix);
                    File.SetAttributes(copy + suffix, FileAttributes.Normal);
                }

                return Read(copy);
            }
            finally
            {
                folder.Delete(recursive: true);
            }
        }
        catch (Exception error) when (PreferenceKeeper.IsDiskTrouble(error))
        {
            return null;
        }
    }

    int ReadWriteVersion()
    {
        using var stream = File.Open(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        stream.Position = WriteVersionOffset;
        return stream.ReadByte();
    }

    void Put(IEnumerable<KeyValuePair<string, object?>> changes)
    {
        foreach (var (key, value) in changes)
        {
            if (value is null)
            {
                Execute("DELETE FROM preferences WHERE key = $key", ("$key", key));
                continue;
            }

            // As text, because SQLite has no NaN and one such float would fail every later save.
            var text = Convert.ToString(value, CultureInfo.InvariantCulture)!;
            var kind = value switch { int => "int", float => "float", _ => "text" };
            Execute("INSERT OR REPLACE INTO preferences (key, kind, value, checksum) VALUES ($key, $kind, $value, $checksum)",
                ("$key", key), ("$kind", kind), ("$value", text), ("$checksum", PreferenceRows.Checksum(key, kind, text)));
        }
    }

    object? Execute(string sql, params ReadOnlySpan<(string Name, object Value)> parameters)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        foreach (var (name, value) in parameters)
        {
            command.Parameters.AddWithValue(name, value);
        }

        return command.ExecuteScalar();
    }
}
