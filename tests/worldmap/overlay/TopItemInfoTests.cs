/*
 * Checks two displays of item counts, the overlay with one pill per item id and the top bar for a
 * single item, in a fresh headless game per case. The tests fill the wallet or the lives first,
 * then show the display, start flights towards it and let the host's clock run. What counts
 * afterwards is the text shown, the number of callbacks and whether the screen lock is released.
 */
using static Tests.OverlayStage;

namespace Tests;

public class TopItemInfoTests
{
    [Fact]
    public void ACounterMovesOnlyWhenItsItemHasLandedAndNoCallerIsLeftWaiting() => Fresh.Run(host =>
    {
        Wallet.Load();
        SetCoins(100);
        var bar = Show(ItemId.Coin, ItemId.Fire);
        Assert.Equal([-3.12f, 1.16f], bar.Object.GetAll<CounterPill>().Select(slot => slot.X));

        var from = World.Add(new SceneObject());
        var ends = 0;
        // The wallet holds 150 from here on, so the "100" still read after 0.5 s proves that the
        // pill waits for its flight.
        Wallet.Gain(ItemId.Coin, 50);
        bar.ShowGetAnimation(ItemId.Coin, TopItemInfoOverlay.Type.First, from, 1, () => ends++);
        bar.ShowGetAnimation(ItemId.Fire, TopItemInfoOverlay.Type.Second, from, 1, () => ends++);
        host.Run(0.5);
        Assert.Equal("100", TextsOf(bar.Object)[0]);
        host.Run(0.6);
        Assert.Equal(("150", 2, false), (TextsOf(bar.Object)[0], ends, ScreenLock.IsLock));
    });

    [Theory]
    [InlineData(3, 0, "3", "3")]
    [InlineData(0, 0, "30:00", "0")]
    [InlineData(3, 20, "20:00")]
    public void LivesShowAsACountOrATimer(int lives, int infiniteMinutes, params string[] texts) => Fresh.Run(host =>
    {
        Wallet.Load();
        HeartSystem.Init(null);
        HeartSystem.CurrentCount = lives;
        if (infiniteMinutes > 0)
        {
            HeartSystem.AddInfiniteMinutes(infiniteMinutes);
        }

        Show(ItemId.Coin, ItemId.Fire, ItemId.Rainbow);
        // Only the second overlay's texts are compared, so pills left over from the three items
        // would fail the test.
        Assert.Equal(texts, TextsOf(Show("heart").Object));
    });

    [Fact]
    public void ATopBarShowsItsItemAndAnswersEveryFlight() => Fresh.Run(host =>
    {
        Wallet.Load();
        Wallet.Gain(ItemId.Fire, 7);
        var bar = World.Add(new TopUI());
        var from = World.Add(new SceneObject());
        var ends = 0;
        bar.Init(new() { disableHeart = true, itemId = ItemId.Fire, itemSpriteName = "booster_fire-ball" });
        Assert.Equal(["7"], TextsOf(bar));

        bar.ShowItemAnimation(from, () => ends++);
        bar.ShowItemAnimation(from, () => ends++);
        host.Run(2);
        Assert.Equal((2, false), (ends, ScreenLock.IsLock));
    });

    static TopItemInfoOverlay Show(params string[] itemIds) =>
        Scene.ShowOverlay(TopItemInfoOverlay.Name, new TopItemInfoOverlay.Param { itemIds = itemIds })!
            .Get<TopItemInfoOverlay>()!;
}
