namespace Tests;

/// <summary>The real game, from its real start-up, under a random mouse and keyboard. Its switches: docs/testing.md.</summary>
public class MonkeyTests
{
    const int MostRounds = 5;

    static readonly string[] Happenings =
    [
        "won", "lost", "restart", "resize", "minimise", "look away", "cover", "sleep", "close?", "turn the clock",
        "coins: pass", "coins: continue", "coins: booster store", "coins: refill", "coins: purchase", "coins: video",
        "coins: calendar", "coins: quest", "coins: pig",
        "lives: first shot", "lives: win", "lives: time", "lives: refill", "lives: video", "lives: post", "lives: purchase",
        "signed in", "chatted", "coins: delivery", "coins: help", "coins: team", "coins: cloud", "lives: team",
        "another device", "a teammate gives a life",
    ];

    static int Seed => int.Parse(Switch("SEED") ?? "1");

    [Fact]
    public async Task AnHourInEachSituationComesByEveryScreenAndBreaksNothing()
    {
        var minutes = int.Parse(Switch("MINUTES") ?? "60");
        if (Switch("SITUATION") is { } name)
        {
            Outing.Run(Situation.Named(name), Seed, minutes);
            return;
        }

        // What an hour comes by is luck, which every change to the game deals anew. Only what no luck reaches is a fault.
        var missed = Screens.All.Concat(Happenings).ToHashSet();
        for (var round = 0; round < MostRounds && missed.Count > 0; round++)
        {
            var seed = Seed + round;
            var length = round == 0 ? minutes : minutes / 2;
            var diaries = await Task.WhenAll(Situation.All.Select(situation =>
                Task.Factory.StartNew(() => Outing.Run(situation, seed, length), TaskCreationOptions.LongRunning)));
            missed.ExceptWith(diaries.SelectMany(diary => diary.Tally.Keys));
        }

        Assert.Empty(missed);
    }

    [Fact]
    public void TheSameSeedGivesTheSameRun()
    {
        List<string> Log() => Outing.Run(Situation.All[0], Seed, minutes: 5).Lines;
        Assert.Equal(Log(), Log());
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

    static string? Switch(string name) => Environment.GetEnvironmentVariable($"MONKEY_{name}");
}
