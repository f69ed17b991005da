/*
 * Two sample scenes for a headless host, each a static method marked with the Sample attribute.
 * They put widgets into World, then move time on through the host, so the last Run or Step decides
 * the moment at which animations stand still.
 */
namespace Look;

static class WidgetSamples
{
    [Sample("Widgets")]
    static void CountersAndBars(HeadlessHost host)
    {
        Wallet.Load();
        Wallet.Gain(ItemId.Coin, 1150);
        HeartSystem.Init(null);
        HeartSystem.CurrentCount = 3;
        var page = World.Add(new Sprite("bg-forest-0-sky"));
        var coins = page.Add(new TopCounter { Position = new(-3.4f, 8.9f), OnPlus = () => { } });
        page.Add(new HeartInfo { Position = new(0.65f, 8.9f), OnPlus = () => { } }).DisableRealtimeRefresh();
        // The first HeartInfo was built and taken off realtime refresh before this grant, the
        // second is built after it, so the two can show different states.
        HeartSystem.AddInfiniteMinutes(150);
        page.Add(new HeartInfo { Position = new(0.65f, 7.5f) });
        var rainbows = page.Add(new TopCounter { Position = new(-3.4f, 7.5f) });
        rainbows.Init("rainbow", "booster_rainbow");

        var panel = page.Add(new Panel("Widgets", 9) { Y = -3 });
        panel.Add(new MaskBarProgress(6) { Y = 2.5f, Percent = 0.6f }).Caption.Text = "3 / 5";
        panel.Add(new MaskBarProgress(6) { Y = 1.5f, Percent = 0.04f });
        panel.Add(new MaskBarProgress(6, 0.9f) { Y = 0.4f, Percent = 1 });
        panel.Add(new FillBarProgress("bar-fill", new(6, 0.39f)) { Y = -0.7f, Percent = 70, IsLeftDraw = false });
        panel.Add(new Sprite("badge") { Position = new(-2, -2.4f), Children = { new CircularProgress { Percent = 0.7f } } });
        panel.Add(new SpriteProgress("img_heart") { Y = -2.4f, eStyle = SpriteProgress.eSTYLE.ePORTRATE, value = 5 });
        var box = panel.Add(new Sprite("img_treasure_open_1") { Position = new(2.2f, -2.4f) });

        CoinAnimation.Show(box, coins.IconSpriteTfm, 5, null);
        // By the end the coins have been flying for at least 0.6 + 0.3 = 0.9 seconds, the rainbow
        // for 0.3.
        host.Run(0.6);
        ItemGainAnimation.Show("rainbow", box, rainbows.IconSpriteTfm, null, 1, 0.5f, Ease.InOutSine);
        host.Run(0.3);
        coins.Shine();
        // Shine starts after the last Run, so it needs this step to get going.
        host.Step();
    }

    [Sample("Ribbon")]
    static void RibbonAtRest(HeadlessHost host)
    {
        World.Add(new Sprite("bg-forest-0-sky")).Add(new Ribbon("Ready!")).Play();
        host.Run(0.7);
    }
}
