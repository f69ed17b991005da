using StandIn;

namespace Tests;

/// <summary>
/// A request whose time is out may still be carried out. For each that changes something the server does so after the game has
/// given up waiting, and after it has asked what came of it.
/// </summary>
public sealed partial class LateAnswersTests : IDisposable
{
    readonly Server server = TestServer.Start();

    public void Dispose() => server.Dispose();

    [Fact]
    public void OfTheAccountAndItsSave() => Fresh.Run(host =>
    {
        var player = new UnheardPlayer(host, server);
        server.Connect(UnheardPlayer.TimeOutSec, "/accounts", "/cloud");
        player.Delay("/accounts/CreateId", () => player.IsOnMap() && AurikHelper.IsReady, () => host.StartAt(31));
        player.ExpectNoLie();
    });
}
