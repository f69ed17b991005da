namespace Look;

static class LockSamples
{
    [Sample("IndicatorWithMessage")]
    static void Indicator(HeadlessHost host)
    {
        World.Add(new Sprite("bg-forest-0-sky") { Children = { new Sprite("bg-forest-2-mid") } });
        ScreenLock.Lock(enableCurtain: true);
        host.Run(0.5);
    }
}
