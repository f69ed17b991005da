/*
 * Exercises the wallet's arithmetic, its loading and saving, and the shop data that feeds it. The
 * tests put a state in place with Wallet.Load or by writing "wallet_inventory" to Preferences,
 * change it through Gain, Use or a purchase, and compare holdings, stored text and logged errors.
 * Wallet is static, so each test has its own Fresh.Run, and the tests with tables load anew for
 * each row.
 */
using System.Globalization;

namespace Tests;

public class WalletTests
{
    /// <summary>
    /// The highest finite count: a gain of int.MaxValue on top of 5 stops here, and one more
    /// changes nothing.
    /// </summary>
    const int Most = int.MaxValue - 1;

    [Fact]
    public void OddAmountsNeitherWrapNorCreateItems() => Fresh.Run(host =>
    {
        (int Held, int Gained, int After)[] gains =
        [
            (5, -3, 2), (5, -9, 0), (5, int.MinValue, 0), (5, int.MaxValue, Most), (Most, 1, Most),
            (Wallet.Infinite, -5, Wallet.Infinite), (-1, 10, 10),
        ];
        // A loss stops at 0, so 5 - 9 gives 0. A held -1 counts as none, so a gain of 10 makes 10
        // and not 9.
        foreach (var (held, gained, after) in gains)
        {
            Wallet.Load([new("fire", held)]);
            Wallet.Gain("fire", gained);
            Assert.Equal([new("fire", after)], Wallet.GetHoldings());
        }

        (int Held, string Id, int Used, bool Done, int After)[] uses =
        [
            (5, "fire", 9, true, 0), (5, "fire", int.MaxValue, true, 0), (5, "fire", -3, false, 5),
            (5, "fire", int.MinValue, false, 5), (0, "fire", 1, false, 0), (5, "unknown", 1, false, 5), (5, "", 1, false, 5),
            (Wallet.Infinite, "fire", 7, true, Wallet.Infinite),
        ];
        // Asking for 9 of 5 succeeds and empties the stock, but a negative amount or an item that
        // is not held fails. The whole list is compared, so an unknown id must not leave an entry
        // of its own.
        foreach (var (held, id, used, done, after) in uses)
        {
            Wallet.Load([new("fire", held)]);
            Assert.Equal(done, Wallet.Use(id, used));
            Assert.Equal([new("fire", after)], Wallet.GetHoldings());
        }
    });

    [Fact]
    public void AFailingListenerCostsNoReward() => Fresh.Run(host =>
    {
        Wallet.Load([]);
        var bundle = BrimwellContext.Instance.GetShopItemByID("weekend")!;
        List<Holding> heard = [];
        // Added first, so it throws before the listener that notes the changes. That one must
        // still hear of each reward, with one error logged per change.
        Wallet.itemChangedCallback += (_, _) => throw new IOException();
        Wallet.itemChangedCallback += (item, change) => heard.Add(new(item.id, change));

        Wallet.Gain(bundle);

        Assert.Equal(bundle.rewards.Select(reward => new Holding(reward.itemId, reward.count)), Wallet.GetHoldings());
        Assert.Equal(Wallet.GetHoldings(), heard);
        Assert.Equal(heard.Count, host.TakeErrors().Count);
    });

    [Fact]
    public void AGainBeforeTheLoadAddsToWhatWasSaved() => Fresh.Run(host =>
    {
        const string older = """[{"id":"quibcoin","count":7,"since":1},{"id":"retired"},{"count":3},null]""";
        Preferences.SetString("wallet_inventory", older);
        // Saving has to fail before the load, or a wallet that knows nothing yet would replace the
        // 7 coins.
        Assert.False(Wallet.Save());
        Assert.Single(host.TakeErrors());

        Wallet.Gain(ItemId.Coin, 5);
        BrimwellContext.Instance.Initialize();

        // 7 + 5 coins. The entry without a count reads as 0, and the one without an id and the
        // null are dropped.
        Assert.Equal([new(ItemId.Coin, 12), new("retired", 0)], Wallet.GetHoldings());
    });

