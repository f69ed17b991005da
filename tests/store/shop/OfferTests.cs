/*
 * Checks when the special bundles are on offer and how the bundle popup behaves around a payment.
 * Availability follows from the bundles held in the wallet, the coins left and the game clock, so
 * the tests set these first and then ask the bundle objects or open a popup through Open.
 * SlowStore holds back the answer to a payment, which lets a test press buttons or close popups in
 * between. The last tests cover the small texts: spans of infinite lives and price labels.
 */
using Result = QuibBloom.BundlePopupHandler.Result;

namespace Tests;

public class OfferTests
{
    [Fact]
    public void TheChainMovesOnWithEachBundleHeld() => Fresh.Run(host =>
    {
        // A bundle is open when the one before it is held and it is not held itself. The last row
        // shows that just the direct predecessor counts: with special alone, limited is open
        // although beginners is missing.
        foreach (var (held, open) in ((string[], (bool, bool, bool))[])
            [
                ([], (true, false, false)),
                (["beginners"], (false, true, false)),
                (["beginners", "special"], (false, false, true)),
                (["beginners", "special", "limited"], (false, false, false)),
                (["special"], (true, false, true)),
            ])
        {
            Wallet.Load(held.Select(id => new Holding(id, 1)));
            ISpecialBundleInfo[] chain = [BeginnerBundle.Instance, SpecialBundle.Instance, LimitedBundle.Instance];
            Assert.Equal(open, (chain[0].IsAvailable(), chain[1].IsAvailable(), chain[2].IsAvailable()));
        }
    });

    [Fact]
    public void AFollowingOfferSpeaksUpOnceWhenTheCoinsRunLow() => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        Wallet.Gain("beginners", 1);
        Assert.False(SpecialBundle.Instance.IsPopupTiming);
        // At 100 coins the offer keeps quiet, at 99 it speaks up.
        Wallet.Use(ItemId.Coin, 1);
        Assert.True(SpecialBundle.Instance.IsPopupTiming);

