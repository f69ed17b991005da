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
        var late = host.Await(change).Late;
        Assert.NotNull(late);
        Assert.True(client.Line.IsBusy);

        var next = client.Post(server.Origin + "/next", "{}");
        client.SetHeader(RestClient.KeyHeader, "another");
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
        Assert.Null(next.Result.Answer);
        Assert.Null(next.Result.Late);

        host.Run(60);
        Assert.True(late.IsCompleted);
        Assert.False(client.Line.IsBusy);
        Assert.Single(server.Calls);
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
