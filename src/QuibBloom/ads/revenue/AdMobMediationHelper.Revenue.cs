/*
 * Passes an impression's revenue on to attribution; a figure stated by the publisher is first held
 * to the cap for its advert type, if there is one.
 */
namespace Zintra.Promotion;

public sealed partial class AdMobMediationHelper
{
    const float ImpressionsInECPM = 1000;

    /// <summary>A revenue that the publisher has merely stated is capped before attribution hears of it.</summary>
    public static async Task SendAdRevenueEvent(
        AdPrecision precisionType,
        AdManager.AdType adType,
        float revenue,
        string networkName,
        string currencyCode,
        IReadOnlyDictionary<string, string> additionalParameters)
    {
        if (precisionType == AdPrecision.PublisherProvided
            && await AppsFlyerAdRevenueHelper.GetECPMCap(adType.ToString()) is { } cap)
        {
            // The cap is per thousand impressions: a cap of 5 lets one count for 0.005 at most.
            revenue = Math.Min(revenue, (float)cap / ImpressionsInECPM);
        }

        AppsFlyerManager.Sdk.LogAdRevenue(networkName, "GoogleAdMob", revenue, currencyCode, additionalParameters);
    }
}
