using Microsoft.Data.Sqlite;
using QorvPlatform.AnalyticsVarrow;
using StandIn;

namespace Tests;

/// <summary>Looks at both ends of the events' way: the game's file and the stand-in's collector.</summary>
static class Collector
{
    public const string Path = "/log/";

    public static string FileIn(string folder) => System.IO.Path.Combine(folder, AnalyticsVarrowSender.FileName);

    public static IReadOnlyList<IReadOnlyDictionary<string, string>> Events(this Server server) =>
        server.Get<LogService>().Events;

    public static int Tries(this Server server, string eventName) =>
        server.CallsTo(Path).Count(call => call.Query["event"] == eventName);

    /// <summary>The names of the stored events, oldest first.</summary>
    public static List<string> Stored(string folder)
    {
        using var connection = new SqliteConnection($"Data Source={FileIn(folder)};Pooling=false");
        connection.Open();
        using var command = connection.CreateCommand();
        command.CommandText = "SELECT count(*) FROM sqlite_master WHERE name = 'pellix'";
        if (command.ExecuteScalar() is 0L)
        {
            return [];
        }

        command.CommandText = "SELECT EventName FROM pellix ORDER BY rowid";
        using var rows = command.ExecuteReader();
        return [.. rows.Cast<System.Data.IDataRecord>().Select(row => row.GetString(0))];
    }

    /// <summary>
    /// Sends all that is stored, and then nothing more: play in game time would outrun the requests into their time-out.
    /// </summary>
    public static void Deliver(this HeadlessHost host, Server server)
    {
        var mark = Guid.NewGuid().ToString();
        AnalyticsHelper.LogEvent("mark", ANALYTICS_TYPE.VARROW, mark);
        AnalyticsHelper.SetLogInterval(0);
        host.UntilReal(
            () => server.Events().Any(e => e.GetValueOrDefault("v1") == mark) && Stored(Application.DataPath).Count == 0);
        AnalyticsHelper.SetLogInterval(int.MaxValue);
    }
}
