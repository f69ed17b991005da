/*
 * Follows one account's purchases and claims through three runs of the game: the first device buys
 * and signs in, the second signs in and keeps the server's save, and the first starts again on its
 * old folder. The second and third runs compare themselves with a text snapshot that the run
 * before left in a local variable. The clock is an hour further on in each run, so a timed item
 * that began anew would show.
 */
namespace Tests;

// What was bought, won and claimed on one device is there on the other, once, and back again.
public sealed partial class TwoDevicesTests
{
    static SeasonPassStep[] PassSteps => SeasonPass.Current!.steps;

    static string Belongings => string.Join(
        " ",
        Standing,
        $"payer {Brimwell.IsRich}, pass {SeasonPass.BoughtPremium}, lives {HeartSystem.MaxCount}",
        $"steps {string.Join(',', PassSteps.Select(step => step.MissionCount))}",
        $"claimed {string.Join(',', PassSteps.Select(step => (step.HasGotNormalReward, step.HasGotPremiumReward)))}",
        $"infinite {HeartSystem.IsInfiniteOn} until {Wallet.GetItemCount("mark:InfiniteLivesEnd")}",
        $"pig {PiggyBank.SavedCoinCount}, calendar {DailyReward.LastGotDay} {DailyReward.IsExpired}");

    [Fact]
    public void WhatWasBoughtAndClaimedFollowsTheAccountThereAndBack()
    {
        using TempFolder first = new(), second = new();
        var belongings = "";
        Fresh.Run(host =>
        {
            StartInWinter(host, hour: 0, nextLevel: 48);
            Days.TookGift(DailyReward.MaxDay, daysAgo: 9);
            PiggyBank.HasSeenTutorial = true;
            PiggyBank.SavedCoinCount = 250;
            // Fills three steps and 5 missions more, so steps 0 and 1 can be claimed below.
            SeasonPass.RenewMissionCount(PassSteps.Take(3).Sum(step => step.maxMissionCount) + 5);
            Buy(host, "holidaypass", "coin6", "bundle3");
            PiggyBankPopupHandler.Show();
            Tap(host, "Open for");
            Tap(host, "Buy");
            host.UntilReal(() => Hurry(host) && Scene.currentPopup == null);
            PiggyBank.SavedCoinCount = 30;
            // Step 0 gives only its normal reward here. Its premium one is left for the second
            // device to claim, and the third run must then be refused it.
            Assert.True(PassSteps[0].Claim(isPremium: false) && PassSteps[1].Claim(isPremium: true));
            SignIn(host, choice: null);
            belongings = Belongings;
            Assert.Contains("payer True, pass True, lives 8", belongings);
            Assert.Contains("infinite True", belongings);
            Assert.Contains("pig 30, calendar 7 True", belongings);
        }, first.Path);
        Fresh.Run(host =>
        {
            StartInWinter(host, hour: 1, nextLevel: 4);
            SignIn(host, "KeepServer");
            Assert.Equal(belongings, Belongings);
            // At hour 1 five hours are left, so the end lies near hour 6. A span started anew on
            // this device would leave about six.
            Assert.Equal(5, HeartSystem.GetRemainInfiniteTime.TotalHours, 0.1);
            ExpectNothingOwnedForSale(host);

            Assert.False(PassSteps[0].Claim(isPremium: false) || PassSteps[1].Claim(isPremium: true));
            Assert.True(PassSteps[0].Claim(isPremium: true) && DailySpin.IsAvailable() && DailyQuestEvent.IsAvailable());
            // The third run can only find the new claim if it has reached the server before this
            // run ends.
            host.UntilReal(() => Hurry(host) && MirrowenHelper.IsEverythingSaved);
            belongings = Belongings;
        }, second.Path);
        Fresh.Run(host =>
        {
            StartInWinter(host, hour: 2, nextLevel: null);
            Assert.Equal(belongings, Belongings);
            ExpectNothingOwnedForSale(host);
            Assert.False(PassSteps[0].Claim(isPremium: true));
        }, first.Path);
    }

    void StartInWinter(HeadlessHost host, int hour, int? nextLevel)
    {
        host.Clock.Now = Seasons.Winter.AddHours(hour);
        Start(host, nextLevel);
    }

    void Buy(HeadlessHost host, params string[] shopItems)
    {
        // Settle closes what a purchase leaves open, so the next item starts from the bare map.
        foreach (var id in shopItems)
        {
            StorePopupHandler.Show();
            Tap(host, $"Buy {id}");
            Tap(host, "Buy");
            Settle(host);
        }
    }

    void ExpectNothingOwnedForSale(HeadlessHost host)
    {
        StorePopupHandler.Show();
        Tap(host, "More offers");
        host.Run(1);
        Assert.Equal((null, null), (Screen.Tappable("Buy holidaypass"), Screen.Tappable("Buy adfree")));
        Settle(host);
    }
}
