namespace Tests;

/// <summary>What the monkey finds can be found again, and its checks notice what is wrong.</summary>
public class MonkeyChecksTests
{
    [Theory]
    [InlineData("newcomer", 5)]
    [InlineData("online", 10)]
    public async Task TheSameSeedGivesTheSameRun(string situation, double minutes)
    {
        // Side by side, so that neither finds the machine as the other does.
        var runs = await Task.WhenAll(Enumerable.Range(0, 2).Select(_ => Task.Factory.StartNew(
            () => Outing.Run(Situation.Named(situation), seed: 1, minutes).Lines, TaskCreationOptions.LongRunning)));
        Assert.Equal(runs[0], runs[1]);
    }

    [Theory]
    [InlineData("exception", "Planted.")]
    [InlineData("stray coin", "coins and 2 lives, the log explains")]
    [InlineData("stray life", "coins and 3 lives, the log explains")]
    [InlineData("stray booster", "The wallet got 7 fire, and no screen has said so")]
    [InlineData("false record", "fire, the economy log adds up to")]
    [InlineData("false price", "the log explains", "spender")]
    [InlineData("stray minutes", "has infinite lives for")]
    [InlineData("marker astray", "The marker stands on level 1,")]
    [InlineData("levels out of reach", "be tapped for")]
    [InlineData("dead buttons", "takes taps and does nothing")]
    [InlineData("lock left on", "The screen lock is on")]
    [InlineData("curtain left up", "Dead end: nothing answers a tap")]
    [InlineData("popup that comes back", "Dead end: nothing has led away")]
    [InlineData("popup on the map", "ExitPopup lies on WorldScene")]
    [InlineData("exception", "Planted.", "online")]
    [InlineData("stray coin", "the log explains", "online")]
    [InlineData("stray post", "a life that nobody has given", "online")]
    public void APlantedFaultIsFoundAndToldWithTheLog(string fault, string verdict, string situation = "short-of-coins")
    {
        var failure = Assert.Throws<InvalidOperationException>(
            () => Outing.Run(Situation.Named(situation), seed: 1, minutes: 3, fault));
        Assert.Contains(verdict, failure.Message);
        Assert.Matches(@"\n\d\d:\d\d\.\d\d  ", failure.Message);
    }
}
