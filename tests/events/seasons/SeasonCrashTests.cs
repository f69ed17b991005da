using System.Text.Json;

namespace Tests;

/// <summary>
/// The real game claims both sides of a pass step, the challenge and a server's gift, round after round, until it is killed.
/// Each pays an item of its own here, so that the wallet tells how often each was paid.
/// </summary>
public class SeasonCrashTests
{
    const string RoundKey = "roundsDone";

    static readonly (string Mark, string Item)[] Claims =
    [
        ("SeasonPassGotNormalReward_2026_Christmas_0", ItemId.Fire),
        ("SeasonPassGotPremiumReward_2026_Christmas_0", ItemId.Lightning),
        ("Christmas_SeasonChallengeGotReward", ItemId.Rainbow),
        ("ControlCenter_used_gift", ItemId.Firecracker),
    ];

    [Fact]
    public Task AKillNeverLosesOrDoublesAClaim() => SuddenDeath.Repeat(24, ClaimForEver, (folder, lastLine) =>
    {
        using var store = new PreferenceStore(Path.Combine(folder, "preferences.db"));
        if (store.Get(RoundKey) is not int rounds)
        {
            Assert.Null(lastLine);
            return;
        }

        var wallet = JsonSerializer.Deserialize<Holding[]>((string)store.Get("wallet_inventory")!)!;
        Assert.Equal(
            Claims.Select(claim => rounds + (store.Get(claim.Mark) as int? ?? 0)),
            Claims.Select(claim => wallet.SingleOrDefault(holding => holding.id == claim.Item)?.count ?? 0));
    });

    static void ClaimForEver(string folder)
    {
        using var host = new HeadlessHost(folder);
        EngineLog.Output = null;
        Templates.RegisterAll(typeof(QuibBloomGame).Assembly);
        Seasons.SaveWinterProgress(passSteps: 1, challengeLevels: 10);
        host.StartInSeason(Seasons.Winter, 61);
        var step = SeasonPass.Current!.steps[0];
        step.normalRewards = [new() { itemId = Claims[0].Item, count = 1 }];
        step.premiumRewards = [new() { itemId = Claims[1].Item, count = 1 }];
        SeasonChallenge.Current!.rewards = [new() { itemId = Claims[2].Item, count = 1 }];
        SeasonChallenge.ShownTutorial = SeasonPass.BoughtPremium = true;
        if (!Preferences.HasKey(RoundKey))
        {
            Wallet.Load([]);
            BeginRound(0);
        }

        // The kill follows the first line, which therefore waits until all screens are warm, and then a varying while.
        var silentSteps = Time.FrameCount + 1500 + Environment.ProcessId * 397 % 1500;
        Frame.Until(() => Time.FrameCount >= silentSteps).ContinueWith(_ => Console.WriteLine("warm"));
        while (true)
        {
            ClaimAll(host, step);
            BeginRound(Preferences.GetInt(RoundKey) + 1);
        }
    }

    static void ClaimAll(HeadlessHost host, SeasonPassStep step)
    {
        host.Click("SeasonPassBadge");
        Click(step.NeedToExposeNormalClaim, "Claim free 1");
        Click(step.NeedToExposePremiumClaim, "Claim premium 1");
        host.Click("Close");
        Click(!SeasonChallenge.GotReward, "SeasonChallengeBadge", "Claim", "OK");
        ControlCenter.InvokeMessageCallback(new() { idx = "gift", desc = "For you", item = Claims[3].Item, amount = "1" });

        // The gift waits until nothing stands over the map, and every entry may bring another popup.
        host.Until(() =>
        {
            Scene.CloseAllPopups();
            return Sight.Dialog != null;
        });
        host.Click("OK");
        host.Until(() => Sight.Dialog == null);

        void Click(bool isDue, params string[] buttons) => Array.ForEach(isDue ? buttons : [], button => host.Click(button));
    }

    static void BeginRound(int round)
    {
        Array.ForEach(Claims, claim => Preferences.DeleteKey(claim.Mark));

        // The wallet's own marks would bring them back at the next start.
        AccountMarks.Store();
        Preferences.SetInt(RoundKey, round);
        Wallet.Save();
    }
}
