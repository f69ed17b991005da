/*
 * Checks how ServerTime fetches the time, keeps it running and recovers when a fetch fails. A
 * loopback server plays the time host, and most tests wait with UntilReal because the replies
 * travel over a real socket while the host's clock is under the test's control. Watch points the
 * configuration at that server and records the state changes, so it comes before the first use of
 * ServerTime.Instance. Other tests switch to a JSON source, or ask an NTP source directly over
 * UDP.
 */
using System.Net;
using System.Net.Sockets;
using QorvModule.TimeUtility.Implements;

namespace Tests;

public class ServerTimeTests
{
    static readonly DateTime Noon = new(2025, 1, 1, 12, 0, 0, DateTimeKind.Utc);

    [Theory]
    [InlineData("en-US")]
    [InlineData("th-TH")]
    public void TheServersTimeRunsOnWhateverTheDeviceSaysAndIsFetchedAgainAfterAnOutage(string culture) => Fresh.Run(host =>
    {
        // Thai culture counts years by the Buddhist calendar, 543 ahead, so a stamp parsed by the
        // device's culture would put 2025 in the wrong century.
        Boot.UseCulture(culture);
        using var server = new LoopbackServer(call => call.Reply("20250101120000"));
        var states = Watch(server);
        var clock = ServerTime.Instance;
        host.UntilReal(() => clock.IsValidServerTime);
        Assert.Equal(["HEAD /api/time.php", "GET /api/time.php"], server.Calls.Select(call => $"{call.Method} {call.Target}"));

        // A change of the device's date must not shift the server's time; only the 90 seconds that
        // really pass are added to noon.
        host.Clock.Now += TimeSpan.FromDays(30);
        host.Clock.Advance(TimeSpan.FromSeconds(90));
        Assert.Equal((Noon.AddSeconds(90), DateTimeKind.Utc), (clock.GetServerTime(), clock.GetServerTime().Kind));

        DeviceInfo.NetworkProbe = () => false;
        host.Step();
        Assert.False(clock.IsValidServerTime);
        DeviceInfo.NetworkProbe = () => true;
        host.UntilReal(() => clock.IsValidServerTime);
        Assert.Equal("Receiving Valid Invalid Receiving Valid", string.Join(' ', states));
        // The server repeats its fixed stamp, so noon instead of a later time proves that the
        // second fetch replaced the old reading.
        Assert.Equal(Noon, clock.GetServerTime());
    });

    [Fact]
    public void FourBadRepliesLeaveTheClockOnTheDevicesTime() => Fresh.Run(host =>
    {
        // The trailing line break makes the stamp invalid. Each of the four tries reports
        // Receiving, and the ten further seconds show that no fifth follows soon after Invalid.
        using var server = new LoopbackServer(call => call.Reply("20250101120000\n"));
        var states = Watch(server);
        var clock = ServerTime.Instance;
        host.UntilReal(() => states.Contains(ServerTimeState.Invalid));
        host.Run(10);
        Assert.Equal("Receiving Receiving Receiving Receiving Invalid", string.Join(' ', states));
        Assert.Equal(WallClock.UtcNow, clock.GetServerTime());
    });

    [Fact]
    public void TheTimeHealsAfterErrorsAfterNonsenseAndAfterASleep() => Fresh.Run(host =>
    {
        var status = 503;
        using var server = new LoopbackServer(call =>
            call.Reply(status == 200 ? $"{host.Clock.Now:yyyyMMddHHmmss}" : "", status));
        var states = Watch(server);
        var clock = ServerTime.Instance;
        host.UntilReal(() => states.Contains(ServerTimeState.Invalid));
        status = 200;
        // After giving up, the clock tries again by itself within this minute, now that the server
        // answers with 200.
        host.Clock.Advance(TimeSpan.FromMinutes(1));
        host.UntilReal(() => clock.IsValidServerTime);

        // The machine sleeps, and its stopwatch with it.
        host.Clock.Now += TimeSpan.FromHours(8);
        // The server stamps its replies with the host's present time, so only a new fetch can
        // close the gap of eight hours. The stamp has whole seconds, which is why the two times
        // need not match exactly.
        host.UntilReal(() => (WallClock.UtcNow - clock.GetServerTime()).Duration() < TimeSpan.FromSeconds(2));

        // The custom source expects JSON with a "now" field, so the bare digits that this server
        // still sends are nonsense to it.
        clock.SwitchToCustomAPI(server.Origin);
        host.UntilReal(() => states[^1] == ServerTimeState.Invalid);
        // A failed fetch leaves five states, four Receiving and one Invalid, so no Valid may stand
        // among the last five.
        Assert.DoesNotContain(ServerTimeState.Valid, states.TakeLast(5));
    });

