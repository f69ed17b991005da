/*
 * Serves the server's clock as fourteen digits or as Unix milliseconds, and points both of the
 * game's time switches here.
 */
using System.Globalization;

namespace StandIn;

/// <summary>The time, in both forms that the game can ask for.</summary>
public sealed class TimeService(Server server) : Service(server, "/time")
{
    public override void Map(Routes routes)
    {
        // The invariant culture keeps the Gregorian year whatever the machine's locale.
        routes.Get("/api/time.php", _ => Reply.Text(Server.Now.ToString("yyyyMMddHHmmss", CultureInfo.InvariantCulture)));
        routes.Get("/getTime", _ => new { now = Server.Now.ToUnixTimeMilliseconds(), diff = 0 });
    }

    public override void Configure(GameConfiguration game)
    {
        game.Switches["TimeHost"] = Url;
        game.Switches["CloudTimeHost"] = Url;
    }
}
