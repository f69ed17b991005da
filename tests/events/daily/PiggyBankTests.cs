/*
 * Plays the coin-saving pig through a headless game: what a cleared level adds, whether the sum
 * outlasts the game, when the map announces it and how it is emptied. The tests set the saved sum
 * directly, press buttons by name, then read the sum and the wallet again. All of that state is
 * static, so each test does its work inside Fresh.Run.
 */
namespace Tests;

public class PiggyBankTests
{
    static int Coins => Wallet.GetItemCount(ItemId.Coin);

    [Fact]
    public void AClearIsInTheBankBeforeItIsShownAndSkippingOnlyCutsTheShow() => Fresh.Run(host =>
    {
        Days.OpenAll();
        host.StartAt(20);
        (int Before, int Stars, bool IsHard, int After, string Plate)[] clears =
            [(100, 2, false, 110, "110"), (-5, 1, true, 15, "15"), (0, 2, true, 25, "25"), (390, 3, true, 400, "FULL"),
                (400, 1, false, 400, "FULL")];
        // The rows fit 5 coins a star and 15 more on a hard level: -5 + 5 + 15 = 15. The sum stops
        // at 400, so 390 + 15 + 15 ends there and the plate reads FULL.
        foreach (var (before, stars, isHard, after, plate) in clears)
        {
            PiggyBank.SavedCoinCount = before;
            var clear = PiggyBank.Collect(stars, isHard);
            // Checked before the popup exists and again after its result, so neither the show nor
            // skipping it may change the sum.
            Assert.Equal(after, PiggyBank.SavedCoinCount);
            var popup = new OpenPopup(host, "PiggyBankClearPopup", clear);
            Assert.Null(Screen.Tappable("Skip"));
            host.Run(1.7);
            Assert.Contains(plate, Sight.TextsOn(Scene.currentPopup!));
            if (isHard)
            {
                host.Click("Skip");
            }

            popup.Result();
            Assert.Equal(after, PiggyBank.SavedCoinCount);
        }
    });

    /// <summary>
    /// Both runs share one folder, so the second reads what the first left behind. The first ends
    /// with no popup up yet, which proves that saving does not wait for the clear popup.
    /// </summary>
    [Fact]
    public void AWinIsSavedThoughTheGameEndsOverItsFireworks()
    {
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            Days.OpenAll();
            host.StartAt(20);
            host.EnterLevel(LevelTool.AllLevels[19].Rebuild("r r", moves: 5));
            host.PlayLevel();
            Assert.Null(Scene.currentPopup);
        }, folder.Path);
        Fresh.Run(host =>
        {
            host.StartAt(21);
            Assert.InRange(PiggyBank.SavedCoinCount, 5, 40);
        }, folder.Path);
    }

    [Fact]
    public void TheMapShowsThePigOnceForEachStageAndBuyingStartsThemOver() => Fresh.Run(host =>
    {
        host.StartAt(20);
        PiggyBank.HasSeenPopup = false;
        (int, string?)[] stages = [(0, "has opened"), (194, null), (195, "Open it now"), (399, null), (400, "all 400")];
        // The popup is due at 0, 195 and 400; 194 and 399 lie just below a stage and must stay
        // silent. The last round leaves the full pig's popup open, and the purchase below uses it.
        foreach (var (saved, text) in stages)
        {
            PiggyBank.SavedCoinCount = saved;
            host.EnterMap();
            host.Run(1);
            Assert.Equal(text != null, Scene.IsPopupOpen("PiggyBankPopup"));
            Assert.True(text == null || Screen.Shows(text));
        }

        var before = Coins;
        host.Click("Open for");
        host.Click("Cancel");
        Assert.Equal((before, 400), (Coins, PiggyBank.SavedCoinCount));

        host.Click("Open for");
        host.Click("Buy");
        host.Until(() => Coins != before, seconds: 1);
        Assert.Equal((before + 400, 0), (Coins, PiggyBank.SavedCoinCount));
        Assert.Null(Screen.Tappable("Open for"));
        host.Until(() => Scene.currentPopup == null && !ScreenLock.IsLock);
        // The coins are compared once more after the popup has closed, so a second payment at the
        // end of the show would be noticed.
        Assert.Equal((before + 400, false, false), (Coins, PiggyBank.HasSeenPopupWhenBuyable, PiggyBank.HasSeenPopupWhenFull));
    });

    [Fact]
    public void ADayAfterItWasSeenFullAVideoEmptiesItForAFewCoins() => Fresh.Run(host =>
    {
        Days.OpenAll();
        PiggyBank.SavedCoinCount = 400;
        host.StartAt(20);
        host.Click("Close");
        // 23.9 hours is just short of the day that must pass, and the next 0.1 completes it. Even
        // then a player with a purchase gets no offer, hence the count of 1 and back to 0.
        host.Clock.Advance(TimeSpan.FromHours(23.9));
        Assert.False(PiggyBank.IsRewardTiming());
        host.Clock.Advance(TimeSpan.FromHours(0.1));
        Platform.TotalPurchaseCount = 1;
        Assert.False(PiggyBank.IsRewardTiming());
        Platform.TotalPurchaseCount = 0;

        var before = Coins;
        host.Click(nameof(PiggyBankBadge));
        host.Click("Free");
        host.Click(VideoCard.CloseName);
        host.Until(() => Scene.currentPopup == null && !ScreenLock.IsLock);
        Assert.Equal((before + 20, 0), (Coins, PiggyBank.SavedCoinCount));
    });
}
