using StandIn;
using Tests;

namespace Playtest;

/// <summary>The first level with the logs on: they have to reach the collector while the player plays on.</summary>
static class EventsScript
{
    static readonly string[] OfTheFirstClear = ["AEO_LEVEL", "Clearinfo_Narrowness", "Clearinfo", "PlayInfo"];

    static Server? server;

    public static Server StartCollector() => server = Addresses.Serve(new(), "/log");

    public static async Task Run(Player player)
    {
        await Scripts.FirstLevel(player);
        await player.Until(() => OfTheFirstClear.All(name => Arrived().Count(arrived => arrived == name) == 1));
        Console.WriteLine($"At the collector: {string.Join(", ", Arrived())}");

        static IEnumerable<string> Arrived() => server!.Get<LogService>().Events.Select(fields => fields["event"]);
    }
}
