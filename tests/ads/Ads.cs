using Zintra.Promotion;
using static QuibBloom.AdManager;

namespace Tests;

static class Ads
{
    public const string Zone = "YTIME";

    /// <summary>Wires and initialises the adverts as the start-up does, for a test that needs no more of the game.</summary>
    public static AdManager Start(IAdNetwork? network = null)
    {
        AdMobMediationHelper.Network = network ?? AdMobMediationHelper.Network;
        AdMobMediationHelper.OnRuntimeMethodLoad();
        AdMobBannerImpl.OnRuntimeMethodLoad();
        AdMobInterstitialImpl.OnRuntimeMethodLoad();
        AdMobVideoImpl.OnRuntimeMethodLoad();
        Instance.Initialize();

        // The shipped one is longer than a test needs, and would keep even the first advert waiting.
        Config!.GetZoneByCondition(Zone, isEnter: true)!.Interval = 300;
        return Instance;
    }

    public static (AdManager Ads, PuppetNetwork Network) Run(HeadlessHost host)
    {
        var network = new PuppetNetwork();
        var ads = Start(network);
        ads.Run(AdManagerMode.All);
        host.Step(4);
        return (ads, network);
    }

    public static List<string> Show(AdType type)
    {
        List<string> answers = [];
        if (type == AdType.VIDEO)
        {
            Instance.ShowVideo("zone", result => answers.Add($"{result}"));
        }
        else
        {
            Instance.ShowInterstitial(Zone, isEnter: true, result => answers.Add($"{result}"));
        }

        return answers;
    }
}
