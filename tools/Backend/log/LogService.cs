using System.Text.Json;

namespace StandIn;

/// <summary>The collector of analytics events. Run by hand, it writes them to "events.jsonl" beside its state.</summary>
public sealed class LogService(Server server) : Service(server, "/log")
{
    readonly List<IReadOnlyDictionary<string, string>> events = [];
    readonly HashSet<string> seen = [];

    /// <summary>Each event's fields, in the order of arrival. One that was sent again counts once.</summary>
    public IReadOnlyList<IReadOnlyDictionary<string, string>> Events => Server.Change(events.ToArray);

    public override object Refusal => Reply.Text("Busy", 503);

    public override void Map(Routes routes) => routes.Get("/", Collect);

    public override void Configure(GameConfiguration game)
    {
        game.Switches["VarrowLogHost"] = Url;

        // The game sends nothing until a server has told it the time.
        Server.Get<TimeService>().Configure(game);
    }

    Reply Collect(Call call)
    {
        if (!call.Query.ContainsKey("event") || !call.Query.TryGetValue("log_guid", out var id))
        {
            return Reply.Text("Not an event", 400);
        }

        if (seen.Add(id))
        {
            events.Add(call.Query);
            if (Server.Options.StateFolder is { } folder)
            {
                File.AppendAllLines(Path.Combine(folder, "events.jsonl"), [JsonSerializer.Serialize(call.Query)]);
            }
        }

        return Reply.Text("ok");
    }
}
