/*
 * Answers requests for adverts on behalf of the game through the one shared Instance. Banner and
 * interstitial calls do nothing or refuse at once, so callers can use them without a special case.
 * ShowVideo does real work: it checks VideoInst, locks the screen, starts the video and passes its
 * result on through a local Answer.
 */
namespace QuibBloom;

/// <summary>Not available yet: banners and interstitials, which are never ready to show. Rewarded videos work.</summary>
public sealed class AdManager : IModuleContext
{
    public const int ModeWithoutBanner = 272;
    public const int ModeWithBanner = 273;

    public static AdManager Instance { get; } = new();

    public Video VideoInst { get; set; } = new LocalVideo();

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

    public bool IsPossibleToShowVideo() => VideoInst.IsLoaded;

    /// <summary>Holds the screen lock while the video shows. The answer comes exactly once, whatever the source does.</summary>
    public void ShowVideo(string zone, Action<Video.Result> onClose)
    {
        if (!IsPossibleToShowVideo())
        {
            // Posted rather than called here, so that onClose does not run inside the caller's own
            // call. The screen is not locked yet, so nothing has to be undone.
            Frame.Post(() => onClose(Video.Result.NOT_POSSIBLE_TO_SHOW));
            return;
        }

        // The first answer wins. If the source reports COMPLETE_SHOW and then throws, the
        // SHOW_FAILED from the catch is dropped and the lock is not released twice.
        var isAnswered = false;
        ScreenLock.Lock();
        VideoAdShown = true;
        try
        {
            VideoInst.Show(zone, Answer);
        }
        catch (Exception error)
        {
            EngineLog.Exception(error, VideoInst);
            Answer(Video.Result.SHOW_FAILED);
        }

        void Answer(Video.Result result)
        {
            if (!isAnswered)
            {
                isAnswered = true;
                // Unlocked before the callback, which may open something else or throw.
                ScreenLock.Unlock();
                EngineLog.Guard(onClose, result);
            }
        }
    }
}
