using Zintra.Promotion;

namespace Tests;

static class Ads
{
    /// <summary>Wires and initialises the adverts as the start-up does, for a test that needs no more of the game.</summary>
    public static AdManager Start(IAdNetwork? network = null)
    {
        AdMobMediationHelper.Network = network ?? AdMobMediationHelper.Network;
        AdMobMediationHelper.OnRuntimeMethodLoad();
        AdMobBannerImpl.OnRuntimeMethodLoad();
        AdMobInterstitialImpl.OnRuntimeMethodLoad();
        AdMobVideoImpl.OnRuntimeMethodLoad();
        AdManager.Instance.Initialize();
        return AdManager.Instance;
    }
}
