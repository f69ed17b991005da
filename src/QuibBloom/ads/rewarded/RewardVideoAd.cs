using Zintra.Promotion;

namespace QuibBloom;

/// <summary>
/// The one way to show a video for a reward. The callback comes exactly once, true when the video was watched to its end, and
/// before any popup that explains a failure. Until then the screen is locked.
/// </summary>
public static partial class RewardVideoAd
{
    internal const string LoadFailPlace = "RewardAD_LoadFail";

    const string CompensationParam = "ErrVideoAD";

    // A failure that comes at once looks as if nothing had been tried.
    const float NoVideoSeconds = 0.75f;

    /// <summary>To be asked before a video. When its source is out of reach, this tells the player so and gives false.</summary>
    public static bool CheckConnection()
    {
        var isReachable = AdManager.Instance.VideoInst?.IsReachable != false;
        if (!isReachable)
        {
            AlertPopupHandler.Show("RequestFail");
        }

        return isReachable;
    }

    /// <summary>A video that fails is made up for with infinite lives.</summary>
    public static void ShowVideo(string zone, Action<bool> callback) => ShowVideo(zone, pay: null, callback);

    /// <param name="pay">
    /// Pays the reward. It runs once, as soon as the video has been watched to its end, so that nobody loses it by closing the
    /// game over the last picture. The callback only shows what was paid.
    /// </param>
    /// <inheritdoc cref="ShowVideo(string, Action{bool})"/>
    public static void ShowVideo(string zone, Action? pay, Action<bool> callback) =>
        Show(zone, pay, callback, onComplete: null, isLoaded => Compensate(isLoaded ? "RewardAD_ShowFail" : LoadFailPlace));

    /// <summary>For more moves, which end with the play. A failure is only explained, unless videos keep failing.</summary>
    public static void ShowVideoInPlay(string zone, Action<bool> callback) =>
        Show(zone, pay: null, callback, ContinueVideoGuide.OnShowVideo, isLoaded =>
        {
            if (VideoShowFailHandleGuide.IsRewardNeed())
            {
                Compensate("continue_1_heart");
            }
            else
            {
                AlertPopupHandler.Show(isLoaded ? "ShowFail" : "LoadFail");
            }
        });

    static void Show(string zone, Action? pay, Action<bool> callback, Action? onComplete, Action<bool> onFailure)
    {
        var hold = ScreenLock.Hold();
        if (!AdManager.Instance.IsPossibleToShowVideo())
        {
            TaskManager.DoSecondsAfter(() => End(Video.Result.LOAD_TIMEOUT), NoVideoSeconds);
            return;
        }

        AdManager.Instance.SkipInterstitialOnce();
        Tweens.PauseAll();
        AdManager.Instance.ShowVideo(zone, result =>
        {
            Tweens.ResumeAll();
            End(result);
        }, pay);

        void End(Video.Result result)
        {
            var isComplete = result == Video.Result.COMPLETE_SHOW;
            hold.Dispose();
            EngineLog.Guard(callback, isComplete);
            if (isComplete)
            {
                VideoShowFailHandleGuide.ResetFailCount();
                onComplete?.Invoke();
                SetRewardCount();
            }
            else
            {
                onFailure(result != Video.Result.LOAD_TIMEOUT);
            }
        }
    }

    internal static void Compensate(string where)
    {
        RewardADFailPopupHandler.Show(CompensationParam);
        VideoShowFailHandleGuide.RecordAfterFailRewardGranted();
        BrimwellLogger.InventoryLog(BrimwellStatus.EARN_AD, where, "Infinity_Heart", 1);
    }
}
