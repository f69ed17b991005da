/*
 * Drives the store popup as a player would and compares what it shows with what the wallet holds.
 * Most tests start a bare game, set up the player, call Open and press buttons by name. Shown
 * reads the rows from top to bottom, CoinsShown reads the number on display, and the result tells
 * whether the visit counts as a purchase. With the usual payment service a confirming "Buy" or
 * "Cancel" follows the row's button, while SlowStore asks nothing and waits for the test to
 * answer.
 */
using Result = QuibBloom.StorePopupHandler.Result;

namespace Tests;

public class StorePopupTests
{
    static StoreColumn Column => World.Find<StoreColumn>()!;

    /// <summary>
    /// This is the label's text, which may lag behind the wallet while coins are still flying.
    /// </summary>
    static string CoinsShown => Scene.currentPopup!.GetInChildren<TopCounter>()!.counter.Text;

    /// <summary>
    /// The short list has seven rows: two bundles and five coin packs, rising for new players and
    /// falling for payers. Offers already seen take the bundle places first, so with weekend seen
    /// bundle1 stays and bundle2 gives way. With more offers opened, all five bundles and six packs
    /// are there, and adfree comes last for those who never paid.
    /// </summary>
    [Theory]
    [InlineData(false, "", false, "bundle1 bundle2 coin1 coin2 coin3 coin4 coin5")]
    [InlineData(true, "", false, "bundle3 bundle2 coin6 coin5 coin4 coin3 coin2")]
    [InlineData(false, "weekend", false, "weekend bundle1 coin1 coin2 coin3 coin4 coin5")]
    [InlineData(true, "beginners", false, "beginners bundle3 coin6 coin5 coin4 coin3 coin2")]
    [InlineData(false, "beginners weekend", false, "beginners weekend coin1 coin2 coin3 coin4 coin5")]
    [InlineData(false, "weekend", true,
        "weekend bundle1 bundle2 bundle3 bundle4 bundle5 coin1 coin2 coin3 coin4 coin5 coin6 adfree")]
    [InlineData(true, "", true, "bundle5 bundle4 bundle3 bundle2 bundle1 coin6 coin5 coin4 coin3 coin2 coin1")]
    public void TheListSuitsThePlayerAndHasNoGaps(bool isPayer, string seen, bool more, string expected) => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        // A Saturday noon, because the weekend offer is not available on working days.
        host.Clock.Now = new DateTimeOffset(2027, 3, 13, 12, 0, 0, TimeSpan.Zero);
        Platform.TotalPurchaseCount = isPayer ? 1 : 0;
        if (seen.Contains("weekend"))
        {
            WeekendBundle.Instance.HadSeenPopup = true;
        }

        if (seen.Contains("beginners"))
        {
            BeginnerBundle.Instance.HadSeenPopup = true;
        }

        Open(host);
        if (more)
        {
            var known = Shown();
            host.Click("More offers");
            host.Run(2);
            // New rows can land above known ones: a payer's list starts with bundle3 and grows to
            // start with bundle5. The first new row is therefore found by comparing widgets, not
            // by counting.
            var first = Shown().Find(widget => !known.Contains(widget))!;
            // Y falls down the list, so -Y - height / 2 is the depth of the row's upper edge. Less
            // the scroll offset, it has to lie 0.5 to 1.5 units below the top of the view. An edge
            // at depth 9 with an offset of 8 gives 1.
            Assert.InRange(-first.Y - first.GetHeight() / 2 - Column.Offset, 0.5f, 1.5f);
        }

