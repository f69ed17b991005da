/*
 * Checks when a target counts as reachable and who hears about it, from the single check routine
 * through the global checker to real HEAD requests. Handlers are told of changes, not of each
 * check. Scripted plays checks from a string, while the other tests change a network probe or the
 * server's replies.
 */
namespace Tests;

public class ReachabilityTests
{
    /// <summary>
    /// In the first row no three failures meet, so the opening success is the only report. Of four
    /// failures the third reports the loss and the fourth stays silent. A check that throws counts
    /// as a failure.
    /// </summary>
    [Theory]
    [InlineData("+--+--+", "+")]
    [InlineData("+----+", "+-+")]
    [InlineData("--", "")]
    [InlineData("+!!!+", "+-+")]
    public void OnlyThreeFailuresInARowLoseTheTargetAndABrokenCheckEndsNothing(string checks, string reports) => Fresh.Run(host =>
    {
        var heard = "";
        var routine = new Scripted(checks, isReachable => heard += isReachable ? '+' : '-');
        // One check more than the script holds, so that the pause after its last entry can be
        // measured too.
        host.Until(() => routine.CheckedAt.Count > checks.Length, seconds: 60);

        Assert.Equal(reports, heard);
        var pauses = routine.CheckedAt.Zip(routine.CheckedAt.Skip(1), (before, after) => Math.Round(after - before));
        // A success is followed by ten seconds of rest, a failure by two.
        Assert.Equal(checks.Select(check => check == '+' ? 10.0 : 2), pauses);
    });

    [Fact]
    public void TheGlobalAnswerFollowsTheCableAndIsReplayedToLateHandlers() => Fresh.Run(host =>
    {
        var isPlugged = false;
        DeviceInfo.NetworkProbe = () => isPlugged;
        List<bool> early = [], late = [];
        GlobalNetworkChecker.OnNetworkStateChanged += early.Add;
        GlobalNetworkChecker.SetCheckerWithEngineDefault(5, 2, 600);
        Assert.Empty(early);

        host.Step();
        isPlugged = true;
        host.Step();
        // The late handler is told the current answer, true, while setting the checker again
        // repeats nothing to the early one.
        GlobalNetworkChecker.OnNetworkStateChanged += late.Add;
        GlobalNetworkChecker.SetCheckerWithEngineDefault(5, 2, 600);
        isPlugged = false;
        host.Run(1);

        Assert.Equal([false, true, false], early);
        Assert.Equal([true, false], late);
    });

    [Fact]
    public void AnErrorStatusCountsAsAnAnswerAndARemovedCheckSaysNothing() => Fresh.Run(host =>
    {
        using var server = new LoopbackServer();
        List<string> heard = [];
        var removed = NetworkChecker.AddCheckerWithHttpHead(server.Origin, 1, 1, 300, answer => heard.Add($"removed {answer}"));
        host.Step();
        var inFlight = server.WaitForCall();
        // Removed with its request still open, so the reply that follows must not reach the
        // handler.
        NetworkChecker.RemoveChecker(removed);
        inFlight.Reply("");

        NetworkChecker.AddCheckerWithHttpHead(server.Origin, 1, 1, 300, answer => heard.Add($"kept {answer}"));
        host.Step();
        server.WaitForCall(1).Reply("", 500);
        host.UntilReal(() => heard.Count > 0);
        server.Dispose();
        // Passes the pause of 300 seconds. With a limit of one failure, the first refused
        // connection already reports the loss.
        host.Run(300);
        host.UntilReal(() => heard.Count > 1);
        Assert.Equal(["kept True", "kept False"], heard);
    });

    sealed class Scripted(string checks, Action<bool> callback) : CheckRoutine(3, 2, 10, 1, callback)
    {
        public List<double> CheckedAt { get; } = [];

        protected override Task<bool> Check()
        {
            CheckedAt.Add(Time.RealSinceStart);
            return checks.ElementAtOrDefault(CheckedAt.Count - 1) switch
            {
                '\0' => new TaskCompletionSource<bool>().Task,
                '!' => throw new InvalidOperationException("broken"),
                var check => Task.FromResult(check == '+'),
            };
        }
    }
}
