using Microsoft.Data.Sqlite;

namespace QorvPlatform.AnalyticsVarrow;

/// <summary>Opens the event file, and tells one that is damaged from one that is only out of reach.</summary>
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

    /// <summary>The last two come of a row whose id or time cannot be read.</summary>
    public static bool MeansDamage(Exception error) =>
        error is SqliteException { SqliteErrorCode: WrongTable or Corrupt or NotADatabase }
            or InvalidDataException or FormatException or ArgumentOutOfRangeException;
}
