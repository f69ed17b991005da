using StandIn;

namespace Tests;

/// <summary>Points the game at a stand-in in the same process. The game reads its addresses once, so this comes first.</summary>
static class Addresses
{
    public static void Apply(this GameConfiguration configuration)
    {
        foreach (var (name, text) in configuration.Texts())
        {
            Resources.Replace(name, text);
        }
    }

    /// <summary>For a game in a real window: a server on the real clock, and the addresses of these of its services.</summary>
    public static Server Serve(ServerOptions options, params string[] prefixes)
    {
        var server = Server.Start(options);
        server.Configuration(prefixes: prefixes).Apply();
        return server;
    }
}
