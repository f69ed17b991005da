/*
 * Checks how season, lives and purchase state travel in the wallet as marks, which are holdings
 * with ids that start with "mark:". Each test starts a game in Fresh.Run, sets the device's state
 * or clock, feeds in a save, mostly through Take, and then asks SeasonPass, HeartSystem, PiggyBank
 * or DailySpin what they make of it. A save without "mark:version" counts as one from an earlier
 * version. The last tests turn the clock ahead and back to see that bought lives run only once.
 */
namespace Tests;

public class AccountMarkTests
{
    const string Pass = "SeasonPassPremiumBuy_2026_Christmas";
    const string Claimed = "SeasonPassGotNormalReward_2026_Christmas_1";
    /// <summary>
    /// Left without its closing bracket so that a test can append marks; each use has to add the
    /// "]" itself.
    /// </summary>
    const string Coins = """[{"id":"quibcoin","count":9}""";

    static (bool HasPass, bool HasClaimed, int Lives) Season =>
        (SeasonPass.BoughtPremium, SeasonPass.Current!.steps[1].HasGotNormalReward, HeartSystem.MaxCount);

    [Fact]
    public void WhatAnEarlierVersionKeptOnTheDeviceJoinsTheWalletAndStays() => Fresh.Run(host =>
    {
        // These have to be set before the game starts, because the start turns them into marks.
        // The claim of step 1 arrives under the name without its number, with a count of 2.
        Preferences.SetInt(Pass, 1);
        Preferences.SetInt(Claimed, 1);
        Platform.TotalPurchaseCount = 1;
        host.StartInSeason(Seasons.Winter, 60);
        Assert.Equal((true, true, 8), Season);
        string[] marks = ["payer", Pass, "SeasonPassGotNormalReward_2026_Christmas"];
        Assert.Equal([1, 1, 2], marks.Select(name => Wallet.GetItemCount(AccountMark.IdOf(name))));

        // That version's save says nothing of the season, and a later one's that nothing has been claimed.
        Take($"{Coins}]");
        Assert.Equal((true, true, 8), Season);
        // With "mark:version" present, a missing claim mark means that nothing is claimed, so 2
        // falls to 0, while the pass and "payer" stay at 1. A mark with an unknown name is kept
        // with its count.
        Take($$"""{{Coins}},{"id":"mark:version","count":1},{"id":"mark:of a later version","count":3}]""");
        Assert.Equal((true, false, 8), Season);
        Assert.Equal([1, 1, 0], marks.Select(name => Wallet.GetItemCount(AccountMark.IdOf(name))));
        Assert.Equal(3, Wallet.GetItemCount("mark:of a later version"));
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ASeasonThatAnotherDeviceHasBegunIsFoundInTheWallet(bool isDeviceKept) => Fresh.Run(host =>
    {
        host.Clock.Now = Seasons.Winter.AddDays(-60);
        host.StartAt(60);
        var wallet = $$"""{{Coins}},{"id":"mark:version","count":1},{"id":"mark:{{Pass}}","count":1}]""";
        if (isDeviceKept)
        {
            // Both sides are alike except for the wallet, so the pass can only come from there,
            // even though the device's save is the one that is kept.
            var sides = MirrowenHelper.GetAllClientDataObjects();
            var others = sides.ToDictionary();
            others[CloudRecords.WalletKey] = new UserWalletDataConverter().LoadFromJsonStr(wallet);
            MirrowenHelper.DataConflictResolver!.KeepClient(sides, others, isOwnOlderSave: false);
        }
        else
        {
            Take(wallet);
        }

        host.Clock.Now = Seasons.Winter;
        SeasonPass.Refresh();
        Payout.Pay(ItemId.Coin, 1);
        Assert.Equal((true, false, 8), Season);
    });

    [Fact]
    public void AVeteranOfAnEarlierVersionNeedsNoSecondCalendar() => Fresh.Run(host =>
    {
        host.StartAt(12);
        Days.TookGift(day: 1, daysAgo: 0);
        Take($"{Coins}]");
        Assert.False(DailySpin.IsAvailable());
        // The same save is taken a second time; only the cleared levels, now up to the 300th, make
        // the difference.
        LevelTool.SetClearedUntil(LevelTool.AllLevels[299]);
        Take($"{Coins}]");
        Assert.True(DailySpin.IsAvailable() && DailyQuestEvent.IsAvailable());
    });

    /// <summary>A save that is taken halfway would be neither this one nor that.</summary>
    [Theory]
    [InlineData(int.MinValue)]
    [InlineData(-1)]
    [InlineData(int.MaxValue)]
    public void NonsenseInAWalletIsTakenForWhatItCanMean(int count) => Fresh.Run(host =>
    {
        host.StartInSeason(Seasons.Winter, 60);
        var marks = Wallet.GetHoldings().Select(item => item.id).Where(AccountMark.IsMark)
            .Union(new[]
            {
                "payer", Pass, "SeasonPassMissionCount_2026_Christmas", "SeasonPassGotNormalReward_2026_Christmas",
                "InfiniteLivesMinutes", "InfiniteLivesEnd", "PiggyBankCoinCount", "DailyRewardPendingDay",
            }.Select(AccountMark.IdOf));
        // UnionBy keeps the first entry of an id, so the nine coins and "mark:version" survive the
        // nonsense count that the other marks get.
        Holding[] sound = [new(ItemId.Coin, 9), new("mark:version", 1)];
        Take(SimpleJsonConverter.Serialize(sound.UnionBy(marks.Select(id => new Holding(id, count)), item => item.id)));
        Assert.Equal((9, count > 0), (Wallet.GetItemCount(ItemId.Coin), SeasonPass.BoughtPremium));
        Assert.Equal(count > 0 ? PiggyBank.MaxCoinCount : 0, PiggyBank.SavedCoinCount);
        host.Clock.Advance(TimeSpan.FromDays(1));
        host.Run(1.1);
        Assert.Equal(count > 0, DailySpin.IsAvailable());
    });

    /// <summary>As for the device's own lives, each minute runs once. The clock here jumps, which costs up to five.</summary>
    [Fact]
    public void LivesThatAreOverDoNotComeBackWithAnEarlierDate()
    {
        using var folder = new TempFolder();
        var noon = Seasons.Winter;

        // The clock of the device that bought them was a year ahead.
        var end = noon.AddYears(1).ToUnixTimeSeconds() / 60;
        Fresh.Run(host =>
        {
            host.Clock.Now = noon;
            host.StartAt(12);
            Take($$"""{{Coins}},{"id":"mark:InfiniteLivesMinutes","count":120},{"id":"mark:InfiniteLivesEnd","count":{{end}}}]""");
            Assert.Equal(2, HeartSystem.GetRemainInfiniteTime.TotalHours, 0.05);
            // The loop runs 25 times, for 125 minutes, five more than the 120 bought. The second
            // run opens the same folder with the clock back at noon, so only what was stored can
            // tell that they are used up.
            for (var minutes = 0; minutes < 125; minutes += 5)
            {
                host.Clock.Advance(TimeSpan.FromMinutes(5));
                host.Run(1.1);
            }

            Assert.False(HeartSystem.IsInfiniteOn);
        }, folder.Path);
        Fresh.Run(host =>
        {
            host.Clock.Now = noon;
            host.StartAt(12);
            Assert.InRange(HeartSystem.GetRemainInfiniteTime.TotalMinutes, 0, 5);
        }, folder.Path);
    }

    [Fact]
    public void AClockThatWasOnceAheadGivesTheLivesOfAnOlderSaveOnce() => Fresh.Run(host =>
    {
        host.StartAt(12);
        var now = host.Clock.Now;
        host.Clock.Now = now.AddYears(1);
        HeartSystem.AddInfiniteMinutes(60);
        // Turned into text at once, so later changes to the wallet do not reach it.
        var older = new UserWalletData(Wallet.GetHoldings()).ToJsonStr();
        host.Clock.Now = now;
        for (var minutes = 0; minutes < 50; minutes++)
        {
            HeartSystemTests.Pass(host, 1);
        }

        HeartSystem.AddInfiniteMinutes(10);
        var left = HeartSystem.GetRemainInfiniteTime;
        Take(older);
        Assert.Equal(left, HeartSystem.GetRemainInfiniteTime);
    });

    static void Take(string wallet)
    {
        var converter = new UserWalletDataConverter();
        converter.SaveToClient(converter.LoadFromJsonStr(wallet));
    }
}