    [Fact]
    public void AReplyThatCameWhileTheWindowWasMinimisedIsAskedForAgain() => Fresh.Run(host =>
    {
        LoopbackServer.Call? held = null;
        using var server = new LoopbackServer(call =>
        {
            // Only the first GET is held back; the HEAD before it and the later requests are
            // answered at once.
            if (held != null || call.Method == "HEAD")
            {
                call.Reply($"{host.Clock.Now:yyyyMMddHHmmss}");
            }
            else
            {
                held = call;
            }
        });
        Watch(server);
        var clock = ServerTime.Instance;
        host.UntilReal(() => held != null);
        var before = $"{host.Clock.Now:yyyyMMddHHmmss}";
        host.Clock.Advance(TimeSpan.FromHours(1));
        // The stamp is an hour old when it arrives. Taken as it is, it would leave the clock an
        // hour slow, far outside the five seconds allowed below.
        held!.Reply(before);
        host.UntilReal(() => clock.IsValidServerTime);
        Assert.Equal(WallClock.UtcNow, clock.GetServerTime(), TimeSpan.FromSeconds(5));
    });

    [Theory]
    [InlineData(true, 5, 65)]
    [InlineData(false, 0, 0)]
    public void OnlyADeveloperTravelsByTheJumps(bool isDeveloper, int serverJump, int bothJumps) => Fresh.Run(host =>
    {
        // The cheat bit in the user level makes a developer. For one, the reply's diff of 5000
        // milliseconds adds 5 seconds to the server time, and JumpSec adds 60 more to the client
        // time, 65 in all; for others both are ignored.
        Profile.SetUserLv(Profile.DEFAULT_USER_LV | (isDeveloper ? Profile.ENABLE_CHEAT : 0));
        using var server = new LoopbackServer(call => call.Reply("""{"now":1735732800000,"diff":5000}"""));
        Configuration.Set(Servers.CloudTimeHostKey, server.Origin);
        Application.Identifier = "com.zintra.quibbloom";
        ClientTime.JumpSec = 60;
        var clock = ServerTime.Instance;
        clock.SwitchToFirebaseAPI("db", "test");
        host.UntilReal(() => clock.IsValidServerTime);

        Assert.Equal("/getTime?dbUrl=db&bundleId=quibbloom&dbName=test", server.Calls[0].Target);
        Assert.Equal(Noon, clock.GetServerTime(withoutJump: true));
        Assert.Equal(Noon.AddSeconds(serverJump), clock.GetServerTime());
        Assert.Equal(Noon.AddSeconds(bothJumps), clock.GetClientTime());
    });

    [Fact]
    public void TheLateReplyOfAReplacedSourceIsDropped() => Fresh.Run(host =>
    {
        using var server = new LoopbackServer();
        var clock = ServerTime.Instance;
        clock.SwitchToCustomAPI(server.Origin + "/old");
        host.Step();
        var old = server.WaitForCall();
        // The source is replaced while the old request is still open, and the old reply is sent
        // first. If it counted, the clock would stand at 1970.
        clock.SwitchToCustomAPI(server.Origin + "/new");
        old.Reply("""{"now":0}""");
        host.Step();
        server.WaitForCall(1).Reply("""{"now":1735732800000}""");
        host.UntilReal(() => clock.IsValidServerTime);
        host.Run(2);
        Assert.Equal(Noon.AddSeconds(2), clock.GetServerTime(), TimeSpan.FromSeconds(0.1));
    });

    [Fact]
    public void AnNtpServerIsAskedAsAClientAndReadToTheMillisecond() => Fresh.Run(host =>
    {
        using var server = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0));
        server.Client.ReceiveTimeout = HeadlessHost.PatienceSeconds * 1000;
        var source = new GoogleNTPTimeGetter($"udp://{server.Client.LocalEndPoint}");
        var asked = source.GetTime();
        IPEndPoint? client = null;
        var question = server.Receive(ref client);
        // The last eight bytes are the time of sending: four bytes of seconds since 1900, which
        // come to noon, and a four-byte fraction in which a leading 0x80 is one half, hence 0.5
        // seconds.
        server.Send([.. new byte[40], 0xEB, 0x1F, 0xAC, 0xC0, 0x80, 0, 0, 0], client);

        // The low three bits of 0x1B are 3, the NTP mode of a client; the rest of the 48 bytes
        // stay zero.
        Assert.Equal([0x1B, .. new byte[47]], question);
        Assert.Equal((true, Noon.AddSeconds(0.5), 0), host.AwaitReal(asked));
        // Nobody answers the second question, and it must end as a failure instead of waiting for
        // ever.
        Assert.False(host.AwaitReal(source.GetTime()).isSuccess);
    });

    static List<ServerTimeState> Watch(LoopbackServer server)
    {
        Configuration.Set(Servers.TimeHostKey, server.Origin);
        List<ServerTimeState> states = [];
        ServerTime.onServerTimeStateChangedHandler += states.Add;
        return states;
    }
}