        var shown = Shown();
        Assert.Equal(expected, string.Join(' ', shown.Select(widget => widget.Name)));
        // The lower edge of each row must meet the upper edge of the next, apart from rounding.
        Assert.All(shown.Zip(shown.Skip(1)), pair =>
            Assert.Equal(pair.First.Y - pair.First.GetHeight() / 2, pair.Second.Y + pair.Second.GetHeight() / 2, 0.001f));
        Assert.Equal(!more, Screen.Shows("More offers"));
        Assert.Equal(more && !isPayer, Screen.Shows("removes the ads"));
    });

    [Fact]
    public void ABundleIsPaidAtOnceAndShownWhenItHasLanded() => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        BeginnerBundle.Instance.HadSeenPopup = true;
        var store = Open(host);

        host.Click("Buy beginners");
        host.Click("Buy");
        host.Run(0.2);
        // The wallet has 100 + 120 at once, while the counter still shows the old 100.
        Assert.Equal((220, "100"), (Wallet.GetItemCount(ItemId.Coin), CoinsShown));
        Assert.Equal(60, HeartSystem.GetRemainInfiniteTime.TotalMinutes, 0.1);
        while (CoinAnimation.IsPlaying)
        {
            // The screen stays locked for as long as the coins fly.
            Assert.True(ScreenLock.IsLock);
            host.Step();
        }

        host.Run(1);
        Assert.Equal("220", CoinsShown);
        // The bundle is now held, so its row has to leave the open list.
        Assert.DoesNotContain(Shown(), widget => widget.Name == "beginners");
        host.Escape();
        Assert.Equal(Result.BUY_SOMETHING, store.Result());
    });

    [Fact]
    public void TheOpenStoreCountsWhatComesByItself() => Fresh.Run(host =>
    {
        host.StartAt(5);
        HeartSystem.CurrentCount = 3;
        host.Click("Coins");
        host.UntilPopup(StorePopupHandler.Name);
        Assert.Equal("3", LivesShown());
        // Moving the clock by the time one life takes must bring the lives from 3 to 4 without the
        // popup being opened again.
        host.Clock.Now += TimeSpan.FromMinutes(HeartSystem.GainMinutes);
        Wallet.Gain(ItemId.Coin, 7);
        host.Run(2);
        Assert.Equal(("4", "107"), (LivesShown(), CoinsShown));

        static string LivesShown() => Scene.currentPopup!.GetInChildren<HeartInfo>()!.animTarget.GetInChildren<Label>()!.Text;
    });

    [Fact]
    public void TheResultFollowsTheLastRequestAndEveryVisitStartsAfresh() => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        var store = Open(host);
        var widgetCount = Column.Content.Children.Count;
        var list = Shown();
        host.Click("Buy coin2");
        host.Click("Buy");
        host.Until(() => !ScreenLock.IsLock);
        // A purchase leaves the open list as it was, with the same widgets in the same order.
        Assert.Equal(list, Shown());
        host.Click("Buy bundle2");
        host.Click("Cancel");
        host.Click("Close");
        // The result is CLOSE although coin2 was bought, because the cancelled bundle2 was the
        // last request. The coins from coin2 stay: 100 + 190 = 290.
        Assert.Equal(Result.CLOSE, store.Result());
        Assert.Equal(290, Wallet.GetItemCount(ItemId.Coin));

        store = Open(host);
        host.Click("Buy bundle2");
        host.Click("Buy");
        host.Click("More offers");
        // The second visit leaves the list extended and scrolled, to give the third one something
        // to reset.
        Column.Offset = 9;
        host.Click("Close");
        Assert.Equal(Result.BUY_SOMETHING, store.Result());

        store = Open(host);
        Assert.NotEqual(list, Shown());
        // Back at the top with the short list of seven. The same number of children as on the
        // first visit shows that old widgets do not pile up.
        Assert.Equal((0, 7, widgetCount), (Column.Offset, Shown().Count, Column.Content.Children.Count));
        host.Click("Close");
        Assert.Equal(Result.CLOSE, store.Result());
    });

    /// <summary>
    /// The request goes out even though the service calls itself unreachable. Its answer alone
    /// decides: paid gives 100 + 70 coins and no alert, refused brings the alert and then the store
    /// again.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WithoutAConnectionOnlyAFailedRequestIsAFailure(bool isPaid) => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        var service = new SlowStore { IsReachable = false };
        var store = Open(host);
        host.Click("Buy coin1");
        service.Answer(isPaid);
        host.Run(2.5);

        Assert.Equal(!isPaid, Scene.IsPopupOpen(AlertPopupHandler.Name));
        if (!isPaid)
        {
            host.Click("OK");
            host.UntilPopup(StorePopupHandler.Name);
        }

        Assert.Equal(isPaid ? "170" : "100", CoinsShown);
        host.Click("Close");
        Assert.Equal(isPaid ? Result.BUY_SOMETHING : Result.CLOSE, store.Result());
    });

    [Fact]
    public void NothingCanBePressedWhileARequestRuns() => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        var service = new SlowStore { IsReachable = false };
        var store = Open(host);
        var buy = Screen.Tappable("Buy coin1")!;
        host.Click(buy);
        // Neither Escape nor a second press may have an effect while the answer is pending. One
        // waiting request and one open popup prove it.
        host.Escape();
        host.Run(1);
        host.Click(buy);
        host.Run(1);
        Assert.Equal(1, service.Requests);
        Assert.Equal([StorePopupHandler.Name], Scene.OpenPopups);

        service.Answer(true);
        host.Click("Close");
        Assert.Equal(Result.BUY_SOMETHING, store.Result());
        Assert.Equal(170, Wallet.GetItemCount(ItemId.Coin));
    });

    [Fact]
    public void OnlyAnObtainedChristmasBundleMovesOnToTheNext() => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        Open(host);
        var store = World.Find<StorePopupHandler>()!;
        // The steps build on each other, so their order matters. A failed purchase and a bought
        // coin pack leave Next at christmas1, each obtained step moves it on by one, and after the
        // third it is null.
        foreach (var (id, isObtained, next) in ((string, bool, string?)[])
            [
                ("christmas1", false, "christmas1"), ("coin1", true, "christmas1"), ("christmas1", true, "christmas2"),
                ("christmas2", true, "christmas3"), ("christmas3", true, null),
            ])
        {
            store.OnClick(BrimwellContext.Instance.GetShopItemByID(id), isObtained, null);
            Assert.Equal(next, ChristmasSteps.Next);
        }
    });

    [Fact]
    public void TheWheelAndADragFromABuyButtonScrollToBothEnds() => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        Open(host);
        host.Click("More offers");
        host.Wheel(Vector2.Zero, -20);
        host.Run(3);
        var last = Screen.Tappable("Buy adfree")!;
        // Y grows upwards, so the last button must end more than half a unit above the lower edge
        // of the column.
        Assert.True(last.WorldBounds.Bottom > Column.WorldBounds.Bottom + 0.5f);

        // Dragging down by one unit starts on a buy button. It has to scroll the list back up
        // without counting as a press, which IsPurchasing confirms.
        host.Drag(last.WorldPosition, last.WorldPosition - new Vector2(0, 1));
        host.Run(2);
        Assert.InRange(Column.Offset, 1, Column.MaxOffset - 0.5f);
        Assert.False(Brimwell.IsPurchasing);

        host.Wheel(Vector2.Zero, 20);
        host.Run(3);
        Assert.Equal(0, Column.Offset, 0.01f);
    });

    [Fact]
    public void TheVideoEntryLeadsToItsPopupAndIsNoPurchase() => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        LevelTool.SetClearedUntil(LevelTool.AllLevels[25]);
        Director.SetCurrentLevel(LevelTool.AllLevels[25]);
        MetaReward.Instance.HadSeenPopup = true;
        var store = Open(host);

        host.Click("FreeCoins");
        host.UntilPopup("MetaRewardPopup");
        // Progress is made while the video popup is open, so the store has to look again when it
        // returns and drop the row.
        MetaReward.Instance.ProgressToday = 2;
        host.Click("Close");
        host.UntilPopup(StorePopupHandler.Name);
        Assert.Empty(Shown().OfType<MetaRewardWidget>());
        host.Click("Close");
        Assert.Equal(Result.CLOSE, store.Result());
    });

    [Fact]
    public void ARowThatTheCatalogueLacksIsLeftOut() => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        // The row is changed before the store opens. It is skipped with one error, and no other
        // pack moves up: six rows remain, without coin6.
        StoreItemInfos.Instance.coinList[0].shopItemId = "gone";
        Open(host);

        Assert.Contains("gone", Assert.Single(host.TakeErrors()));
        Assert.Equal(["bundle1", "bundle2", "coin2", "coin3", "coin4", "coin5"], Shown().Select(widget => widget.Name));
    });

    static OpenPopup Open(HeadlessHost host)
    {
        var store = new OpenPopup(host, StorePopupHandler.Name);
        // Gives the popup time to settle before rows are read or pressed.
        host.Run(0.6);
        return store;
    }

    /// <summary>
    /// Sorted by height on the screen, since the order among the children need not match it. The
    /// list is a snapshot, so call it again after a change.
    /// </summary>
    static List<StoreWidget> Shown() => [.. Column.GetAll<StoreWidget>().OrderByDescending(widget => widget.Y)];
}
