/*
 * Checks the animations that carry coins and items to a target, and the Spoils display that lists
 * what was bought or sent. A flight locks the screen, reports through its callback and unlocks
 * when it is over, whereas Spoils leaves the screen usable. The tests step the host to moments
 * just before and after an expected event, so their times depend on the lengths of the animations.
 * At, InTheAir and Shown place the end points, collect the flying icons and read the Spoils
 * labels.
 */
namespace Tests;

public class FlyInTests
{
    static SceneObject At(float y) => World.Add(new SceneObject { Y = y });

    /// <summary>
    /// Copies the icons into a new list, so a test can destroy them while going through it.
    /// </summary>
    static List<itemWidget> InTheAir() => [.. World.Root.GetAll<itemWidget>()];

    /// <summary>
    /// Needs an open Spoils; without one the lookup gives null and the test fails here.
    /// </summary>
    static string Shown() => string.Join(' ', World.Find<Spoils>()!.GetAll<Label>().Select(label => label.Text));

    [Fact]
    public void AShowerReportsAsItLandsAndUnlocksWhenTheLastCoinIsGone() => Fresh.Run(host =>
    {
        var from = At(-9);
        var to = At(8);
        // The second round shows that a finished shower leaves nothing behind that would block the
        // next.
        for (var shower = 1; shower <= 2; shower++)
        {
            var reports = 0;
            CoinAnimation.Show(from, to, 3, () => reports++);
            // A shower in flight refuses another. Had the refused callback run all the same,
            // reports would jump by 100.
            Assert.False(CoinAnimation.Show(from, to, 9, () => reports += 100));
            host.Run(1.24);
            Assert.Equal((0, 3), (reports, InTheAir().Count));
            host.Run(0.25);
            // The report comes when the first coins land, while the icons still sit on the target
            // and the lock still holds; both are gone 0.1 seconds later.
            Assert.Equal((1, true), (reports, ScreenLock.IsLock));
            Assert.All(InTheAir(), coin => Assert.Equal(to.Position, coin.Object.WorldPosition));
            host.Run(0.1);
            Assert.Equal((1, false, 0), (reports, ScreenLock.IsLock, InTheAir().Count));
        }
    });

    [Fact]
    public void AHundredCoinsComeAsAStreamInTheTimeOfFive() => Fresh.Run(host =>
    {
        var landed = 0;
        CoinAnimation.Show(At(-9), At(8), 100, () => landed++);
        host.Run(1.62);
        Assert.Equal(0, landed);
        // Far fewer than 100 icons are in flight at once, and the callback still runs once for the
        // whole shower.
        Assert.InRange(InTheAir().Count, 12, 30);
        host.Run(0.6);
        Assert.Equal((1, 0, false), (landed, InTheAir().Count, ScreenLock.IsLock));
    });

    [Fact]
    public void AllThatWasBoughtOrSentIsShownAndKeepsNobodyWaiting() => Fresh.Run(host =>
    {
        host.StartAt(nextLevel: 23);
        Checkout.Request(BrimwellContext.Instance.GetShopItemByID("bundle3")!, "shop", _ => { });
        host.Click("Buy");
        host.Until(() => World.Find<Spoils>() != null);
        Assert.Equal("750 x4 x4 x4 x4 x4 6h", Shown());
        host.Click("Settings", seconds: 0.5);

        SentGift.Find(SentGift.FromShop, "coin5", 2)!.Pay("test", "test");
        host.Step(2);
        // A gift paid while the bundle is on show waits its turn: two frames later the bundle is
        // still there, and the coins follow after it.
        Assert.Equal("750 x4 x4 x4 x4 x4 6h", Shown());
        host.Run(2.5);
        Assert.Equal("4,600", Shown());
        host.Run(3);
        Assert.Null(World.Find<Spoils>());
    });

    [Fact]
    public void GiftsThatComeTogetherAreShownTogetherOnceNoMessageCoversThem() => Fresh.Run(host =>
    {
        host.StartAt(nextLevel: 23);
        NativeInterface.ShowAlert("Next gift", "", "OK", _ => SentGift.Find(SentGift.FromShop, "coin1", 1)!.Pay("test", "test"));
        SentGift.Find(SentGift.FromInventory, ItemId.Fire, 2)!.Pay("test", "test");
        SentGift.Find(SentGift.FromShop, "coin5", 1)!.Pay("test", "test");
        host.Run(3);
        Assert.Null(World.Find<Spoils>());

        host.Click("OK");
        host.Run(0.5);
        // The alert held the first two gifts back, and its OK pays a third that joins them. Two
        // coin5 gifts show 4,600 in the test above, so one is 2,300, and coin1 adds 70.
        Assert.Equal("x2 2,370", Shown());
    });

    [Theory]
    [InlineData("rainbow", 0.66)]
    [InlineData("heart_infinite_minutes", 0.99)]
    [InlineData("no such item", 0.66)]
    public void AnItemArrivesOnTimeAndTheNextMayStartFromItsCallback(string item, double seconds) => Fresh.Run(host =>
    {
        var from = At(0);
        var to = At(8);
        // Three states are needed: null for a callback not yet run, false for a refused start,
        // true for a start.
        bool? nextStarted = null;
        ItemGainAnimation.Show(item, from, to, () => nextStarted = ItemGainAnimation.Show("fire", from, to, null));
        host.Run(seconds - 0.02);
        Assert.Null(nextStarted);
        host.Run(0.03);
        Assert.True(nextStarted == true && ScreenLock.IsLock);
    });

    [Theory]
    [InlineData("skip at once")]
    [InlineData("target destroyed")]
    [InlineData("icons destroyed")]
    public void AFlightThatIsCutShortStillReportsOnceAndUnlocks(string how) => Fresh.Run(host =>
    {
        var from = At(0);
        var to = At(8);
        int coins = 0, items = 0;
        CoinAnimation.Show(from, to, 5, () => coins++);
        ItemGainAnimation.Show("fire", from, to, () => items++);
        if (how == "skip at once")
        {
            CoinAnimation.Skip();
            ItemGainAnimation.Skip();
        }

        host.Run(0.3);
        if (how == "target destroyed")
        {
            to.Destroy();
        }
        else if (how == "icons destroyed")
        {
            InTheAir().ForEach(flyer => flyer.Object.Destroy());
        }

        host.Step(2);
        Assert.False(ScreenLock.IsLock || CoinAnimation.IsPlaying || ItemGainAnimation.IsPlaying);
        // Runs well past the normal end of both flights, so a late second report would be counted.
        host.Run(3);
        Assert.Equal((1, 1, 0), (coins, items, InTheAir().Count));
    });
}
