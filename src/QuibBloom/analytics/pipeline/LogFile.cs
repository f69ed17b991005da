using Microsoft.Data.Sqlite;

namespace QuibBloom;

/// <summary>The event file as a file: a check when it is opened, and a way out when it is damaged.</summary>
static class LogFile
{
    const int WrongTable = 1;
    const int Corrupt = 11;
    const int NotADatabase = 26;
    const int BusySeconds = 2;

    /// <summary>Opens or makes the file, checks it, and runs the statements that give it its layout.</summary>
    public static SqliteConnection Open(string path, string layout)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var settings = new SqliteConnectionStringBuilder { DataSource = path, Pooling = false, DefaultTimeout = BusySeconds };
        var connection = new SqliteConnection(settings.ToString());
        try
        {
            connection.Open();
            using var command = connection.CreateCommand();
            command.CommandText = "PRAGMA quick_check(1)";
            if (command.ExecuteScalar() is string verdict and not "ok")
            {
                throw new InvalidDataException(verdict.ReplaceLineEndings(" "));
            }

            command.CommandText = layout;
            command.ExecuteNonQuery();
            return connection;
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    /// <summary>The content is at fault, as opposed to a file that is only out of reach.</summary>
    public static bool MeansDamage(Exception error) =>
        error is InvalidDataException or SqliteException { SqliteErrorCode: WrongTable or Corrupt or NotADatabase };

    /// <returns>The file's new name.</returns>
    public static string SetAside(string path)
    {
        var target = path + ".damaged";
        for (var number = 2; File.Exists(target); number++)
        {
            target = $"{path}.damaged-{number}";
        }

        // The journals go first: left behind, they would be played into the new file.
        foreach (var suffix in new[] { "-wal", "-shm", "-journal", "" }.Where(suffix => File.Exists(path + suffix)))
        {
            File.Move(path + suffix, target + suffix, overwrite: true);
        }

        return target;
    }
}
