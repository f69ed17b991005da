namespace QuibBloom;

/// <summary>Not available yet: banners, interstitials and rewarded videos. Nothing is ever ready to show.</summary>
public sealed class AdManager : IModuleContext
{
    public const int ModeWithoutBanner = 272;
    public const int ModeWithBanner = 273;

    public static AdManager Instance { get; } = new();

    public bool Running { get; private set; }

    public bool IsBannerVisible => false;

    public bool VideoAdShown { get; set; }

    public static int GetBannerHeightInPixel() => 0;

    public void Initialize()
    {
    }

    public void Run(int mode) => Running = true;

    public void Stop() => Running = false;

    public void HideBanner()
    {
    }

    public bool IsPossibleToShowInterstitial(string zone, bool isEnter) => false;

    public void ShowInterstitial(string zone, bool isEnter, Action<Interstitial.Result>? onClose) =>
        onClose?.Invoke(Interstitial.Result.NOT_POSSIBLE_TO_SHOW);

    public void SkipInterstitial(float seconds)
    {
    }

    public void SkipInterstitialOnce()
    {
    }

    public bool IsPossibleToShowVideo() => false;

    public void ShowVideo(string zone, Action<Video.Result> onClose) => onClose(Video.Result.NOT_POSSIBLE_TO_SHOW);
}
