namespace StandIn;

/// <summary>The attribution service's side of the cross-promotion: counts how often each game was shown and clicked.</summary>
public sealed class PostbackService(Server server) : Service(server, "/ads/postback")
{
    readonly Dictionary<string, int> counts = server.State.Keep<Dictionary<string, int>>("postbacks");

    /// <param name="kind">"impression" or "click".</param>
    /// <param name="app">As the path names it.</param>
    public int CountOf(string kind, string app) => Server.Change(() => counts.GetValueOrDefault($"/{kind}/{app}"));

    public override void Map(Routes routes)
    {
        routes.Get("/impression/*", Count);
        routes.Get("/click/*", Count);
    }

    public override void Configure(GameConfiguration game)
    {
        game.Switches["AttributionImpressionHost"] = $"{Url}/impression";
        game.Switches["AttributionClickHost"] = $"{Url}/click";
    }

    Reply Count(Call call)
    {
        var key = call.Path[Prefix.Length..];
        counts[key] = counts.GetValueOrDefault(key) + 1;
        return Reply.Text("ok");
    }
}
