/*
 * Checks how RestClient and its ServiceLine treat a request that has outlived its time-out. A
 * change may still be carried out by the service, so its result carries a Late task and the line
 * stays busy until that task ends or the line is given up; a question is simply over. Game time
 * moves only through the host, while LoopbackServer answers in real time, so the tests alternate
 * between host.Run or Await and the waits named Real.
 */
namespace Tests;

/// <summary>What a service is asked while an earlier request is still under way, though nobody waits for it any longer.</summary>
public class ServiceLineTests
{
    const float TimeOut = 15;

    [Fact]
    public void NothingOvertakesAChangeThatMayStillBeCarriedOut() => Fresh.Run(host =>
    {
        using var server = new LoopbackServer();
        var client = new RestClient(TimeOut);
        client.SetHeader(RestClient.KeyHeader, "one");
        var change = client.Post(server.Origin + "/change", "{}");
        var call = server.WaitForCall();
        // Await returns once the time-out has passed without an answer. Late then stands for the
        // reply that may still come.
        var late = host.Await(change).Late;
        Assert.NotNull(late);
        Assert.True(client.Line.IsBusy);

        var next = client.Post(server.Origin + "/next", "{}");
        // The header is changed after the second request was made, so that its arrival with "one"
        // shows that headers are taken when Post is called and not when the request leaves.
        client.SetHeader(RestClient.KeyHeader, "another");
        // One second short of the time-out: the second request is still waiting for its turn and
        // has not been given up.
        host.Run(TimeOut - 1);
        Assert.Single(server.Calls);

        call.Reply("done");
        Assert.Equal("done", host.AwaitReal(late).Answer);
        host.UntilReal(() => server.Calls.Length == 2);
        var second = server.Calls[1];
        Assert.Equal("one", second.Headers[RestClient.KeyHeader]);
        second.Reply("told");
        Assert.Equal("told", host.AwaitReal(next).Answer);
    });

    [Fact]
    public void ADeadLineNeitherKeepsThePlayerNorTheServiceForLong() => Fresh.Run(host =>
    {
        using var server = new LoopbackServer();
        var client = new RestClient(TimeOut);
        var change = client.Post(server.Origin, "{}");
        server.WaitForCall();
        var late = host.Await(change).Late!;
        var next = client.Post(server.Origin, "{}");
        host.Run(TimeOut + 0.1);
        Assert.True(next.IsCompleted);
        // The second request never left, so it has neither an answer nor a Late one to wait for.
        Assert.Null(next.Result.Answer);
        Assert.Null(next.Result.Late);

        host.Run(60);
        Assert.True(late.IsCompleted);
        Assert.False(client.Line.IsBusy);
        Assert.Single(server.Calls);
    });

    [Fact]
    public void AClockThatIsSetBackBringsNoOldRequestBack()
    {
        using var folder = new TempFolder();
        DateTimeOffset end = default;
        Fresh.Run(host =>
        {
            // A request that never ends, so the line is still busy when the run closes and the
            // folder keeps that for the next start.
            HttpTransfer.MemoryLine = (_, _) => new TaskCompletionSource<HttpResponseMessage>().Task;
            new RestClient(TimeOut) { Line = new("Test") }.Post("http://127.0.0.1", "{}").Forget();
            end = host.Clock.Now;
        }, folder.Path);
        // One second after the end the line is still held; after 60 it is free.
        Assert.Equal((true, false), (IsBusyAfter(1), IsBusyAfter(60)));
        Assert.Equal((false, false), (IsBusyAfter(-3600), IsBusyAfter(-86400)));

        // Each is a start of its own, which lasts for longer than the line is kept.
        bool IsBusyAfter(int seconds)
        {
            var isBusy = false;
            Fresh.Run(host =>
            {
                host.Clock.Now = end.AddSeconds(seconds);
                var line = new ServiceLine("Test");
                isBusy = line.IsBusy;
                host.Run(61);
                Assert.False(line.IsBusy);
            }, folder.Path);
            return isBusy;
        }
    }

    /// <param name="isPlayerWaiting">Or else it goes on behind the screen, and may be a large one on a slow line.</param>
    [Theory]
    [InlineData(true, TimeOut, TimeOut)]
    [InlineData(true, 3, PlayerWait.LongestSeconds)]
    [InlineData(false, TimeOut, 60)]
    public void AnAnswerThatTricklesInHasAnEnd(bool isPlayerWaiting, float timeOut, double seconds) => Fresh.Run(host =>
    {
        using var server = new LoopbackServer();
        HttpTransfer transfer = null!;
        HttpTransfer.Sent += (sent, _) => transfer = sent;
        using var hold = isPlayerWaiting ? ScreenLock.Hold() : null;
        var answer = new RestClient(timeOut) { Questions = [""] }.Post(server.Origin, "{}");
        var call = server.WaitForCall();
        call.Begin(200, "Content-Length: 1000");
        var start = Time.Now;
        // One byte per game second, at most 120 of the 1000 announced, so only the client can end
        // the transfer.
        for (var bytes = 1; !answer.IsCompleted && Time.Now < start + 2 * seconds; bytes++)
        {
            call.Write(" ");
            // The byte arrives in real time. Without this wait the game clock could run ahead of
            // the bytes.
            SpinWait.SpinUntil(() => transfer.BytesReceived == bytes);
            host.Run(1);
        }

        // Time moves in whole seconds here, so the end may be noticed up to a step late.
        Assert.InRange(Time.Now - start, seconds, seconds + 1.5);
    });

    [Fact]
    public void AQuestionIsOverWhenItsTimeIsOut() => Fresh.Run(host =>
    {
        using var server = new LoopbackServer();
        var client = new RestClient(TimeOut) { Questions = ["/read"] };
        Assert.Null(host.Await(client.Post(server.Origin + "/read", "{}")).Late);
        Assert.False(client.Line.IsBusy);
    });
}
