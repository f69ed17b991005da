/*
 * Gives a banner's height in pixels, measured by the ad network on the Google store and fixed
 * everywhere else.
 */
namespace Zintra.Promotion;

/// <summary>Banner heights, which only a phone's plugin can measure.</summary>
public static class Native
{
    public const string AndroidClassName = "com.zintra.externallibwrapper.AdMobHelper";

    const int UnmeasuredHeight = 60;

    public static int GetBannerHeightInPixel(BannerSize? adSize)
    {
        if (ApplicationUtil.IsRuntimeGoogleStore && adSize != null)
        {
            Debugger.Verbose("PromotionAdMob::Native Google");
            return AdMobMediationHelper.Network.MeasureBanner(adSize);
        }

        // Also reached on the Google store when adSize is null. The Apple store logs this as an
        // error, other platforms only as a detail, and all get UnmeasuredHeight.
        Action<string> log = ApplicationUtil.IsRuntimeAppleStore ? line => Debugger.Error(line) : line => Debugger.Verbose(line);
        log("PromotionAdMob::Native Unknown Supported Platform");
        return UnmeasuredHeight;
    }
}
