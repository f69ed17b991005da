namespace Tests;

/// <summary>The real game, from its real start-up, under a random mouse and keyboard. Its switches: docs/testing.md.</summary>
[Trait("Takes", "minutes")]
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
        "another device", "left open", "a teammate gives a life",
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

    static string? Switch(string name) => Environment.GetEnvironmentVariable($"MONKEY_{name}");
}
