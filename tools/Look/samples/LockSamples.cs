/*
 * Shows the screen lock's curtain over forest scenery after half a second.
 */
namespace Look;

static class LockSamples
{
    [Sample("IndicatorWithMessage")]
    static void Indicator(HeadlessHost host)
    {
        World.Add(new Scenery("forest"));
        ScreenLock.Lock(enableCurtain: true);
        host.Run(0.5);
    }
}
