/*
 * Walks whole paths through the game: from the map or a level into an offer or store, through a
 * purchase and back to where the player was. StartAt puts the player at a level number counted
 * from 1, while LevelTool.AllLevels counts from 0, so level 25 is AllLevels[24]. Each path ends
 * with a look at the coins or the lives, and at whether play can go on.
 */
namespace Tests;

/// <summary>The ways into the stores from the real map and the real play scene, and back.</summary>
public class StoreRoadTests
{
    [Fact]
    public void TheMapBringsTheWeekendOfferAndCountsWhatTheStoreSold() => Fresh.Run(host =>
    {
        host.Clock.Now = new DateTimeOffset(2027, 3, 13, 12, 0, 0, TimeSpan.Zero);
        host.StartAt(5);
        host.Run(3);
        host.EnterMap();
        host.UntilPopup(WeekendBundlePopupHandler.Name);
        // Closing the offer without buying leaves it in the store, where the next steps buy it.
        host.Click("Close");

        host.Click("Coins");
        host.Click("Buy weekend");
        host.Click("Buy");
        host.Click("Close");
        // 100 + 240 coins, and three hours of infinite lives that have just begun to run down.
        host.Until(() => Scene.currentPopup == null && Screen.Shows("340") && Screen.Shows("02:59:"));

        // Buying does not use the offer up: its badge still opens the popup.
        host.Click(nameof(WeekendBadge));
        host.UntilPopup(WeekendBundlePopupHandler.Name);
    });

    [Fact]
    public void AHardLevelOffersHelpAndThenWaitsToBePlayed() => Fresh.Run(host =>
    {
        // levelNumber counts from 0, the map's label from 1.
        var number = LevelTool.AllLevels.First(level => level.isHardLevel).levelNumber + 1;
        host.StartAt(number);
        host.Click($"Level {number}");
        host.UntilPopup(BundlePopupHandler.Name);
        host.Click("BuyOffer");
        host.Click("Buy");
        host.Click("Play");

        host.Until(() => PlaySceneHandler.Current != null);
        Assert.Equal(220, Wallet.GetItemCount(ItemId.Coin));
    });

    [Fact]
    public void AMissingBoosterIsBoughtWithFreshCoinsAndLoaded() => Fresh.Run(host =>
    {
        host.StartAt(25);
        // 50 coins are less than the 90 that fire costs, so the first BuyItem leads to the store.
        // There coin1 adds 70, and the second BuyItem takes 90 of 120, which leaves 30.
        Wallet.Use(ItemId.Coin, 50);
        LevelTool.AllLevels[24].boardCondition.item = [(int)BubbleItems.Fire];
        host.EnterLevel(LevelTool.AllLevels[24]);
        host.UntilAiming();
        host.Click(ItemId.Fire);
        host.Click("BuyItem");
        host.Click("Buy coin1");
        host.Click("Buy");
        host.Click("Close");
        host.Click("BuyItem");

        host.Until(() => Playing.Ctrl.Special != null && !ScreenLock.IsLock);
        Assert.Equal(30, Wallet.GetItemCount(ItemId.Coin));
    });

    [Fact]
    public void TheBundleForGivingUpLeadsBackToTheContinueOffer() => Fresh.Run(host =>
    {
        host.StartAt(25);
        // A single move lets the level run out at once, which brings up the continue offer.
        host.EnterLevel(LevelTool.AllLevels[24].Rebuild("b b g g r", moves: 1));
        host.PlayLevel();
        host.AnswerPopup("ContinuePopup", ContinuePopupHandler.RESULT.STOP);
        host.Click("BuyOffer");
        host.Click("Buy");

        host.UntilPopup("ContinuePopup");
        Assert.True(Screen.Shows("180"));
        host.Run(1);
        // The way back must also release the screen, or the continue offer could not be answered.
        Assert.False(ScreenLock.IsLock);
    });
}
