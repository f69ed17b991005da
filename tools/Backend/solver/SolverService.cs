/*
 * Collects the results that solver runs send as query strings, and shows them as one table. Each
 * accepted request becomes a row of whatever fields it had, so rows may differ in their fields;
 * Table evens them out only when it is asked for.
 */
namespace StandIn;

/// <summary>The log of unattended solver runs. "/solver/log.csv" shows all that has come.</summary>
public sealed class SolverService(Server server) : Service(server, "/solver")
{
    readonly List<Dictionary<string, string>> rows = server.State.Keep<List<Dictionary<string, string>>>("solver");

    public IReadOnlyList<IReadOnlyDictionary<string, string>> Rows => Server.Change(rows.ToArray);

    public override object Refusal => Reply.Text("Busy", 503);

    public override void Map(Routes routes)
    {
        routes.Get("/log.xlg", Collect);
        routes.Get("/log.csv", _ => Table());
    }

    public override void Configure(GameConfiguration game) => game.Switches["SolverLogHost"] = Url;

    Reply Collect(Call call)
    {
        if (!call.Query.ContainsKey("RunGroup") || !call.Query.ContainsKey("EndResult"))
        {
            return Reply.Text("Not a result", 400);
        }

        rows.Add(new(call.Query));
        return Reply.Text("ok");
    }

    Reply Table()
    {
        // Columns are all field names in the order first met. If only the second row has a field
        // "Seed", that becomes the last column and the first row is blank there.
        var columns = rows.SelectMany(row => row.Keys).Distinct().ToList();
        return Csv.Of([columns, .. rows.Select(row => columns.Select(column => row.GetValueOrDefault(column, "")))]);
    }
}