        var popup = Open(host, "special");
        Assert.False(Screen.Shows("removes the ads"));
        host.Escape();
        Assert.Equal(Result.CLOSE, popup.Result());
        // Seeing the popup ends its timing but leaves the offer in the store. The seen mark
        // belongs to one bundle, so limited stays unseen.
        Assert.False(SpecialBundle.Instance.IsPopupTiming || LimitedBundle.Instance.HadSeenPopup);
        Assert.True(SpecialBundle.Instance.IsOnStore);
    });

    /// <summary>
    /// 13 March 2027 is a Saturday. The offer runs from its midnight to Monday's, 48 hours in all,
    /// so Saturday 18:00 leaves 30 and Sunday 18:00 leaves 6. Null means that it is not available.
    /// </summary>
    [Theory]
    [InlineData(12, 23, null)]
    [InlineData(13, 0, 48)]
    [InlineData(13, 18, 30)]
    [InlineData(14, 18, 6)]
    [InlineData(15, 0, null)]
    public void TheWeekendOfferLastsUntilMonday(int dayOfMarch, int hour, int? hoursLeft) => Fresh.Run(host =>
    {
        host.Clock.Now = new DateTimeOffset(2027, 3, dayOfMarch, hour, 0, 0, TimeSpan.Zero);
        var offer = WeekendBundle.Instance;

        Assert.Equal<double?>(hoursLeft, offer.IsAvailable() ? offer.GetRemainTime().TotalHours : null);
    });

    [Fact]
    public void OnlyTheWeekendsOwnPopupPutsItIntoTheStore() => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        host.Clock.Now = new DateTimeOffset(2027, 3, 13, 18, 0, 0, TimeSpan.Zero);
        var general = Open(host, "weekend");
        // 30 hours remain when the popup is opened, and a few seconds pass until the check. The
        // last digit is left open for that reason.
        Assert.True(Screen.Shows("29:59:5"));
        host.Click("Close");
        general.Result();
        Assert.False(WeekendBundle.Instance.IsOnStore);

        // The same offer in WeekendBundlePopupHandler does mark it for the store, as soon as that
        // popup is up.
        var own = new OpenPopup(host, WeekendBundlePopupHandler.Name);
        Assert.True(WeekendBundle.Instance.IsOnStore);
        host.Click("BuyOffer");
        host.Click("Buy");
        Assert.Null(own.Result());
        Assert.Equal(2, Wallet.GetItemCount(ItemId.Fire));
    });

    [Fact]
    public void ABoughtOfferCanOnlyEndAsBoughtHoweverMuchIsPressed() => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        // Creating the service also installs it as Brimwell.Store, so it has to exist before the
        // first press on BuyOffer.
        var service = new SlowStore();
        var popup = Open(host, "dontgiveup1");
        var buy = Screen.Tappable("BuyOffer")!;
        var close = Screen.Tappable("Close")!;
        host.Click(buy);
        // A refused payment must leave the popup open and its button usable for another try.
        service.Answer(false);
        host.Run(3);
        Assert.True(popup.IsOpen);

        host.Click(buy);
        host.Click(buy);
        service.Answer(true);
        // Presses go on while the popup plays out its end. None of them may start a new request or
        // turn the result into CLOSE.
        for (var i = 0; i < 100 && popup.IsOpen; i++)
        {
            host.Click(buy);
            host.Click(close);
            host.Escape();
        }

        Assert.Equal(Result.BUY, popup.Result());
        // Answer takes one request off the queue, so 0 left proves that the repeated presses added
        // none. The coins are 100 + 80, paid once.
        Assert.Equal((0, 180), (service.Requests, Wallet.GetItemCount(ItemId.Coin)));
        // The tolerance of 0.2 minutes allows for the game time that passed during the presses.
        Assert.Equal(120, HeartSystem.GetRemainInfiniteTime.TotalMinutes, 0.2);

        // A second row in the same kind of popup must bring its own title and price, with nothing
        // left of the row before.
        popup = Open(host, "hardlevel");
        Assert.True(Screen.Shows("Tricky level") && Screen.Shows("$ 2.99") && !Screen.Shows("Don't give up"));
        host.Click("Close");
        Assert.Equal(Result.CLOSE, popup.Result());
    });

    [Fact]
    public void APaymentThatOutlivesItsPopupIsStillPaidOutInFull() => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        var service = new SlowStore();
        var popup = Open(host, "beginners");
        host.Click("BuyOffer");
        // The popup goes while the payment is still waiting, so the payout cannot depend on the
        // popup being there. SpecialBundle being available below proves that beginners reached the
        // wallet.
        Scene.CloseAllPopups();
        host.Run(1);
        service.Answer(true);

        popup.Result();
        Assert.True(HeartSystem.IsInfiniteOn && SpecialBundle.Instance.IsAvailable());
    });

    [Theory]
    [InlineData(BundlePopupHandler.Name)]
    [InlineData(ItemStorePopupHandler.Name)]
    public void APopupWithoutItsRowSaysSoAndIsNoDeadEnd(string name) => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);

        // A popup opened without its row closes by itself with the result for no purchase, and
        // logs exactly one error.
        Assert.True(new OpenPopup(host, name).Result() is Result.CLOSE or ItemStorePopupHandler.RESULT.CANCEL);
        Assert.Contains("needs", Assert.Single(host.TakeErrors()));
    });

    /// <summary>
    /// From 60 minutes on, the rest is dropped: 119 / 60 gives 1h. Hours are not gathered into
    /// days, so 1440 reads 24h.
    /// </summary>
    [Theory]
    [InlineData(59, "59m")]
    [InlineData(60, "1h")]
    [InlineData(119, "1h")]
    [InlineData(1440, "24h")]
    public void InfiniteLivesReadInMinutesOrWholeHours(int minutes, string text) =>
        Assert.Equal(text, BundleContents.FormatMinutes(minutes));

    [Fact]
    public void APriceLabelFindsItsOwnItemAndGrowsToTheLongestPrice() => Fresh.Run(host =>
    {
        // The spaces around the server's price are there to be trimmed. It is set before the label
        // is made.
        BrimwellContext.Instance.GetShopItemByID("coin1")!.SetServerPrice(" 2 kr ");
        var scaled = Price(new() { itemIdByManual = "coin1" });
        var plain = Price(new() { itemIdByManual = "coin2", maxLength = ServerPriceSetter.NoScaling });
        var lost = Price(new());
        host.Step(2);

        // The zoom is the longest length divided by the actual one: 7 / 4 = 1.75 for "2 kr".
        // NoScaling keeps it at 1.
        Assert.Equal(("2 kr", "$ 99.99".Length / 4f), (scaled.Text, scaled.Zoom));
        Assert.Equal(("$ 4.99", 1), (plain.Text, plain.Zoom));
        // Without an item id the label keeps the text it had and one error is logged.
        Assert.Equal("?", lost.Text);
        Assert.Contains("ShopItem", Assert.Single(host.TakeErrors()));

        static Label Price(ServerPriceSetter setter) => World.Add(new Label("?", Lettering.Body) { Components = { setter } });
    });

    static OpenPopup Open(HeadlessHost host, string id) => new(host, BundlePopupHandler.Name, BundlePopupInfoList.Instance[id]);
}
