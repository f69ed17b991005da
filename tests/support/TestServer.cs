using StandIn;

namespace Tests;

/// <summary>
/// The stand-in for the game's servers in a test. Start it outside <see cref="Fresh.Run"/>; every run that captures it
/// shares the one server.
/// </summary>
static class TestServer
{
    /// <summary>Game time outruns any socket, so only a test about time-outs wants one that can be reached.</summary>
    public const int NoTimeOut = 1_000_000;

    // Tests block threads of the pool, which adds new ones too slowly for the server.
    static TestServer() => ThreadPool.SetMinThreads(64, 64);

    /// <summary>Starts one whose clock begins where a headless host's does.</summary>
    public static Server Start(ServerOptions? options = null) => Server.Start((options ?? new()) with
    {
        RecordsCalls = true,
        Clock = new ShiftedClock(new DateTimeOffset(2027, 3, 10, 12, 0, 0, TimeSpan.Zero)),
    });

    /// <summary>Inside a run, before the game starts: gives it the addresses of these services, or of all.</summary>
    public static void Connect(this Server server, params string[] prefixes) => server.Connect(NoTimeOut, prefixes);

    public static void Connect(this Server server, int timeOutSec, params string[] prefixes) =>
        server.Configuration(timeOutSec, prefixes).Apply();

    public static void AdvanceClock(this Server server, TimeSpan span) => ((ShiftedClock)server.Options.Clock).Advance(span);
}
