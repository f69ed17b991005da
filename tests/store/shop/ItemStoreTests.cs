/*
 * Plays the popup that sells a single item, from opening it to the result it hands back. Open
 * starts a bare game and shows the popup for one row of ItemStoreInfoList, then the tests press
 * its buttons by name and compare the wallet with the popup's result. The expected sums rest on a
 * starting purse of 100 coins. ScriptedVideo stands in for the ad service and must be set before
 * the video button is pressed.
 */
using Zintra.Promotion;
using RESULT = QuibBloom.ItemStorePopupHandler.RESULT;

namespace Tests;

public class ItemStoreTests
{
    [Theory]
    [InlineData("fire", "BuyItem")]
    [InlineData("superguide", "BuyItem GuideVideo")]
    [InlineData("more5Bubbles", "BuyItem")]
    [InlineData("more3Bubbles", "MovesVideo")]
    public void EachRowHasItsOwnWaysToPay(string id, string buttons) => Fresh.Run(host =>
    {
        var popup = Open(host, id);

        Assert.Equal(buttons, string.Join(' ', Screen.TappableAreas.OfType<TextButton>().Select(button => button.Name)));
        // The row's text has to contain a real line break, not a backslash followed by the letter
        // n.
        Assert.True(Screen.Shows("\n") && !Screen.Shows("\\n"));
        host.Click("Close");
        Assert.Equal(RESULT.CANCEL, popup.Result());
    });

    /// <summary>
    /// Coins left are 100 minus the price: 90 for fire leaves 10, 35 for more5Bubbles leaves 65.
    /// The latter adds nothing to the wallet, so its effect reaches the caller through the result
    /// alone.
    /// </summary>
    [Theory]
    [InlineData("fire", 10, 3)]
    [InlineData("more5Bubbles", 65, 0)]
    public void APurchaseIsOnTheDiskBeforeItsAnimationAndChargedOnce(string id, int coinsLeft, int held)
    {
        using var folder = new TempFolder();
        var path = folder.Path;
        Fresh.Run(host =>
        {
            var popup = Open(host, id);
            // Finishing a save first means that a match on disk later can come only from a save
            // made by the purchase.
            host.AwaitReal(Preferences.SaveAsync());
            var buy = Screen.Tappable("BuyItem")!;
            host.Click(buy);
            // A second charge would show clearly for more5Bubbles: 30 coins left instead of 65.
            host.Click(buy);
            Assert.Equal((coinsLeft, held), (Wallet.GetItemCount(ItemId.Coin), Wallet.GetItemCount(id)));
            // This wait runs no game steps, so the save has to finish without the animation moving
            // on.
            Assert.True(SpinWait.SpinUntil(IsWalletOnDisk, HeadlessHost.PatienceSeconds * 1000));
            Assert.Equal(RESULT.PURCHASE, popup.Result());

            bool IsWalletOnDisk()
            {
                // A new store reads the file itself, while Preferences answers from the running
                // game.
                using var disk = new PreferenceStore(Path.Combine(path, Preferences.FileName));
                return Equals(disk.Get("wallet_inventory"), Preferences.GetString("wallet_inventory"));
            }
        }, path);
    }

    [Fact]
    public void OneCoinShortLeadsToTheStoreAndTheExactPriceIsEnough() => Fresh.Run(host =>
    {
        var popup = Open(host, "rainbow");
        // 100 - 11 leaves 89, one short of the price of 90. The single coin gained below makes the
        // purchase possible and leaves exactly 0.
        Wallet.Use(ItemId.Coin, 11);
        host.Click("BuyItem");
        host.UntilPopup(StorePopupHandler.Name);
        Assert.Equal(0, Wallet.GetItemCount("rainbow"));
        Wallet.Gain(ItemId.Coin, 1);
        host.Click("Close");
        host.UntilPopup(ItemStorePopupHandler.Name);
        Assert.Equal("90", Scene.currentPopup!.GetInChildren<TopCounter>()!.counter.Text);

        host.Click("BuyItem");
        Assert.Equal(RESULT.PURCHASE, popup.Result());
        Assert.Equal((0, 3), (Wallet.GetItemCount(ItemId.Coin), Wallet.GetItemCount("rainbow")));
    });

    [Fact]
    public void APopupThatOpensOverAPurchaseCanStillBeClosed() => Fresh.Run(host =>
    {
        var popup = Open(host, "fire");
        host.Click("BuyItem");
        AlertPopupHandler.Show("RequestFail");
        host.Click("OK");
        Assert.Equal(RESULT.PURCHASE, popup.Result());
    });

    [Theory]
    [InlineData("superguide", "GuideVideo", 1)]
    [InlineData("more3Bubbles", "MovesVideo", 0)]
    public void OnlyAWatchedVideoPays(string id, string button, int guides) => Fresh.Run(host =>
    {
        var popup = Open(host, id);
        // Three attempts on one open popup: no video to be had, a video broken off, and a video
        // watched to the end. The first two must leave it open and unpaid, so that the next press
        // still works.
        ScriptedVideo.Use(Video.Result.COMPLETE_SHOW, isReachable: false);
        host.Click(button);
        host.UntilPopup(AlertPopupHandler.Name);
        host.Click("OK");

        ScriptedVideo.Use(Video.Result.USER_CANCELED);
        host.Click(button);
        host.AnswerPopup("RewardADFailPopup", null);
        Assert.Equal((true, 0), (popup.IsOpen, Wallet.GetItemCount(ItemId.SuperGuide)));

        ScriptedVideo.Use(Video.Result.COMPLETE_SHOW);
        host.Click(button);
        Assert.Equal(RESULT.PURCHASE, popup.Result());
        // The coins stay at 100 because a video costs none. Watching for more3Bubbles puts no
        // guide into the wallet, hence the 0 in its row.
        Assert.Equal((100, guides), (Wallet.GetItemCount(ItemId.Coin), Wallet.GetItemCount(ItemId.SuperGuide)));
    });

    static OpenPopup Open(HeadlessHost host, string id)
    {
        BareGame.StartToFirstScene(host);
        return new(host, ItemStorePopupHandler.Name, ItemStoreInfoList.Instance[id]);
    }
}
