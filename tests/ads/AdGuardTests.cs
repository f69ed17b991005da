/*
 * Runs the game with one object standing in for both the checker plugin and the killer plugin,
 * then calls back through the listener and proxy that the manager handed to it. The limits must be
 * set before Show, because the recorded values are compared only after the advert has ended.
 */
using Zintra.Promotion;
using static QuibBloom.AdManager;
using static Tests.Ads;

namespace Tests;

public class AdGuardTests
{
    [Fact]
    public void TheKillerEndsOneShowAndTheCheckerLogsOneAnswer() => Fresh.Run(host =>
    {
        var plugin = new Plugin();
        AdPlugins.Factory = _ => plugin;
        host.StartAt(5);
        var events = new EventSpy();
        var ads = Instance;
        ads.SetUseAdsChecker(true, "Still there?");
        ads.SetAdsCheckerVideoLimit(0);
        Assert.Single(host.TakeErrors());
        ads.ReserveKillAds(9);

        var answers = Show(AdType.VIDEO);
        plugin.Listener!.alertButtonClicked("Ok");
        plugin.Listener.alertButtonCanceled();
        // The killer calls back on another thread. Its completion and the later click on Collect
        // could each end the show, yet one answer is allowed.
        PuppetNetwork.Elsewhere(plugin.Kill!.complete);
        host.Click("Collect");
        Assert.Equal(["COMPLETE_SHOW"], answers);
        // The limit of 0 was rejected with one error, and the plugin receives 60000 milliseconds.
        // The 9 seconds pass through unchanged.
        Assert.Equal((60000, 9), (plugin.Limit, plugin.KillAfter));
        Assert.Equal(["True,VIDEO,zone,local"], events.Of("AdsChecker"));
    });

    sealed class Plugin : IAdsCheckerPlugin, IAdsKillerPlugin
    {
        public NativeInterfaceListener? Listener;
        public AdsKillerAndroidJavaProxy? Kill;
        public long Limit;
        public long KillAfter;

        public void ready() { }

        public void setDescription(string description) { }

        public void setDurationLimit(long milliseconds) => Limit = milliseconds;

        public void setListener(NativeInterfaceListener listener) => Listener = listener;

        public void reserveKillAds(long waitSeconds, AdsKillerAndroidJavaProxy onKilled, NativeInterfaceListener listener)
        {
            KillAfter = waitSeconds;
            Kill = onKilled;
        }
    }
}
