namespace StandIn;

/// <summary>The versions that players are asked to update to. There are none until a test or the state file names some.</summary>
public sealed class UpdateService(Server server) : Service(server, "/update")
{
    readonly List<Suggestion> suggestions = server.State.Keep<List<Suggestion>>("update");

    public override void Map(Routes routes) => routes.Get("/api/storeupdate/*", _ => suggestions);

    public override void Configure(GameConfiguration game)
    {
        game.Switches["StoreUpdateHost"] = Url;
        game.Switches["StoreUpdateTestHost"] = Url;
    }

    public void Suggest(Suggestion suggestion) => Server.Change(() => suggestions.Add(suggestion));

    public sealed record Suggestion(string version, int versionCode, int priority, string message);
}
