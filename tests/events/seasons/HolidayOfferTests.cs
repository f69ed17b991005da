/*
 * Checks on which dates the Black Friday and Christmas bundles are offered, and how they and the
 * episode bundle reach the player. The first test asks the bundles directly for a table of clock
 * times and levels. The other two start a sale season, let ClearOffers.Open react to a cleared
 * level, and then follow the popups and the badges on the map. The clock or season is set before
 * the offers are asked for, since availability depends on it.
 */
namespace Tests;

public class HolidayOfferTests
{
    [Fact]
    public void TheOffersKeepToTheirDatesAndLevel() => Fresh.Run(host =>
    {
        // The last moment still counts: Black Friday is on at 2020-11-30 00:00:00 and off one
        // second later. The first row lies inside those dates but at level 21, one short of the
        // level the others use.
        foreach (var (time, nextLevel, isBlackFriday, isChristmas) in new[]
        {
            ("2020-11-25 12:00:00", 21, false, false),
            ("2020-11-22 23:59:59", 22, false, false),
            ("2020-11-30 00:00:00", 22, true, false),
            ("2020-11-30 00:00:01", 22, false, false),
            ("2020-12-21 00:00:00", 22, false, true),
            ("2020-12-31 00:00:01", 22, false, false),
        })
        {
            host.Clock.Now = DateTimeOffset.Parse(time + "Z");
            LevelTool.SetClearedUntil(LevelTool.AllLevels[nextLevel - 1]);
            Assert.Equal(
                (time, isBlackFriday, isChristmas),
                (time, BlackFridayBundle.Instance.IsAvailable(), ChristmasBundle.IsAvailable()));
        }
    });

    [Fact]
    public void TheChristmasBundlesAreBoughtInTurnUntilTheBadgeGoes() => Fresh.Run(host =>
    {
        BeginnerBundle.Instance.HadSeenPopup = true;
        host.StartInSeason(Seasons.ChristmasSale, 34);
        Assert.Null(Screen.Tappable("ChristmasBundleBadge"));
        ClearOffers.Open(LevelTool.AllLevels[32], hasStartedSale: false);
        host.Click("Close");
        host.EnterMap();
        // The coins are the balance after the purchase, not the bundle's content: 250, then 420
        // more make 670, then 1200 more make 1870.
        foreach (var (before, price, coins) in new[] { ("50", "$ 2.99", 250), ("140", "$ 7.99", 670), ("400", "$ 19.99", 1870) })
        {
            host.Click("ChristmasBundleBadge");
            host.UntilPopup("ChristmasBundlePopup");
            Assert.True(Screen.Shows(before) && Screen.Shows(price));
            host.Click("BuyOffer");
            host.Click("Buy");
            host.Until(() => Scene.currentPopup == null);
            Assert.Equal(coins, Wallet.GetItemCount(ItemId.Coin));
        }

        host.Run(1);
        Assert.Null(Screen.Tappable("ChristmasBundleBadge"));
        // The minute of slack covers the game time that passes between the purchase and this
        // check.
        Assert.InRange(HeartSystem.GetRemainInfiniteTime.TotalMinutes, 959, 960);
    });

    [Fact]
    public void AnEpisodesEndStartsItsSaleAndTheNextClearBringsBlackFriday() => Fresh.Run(host =>
    {
        Wallet.Gain(BeginnerBundle.Id, 1);
        host.StartInSeason(Seasons.BlackFridaySale, 41);
        foreach (var (popup, badge, title) in new[]
        {
            ("EpisodeClearBundlePopup", "EpisodeClearBundleBadge", "Master of Episode4"),
            ("BlackFridayBundlePopup", "BlackFridayBadge", "Black Friday Bundle"),
        })
        {
            // The same call is made twice for the same level. The first time it starts the
            // episode's sale; the second time the Black Friday popup must come instead.
            ClearOffers.Open(LevelTool.AllLevels[39], EpisodeClearBundle.StartSale(LevelTool.AllLevels[39]));
            host.UntilPopup(popup);
            host.Run(0.6);
            Assert.True(Screen.Shows(title));
            Assert.Equal(popup.StartsWith("Episode"), World.Find<Confetti>() != null);

            host.Click("Close");
            host.EnterMap();
            host.Click(badge);
            host.Run(1);
            // Confetti belongs to the first showing of the episode popup, so opening it again from
            // the badge must bring none.
            Assert.Equal((popup, null), (Scene.currentPopup?.Name, World.Find<Confetti>()));
            host.Click("Close");
            host.Until(() => Sight.IsCalmMap);
        }
    });
}
