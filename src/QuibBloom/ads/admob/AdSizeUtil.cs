/*
 * Turns the game's AdSize into the size record that the ad network takes, and picks a default by
 * store.
 */
namespace Zintra.Promotion;

public static class AdSizeUtil
{
    public static AdSize GetDefaultAdSize() => ApplicationUtil.IsRuntimeAppleStore ? AdSize.SmartBanner : AdSize.AdaptiveBanner;

    public static BannerSize? ConvertPromotionAdSizeToGoogleAdSize(AdSize adSize)
    {
        // None is replaced by the default before the switch, so it does not reach the last arm. A
        // value without an arm gives null after the assertion, which callers must accept.
        BannerSize? size = (adSize == AdSize.None ? GetDefaultAdSize() : adSize) switch
        {
            AdSize.Banner => new(320, 50),
            AdSize.MediumRectangle => new(300, 250),
            AdSize.IABBanner => new(468, 60),
            AdSize.Leaderboard => new(728, 90),
            AdSize.SmartBanner => new(0, 0),
            AdSize.AdaptiveBanner => new(0, 0, IsAdaptive: true),
            _ => null,
        };
        Debugger.Assert(size != null, $"AdMobMediationHelper::GetBannerHeightInPixel _ Not support AdSize : {adSize}");
        return size;
    }
}