    [Fact]
    public void AWalletThatDoesNotReadIsSetAsideAndKeepsItsSoundLines() => Fresh.Run(host =>
    {
        (string Text, int Coins, int Fires)[] cases =
        [
            ("""[{"id":"adfree","cou""", 100, 0),
            ("""[{"id":"quibcoin","count":340},{"id":"fire","count":"many"}]""", 340, 0),
            ("""[{"id":"quibcoin","count":null},{"id":"fire","count":"2"}]""", 100, 2),
            ("""[{"id":"fire","count":-99999999999},{"id":"quibcoin","count":340},{"id":"rainbow","count":1""", 340, 0),
        ];
        // Coins fall back to 100 when no line gives a readable count, as in the first and third
        // rows. A number in quotes is read as 2, while one beyond the range of an int is dropped
        // without harm to the 340 coins after it.
        foreach (var (text, coins, fires) in cases)
        {
            Preferences.SetString("wallet_inventory", text);
            Wallet.Load();

            Assert.True(Wallet.Save());
            Assert.Equal((coins, fires), (Wallet.GetItemCount(ItemId.Coin), Wallet.GetItemCount(ItemId.Fire)));
            Assert.Equal(text, Preferences.GetString("wallet_inventory_damaged"));
            Assert.Single(host.TakeErrors());
        }
    });

    [Theory]
    [InlineData("th-TH")]
    [InlineData("ar-SA")]
    [InlineData("de-DE")]
    [InlineData("tr-TR")]
    public void PricesAndSavesAreTheSameInEveryCulture(string culture) => Fresh.Run(host =>
    {
        CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = new(culture);
        BareGame.StartToFirstScene(host);
        var item = BrimwellContext.Instance.GetShopItemByID("coin5")!;
        Assert.Equal(("$ 49.99", 49.99m), (item.GetPriceString(), item.PriceValue));

        Brimwell.Purchase(item.id, _ => { });
        host.Click("Buy");

        Assert.Equal((1, 50, 49.99f), (Platform.TotalPurchaseCount, Platform.TotalPurchaseAmount, Platform.LTV));
        Assert.StartsWith("""[{"id":"quibcoin","count":2400},{""", Preferences.GetString("wallet_inventory"));
        // The Thai calendar would write 2570 for 2027.
        Assert.StartsWith("2027-03-", ((UserGameData)new UserGameDataConverter().LoadFromClient(-1)).lastSyncTime);
        item.SetServerPrice("49,99 €");
        // A new object with the same id shows the price, so it is kept by id and not in the one
        // item.
        Assert.Equal("49,99 €", new ShopItem { id = item.id }.GetPriceString());
    });

    [Fact]
    public void EveryOfferHoldsWhatItsScreenCountsOn() => Fresh.Run(host =>
    {
        string[] basics = ["quibcoin", "superguide", "fire", "firecracker", "rainbow", "lightning"];
        var store = BrimwellContext.Instance;
        string[] RewardsOf(string id) => [.. store.GetShopItemByID(id)!.rewards.Select(reward => reward.itemId)];

        Assert.Distinct(store.shopItems.Select(item => item.id));
        foreach (var item in store.shopItems)
        {
            Assert.True(item.PriceValue > 0, item.id);
            Assert.Distinct(RewardsOf(item.id));
        }

        const string bundles = "weekend blackfriday christmas1 christmas2 christmas3 masterofepisode dontgiveup1 dontgiveup2 "
            + "hardlevel beginners special limited";
        // Except leaves the basics that an offer lacks, so an empty result means that it has all
        // six; further rewards are allowed.
        Assert.All(bundles.Split(), id => Assert.Empty(basics.Except(RewardsOf(id))));

        // Without an item of its own id an offer would never end.
        Assert.All("beginners special limited adfree".Split(), id => Assert.Contains(id, RewardsOf(id)));
        Assert.All("holidaypass thanksgivingpass".Split(), id => Assert.Equal([ItemId.PremiumPass], RewardsOf(id)));

        // Either would be paid twice: once by the wallet's reaction and once by the screen.
        Assert.Empty(RewardsOf("piggybank"));
        Assert.NotEqual("infinite_heart", store.GetInventoryItemByID(ItemId.InfiniteMinutes)!.name);
    });
}
