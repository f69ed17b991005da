/*
 * Stages advertising for named samples, each of which gets a headless host, brings the game into a
 * state and runs it to the moment worth seeing. The two promotion samples share
 * ClearWithPromotions and differ only in the level cleared. There the test server is connected
 * before the game starts.
 */
using Tests;

namespace Look;

static class AdSamples
{
    [Sample("Ads/interstitial")]
    static void Interstitial(HeadlessHost host)
    {
        host.StartAt(5);
        PlayTally.User.record.BubblePopBabyCount = 124;
        AdManager.Instance.SkipInterstitial(0);
        host.Clock.Advance(TimeSpan.FromMinutes(30));
        AdManager.Instance.ShowInterstitial("YTIME", isEnter: true, onClose: null);
        host.Run(3.6);
    }

    [Sample("Ads/promotion")]
    static void Promotion(HeadlessHost host) => ClearWithPromotions(host, 3);

    [Sample("Ads/lineup")]
    static void Lineup(HeadlessHost host) => ClearWithPromotions(host, 4);

    static void ClearWithPromotions(HeadlessHost host, int level)
    {
        using var server = TestServer.Start();
        server.Connect("/ads");
        host.StartAt(5);
        host.AwaitReal(CrossPromotionManagerV2.Instance!.Loading);
        var score = new ScoreInfo { score = 9000, star = 2 };
        // Levels count from one here and the list from zero, so level 3 takes AllLevels[2].
        ClearPopupHandler.Show(new(LevelTool.AllLevels[level - 1], score, false));
        host.Run(6);
    }
}
