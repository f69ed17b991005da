/*
 * Checks that a reward belongs to the player once the video has ended, not only when it is
 * collected. The main test plays a video in one host, stops before or during the collecting, and
 * starts a second host on the same folder to compare the holdings. The others check the order of
 * payment and result for scripted ads, and what happens to a booster kept for a play that never
 * began.
 */
namespace Tests;

/// <summary>What a video has earned is the player's from its end on, whatever becomes of the screen that offered it.</summary>
public class WatchedVideoTests
{
    [Theory]
    [InlineData("HeartPopup", "Video", "Collect", 0, 0, 1)]
    [InlineData("MetaRewardPopup", "Watch", "Collect", 10, 0, 0)]
    [InlineData("PiggyBankPopup", "Free", "Collect", 20, 0, 0)]
    [InlineData("DailyPopup", "Go on day2", "Collect", 0, 1, 0)]
    [InlineData("DailySpinPopup", "Spin", "Collect", 0, 3, 0)]
    [InlineData("DailySpinPopup", "Spin", "while the wheel turns", 0, 3, 0)]
    [InlineData("ItemStorePopup", "GuideVideo", "Collect", 0, 1, 0)]
    [InlineData("ReadyPopup", "GuideVideo", "Collect", 0, 1, 0)]
    [InlineData("FreeBoosterPopup", "Watch", "Collect", 0, 1, 0)]
    public void TheGameMayBeClosedOverIt(string popup, string offer, string closedOver, int coins, int boosters, int lives)
    {
        using var folder = new TempFolder();
        // Filled in the first run and read in the second, as nothing else but the folder connects
        // the two.
        var before = new int[3];
        Fresh.Run(
            host =>
            {
                host.StartAt(53);
                Days.OpenAll();
                // From zero, the life that HeartPopup pays shows as exactly one more.
                HeartSystem.CurrentCount = 0;
                Open(host, popup);
                host.Until(() => Screen.Tappable(offer) != null);
                // Taken only after Open, so that a spin already claimed there is part of the
                // starting amount and not mistaken for the video's reward.
                Holdings().CopyTo(before, 0);
                host.Click(offer);
                // The button appears when the video is over. In most cases the run ends here,
                // without a tap on it.
                host.Until(() => Screen.Tappable("Collect") != null);
                if (closedOver != "Collect")
                {
                    // For the wheel the tap is made, and the game ends a second later while it is
                    // still turning.
                    host.Click("Collect");
                    host.Run(1);
                }
            },
            folder.Path);
        Fresh.Run(
            host =>
            {
                host.StartAt(53);
                Assert.Equal([before[0] + coins, before[1] + boosters, before[2] + lives], Holdings());
            },
            folder.Path);
    }

    [Theory]
    [InlineData("open earn close", "paid COMPLETE_SHOW")]
    [InlineData("open earn earn fail", "paid COMPLETE_SHOW")]
    [InlineData("open close", "USER_CANCELED")]
    [InlineData("open fail", "SHOW_FAILED")]
    public void ItPaysOnceAndOnlyThen(string script, string story) => Fresh.Run(host =>
    {
        var (ads, network) = Ads.Run(host);
        List<string> events = [];
        // Payment and result go into one list, so their order is checked too. Once earned, the
        // result stays COMPLETE_SHOW even when "fail" follows, and a second "earn" does not pay
        // again.
        ads.ShowVideo("zone", result => events.Add($"{result}"), onEarned: () => events.Add("paid"));
        ((PuppetNetwork.Ad)network.Newest[AdManager.AdType.VIDEO]!).Do(script);
        host.Run(1);
        Assert.Equal(story, string.Join(' ', events));
    });

    [Fact]
    public void ABoosterWhosePlayNeverBeganIsNotLostToTheNext() => Fresh.Run(host =>
    {
        host.StartAt(53);
        var before = Holdings()[1];
        PlayGift.Keep(ItemId.SuperGuide);
        PlayGift.Keep(ItemId.Fire);
        // Keeping Fire pushes SuperGuide back into the wallet, so the boosters grow by one. Fire
        // itself is held by PlayGift and not yet counted.
        Assert.Equal((before + 1, ItemId.Fire), (Holdings()[1], PlayGift.ItemId));
    });

    /// <summary>
    /// Coins, boosters and lives, in the order of the test's last three parameters.
    /// </summary>
    static int[] Holdings() =>
        [Wallet.GetItemCount(ItemId.Coin), GoodsWatch.Boosters.Sum(Wallet.GetItemCount), HeartSystem.CurrentCount];

    static void Open(HeadlessHost host, string popup)
    {
        switch (popup)
        {
            case "PiggyBankPopup":
                Days.Saved(PiggyBank.MaxCoinCount);
                break;
            case "DailyPopup":
                // With the first gift taken three days ago, the popup has the offer "Go on day2"
                // to make.
                Days.TookGift(1, daysAgo: 3);
                break;
            case "DailySpinPopup":
                foreach (var slot in DailySpinInfoList.Instance.PremiumRate)
                {
                    // Only the jackpot keeps a chance, which makes the three boosters of the spin
                    // certain.
                    slot.probability = slot.itemId == DailySpinInfo.Jackpot ? 1 : 0;
                }

                break;
        }

        object? param = popup switch
        {
            "ItemStorePopup" => ItemStoreInfoList.Instance[ItemId.SuperGuide],
            "ReadyPopup" => LevelTool.AllLevels[51],
            _ => null,
        };
        Scene.ShowPopup(popup, param, _ => { });
        if (popup == "DailySpinPopup")
        {
            // The first spin is used up here, so that the next one is offered for a video.
            host.Click("Stop");
            host.Click("Claim");
        }
    }
}
