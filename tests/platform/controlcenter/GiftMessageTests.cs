/*
 * Checks what a gift message adds to the wallet, when its id counts as used up, and when the gift
 * is put off or refused. The wallet starts with 100 coins, so each expected sum is 100 plus the
 * gift. Most tests hand a message straight to UseMessage; the alert test goes through
 * InvokeMessageCallback and a click instead. Wallet.Load has to come first, since a gift waits
 * until the wallet is there.
 */
namespace Tests;

public class GiftMessageTests
{
    const int Most = SentGift.MostCount;

    /// <summary>
    /// One gift package holds 35 coins and 30 minutes, so two give 100 + 70 coins and 60 minutes.
    /// Huge amounts are cut to Most packages, and the minutes have a limit of their own. An amount
    /// too large for an int is not cut but grants nothing.
    /// </summary>
    [Theory]
    [InlineData("", "quibcoin", "5", 105, 0, true, false)]
    [InlineData("", "gamemoney", "5", 105, 0, true, false)]
    [InlineData("shop", "gamemoney", "5", 105, 0, true, false)]
    [InlineData("inventory", "gift_pkg", "2", 170, 60, true, false)]
    [InlineData("shop", "gift", "3", 205, 90, true, false)]
    [InlineData("", "quibcoin", "2147483647", 100 + Most, 0, true, false)]
    [InlineData("shop", "gift", "100000000", 100 + 35 * Most, SentGift.MostMinutes, true, false)]
    [InlineData("", "quibcoin", "-5", 100, 0, false, true)]
    [InlineData("shop", "gift", "-1", 100, 0, false, true)]
    [InlineData("", "quibcoin", "0", 100, 0, false, true)]
    [InlineData("", "quibcoin", null, 100, 0, false, true)]
    [InlineData("", "quibcoin", "99999999999", 100, 0, true, true)]
    [InlineData("", "unicorn", "1", 100, 0, true, true)]
    [InlineData("attic", "quibcoin", "1", 100, 0, true, true)]
    [InlineData("", "", "", 100, 0, true, false)]
    public void AGiftOnlyEverAdds(
        string source, string item, string? amount, int coins, int minutes, bool isUsed, bool isLogged) =>
        Fresh.Run(host =>
        {
            Wallet.Load();
            var msg = new ControlCenter.Msg { idx = "7", desc = "Hello", source = source, item = item, amount = amount };
            ControlCenter.UseMessage(msg);

            Assert.Equal((coins, minutes), (Wallet.GetItemCount(ItemId.Coin), Wallet.GetItemCount(ItemId.InfiniteMinutes)));
            // A zero, negative or missing amount leaves the id unused. An unknown item or source,
            // or an unreadable number, uses it up without paying. Those cases are logged; a
            // message with no item at all is used up silently.
            Assert.Equal((isUsed, isLogged), (ControlCenter.IsUsed(msg), host.TakeErrors().Count > 0));
        });

    [Fact]
    public void AnIdThatNamesAStoredValueHarmsNothingAndPaysOnceAcrossRestarts()
    {
        // Both runs share the folder, so the second finds what the first stored.
        using var folder = new TempFolder();
        for (var run = 0; run < 2; run++)
        {
            Fresh.Run(
                _ =>
                {
                    Wallet.Load();
                    Wallet.Save();
                    ControlCenter.UseMessage(Coins("wallet_inventory"));
                    ControlCenter.UseMessage(Coins("wallet_inventory"));
                    // The first run pays 100 + 5 for two uses of the id. The second loads 105 and
                    // pays nothing more, although the test never saves after the gift.
                    Assert.Equal(105, Wallet.GetItemCount(ItemId.Coin));
                },
                folder.Path);
        }
    }

    [Fact]
    public void AMessageWithoutAnIdIsRefused() => Fresh.Run(host =>
    {
        Wallet.Load();
        ControlCenter.UseMessage(Coins(""));
        Assert.Equal(100, Wallet.GetItemCount(ItemId.Coin));
        Assert.Single(host.TakeErrors());
    });

    [Fact]
    public void AnEarlyGiftWaitsForTheWallet() => Fresh.Run(host =>
    {
        var gift = Coins("early");
        ControlCenter.UseMessage(gift);
        host.Run(1);
        // A second passes without a wallet, and the gift is neither lost nor marked as used. One
        // step after loading, it is paid.
        Assert.False(ControlCenter.IsUsed(gift));

        Wallet.Load();
        host.Step();
        Assert.Equal((105, true), (Wallet.GetItemCount(ItemId.Coin), ControlCenter.IsUsed(gift)));
    });

    [Fact]
    public void ACatalogueThatDidNotLoadUsesUpNoGift() => Fresh.Run(host =>
    {
        // Replaced before the wallet loads, so that the item cannot be found for want of a
        // catalogue. Unlike an unknown item, this must not use up the id.
        Resources.Replace("Catalogue", "{}");
        Wallet.Load();
        ControlCenter.UseMessage(Coins("kept"));
        host.Run(1);
        Assert.False(ControlCenter.IsUsed(Coins("kept")));
    });

    [Fact]
    public void WithoutAHookTheAlertNamesTheGiftAndOnlyItsButtonGrantsIt() => Fresh.Run(host =>
    {
        Wallet.Load();
        Alerts.Presenter = AlertBox.Show;
        ControlCenter.InvokeMessageCallback(Coins("alert"));
        host.Run(1);
        // The title and text arrive URL-encoded: %C3%BC becomes ü, and both + and %20 become
        // spaces.
        Assert.Contains("Für dich", Screen.Texts);
        Assert.Contains("Thank you!\nCoins x 5", Screen.Texts);
        // Closing the box without its button grants nothing and leaves the id unused, so the same
        // message can be shown again.
        World.Find<AlertBox>()!.Object.Destroy();
        host.Run(1);
        Assert.Equal(100, Wallet.GetItemCount(ItemId.Coin));

        ControlCenter.InvokeMessageCallback(Coins("alert"));
        host.Run(1);
        host.Click("OK");
        host.Run(1);
        Assert.Equal(105, Wallet.GetItemCount(ItemId.Coin));
    });

    static ControlCenter.Msg Coins(string id) =>
        new() { idx = id, title = "F%C3%BCr+dich", desc = "Thank%20you!", item = ItemId.Coin, amount = "5" };
}
