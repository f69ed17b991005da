using Zintra.Promotion;

namespace QuibBloom;

public sealed partial class AdManager
{
    // Whoever gives up after this long has watched enough for the reward.
    const float WatchedEnoughSeconds = 30;

    /// <summary>The player was sent to something outside, so the next return to the game brings no interstitial.</summary>
    public bool VideoAdShown { get; set; }

    public bool IsPossibleToShowVideo() =>
        AdAllowedStatus != AdAllowedType.PROHIBITED
        && Config != null
        && (VideoInst == null
            ? No("AdManager.IsPossibleToShowVideo video instance is null")
            : AdAllowedStatus == AdAllowedType.RESTRICTED || VideoInst.IsLoaded());

    /// <summary>Holds the screen lock while the video shows. The answer comes exactly once, whatever the source does.</summary>
    /// <param name="onEarned">
    /// Runs once, as soon as the video has been watched to its end. What it pays is safe if the game is closed over the last
    /// picture, and the answer can then only be that the show is complete.
    /// </param>
    public void ShowVideo(string zone, Action<Video.Result> onClose, Action? onEarned = null)
    {
        Debugger.Assert(zone != null, "AdManager.ShowVideo zone is null");
        Debugger.Assert(onClose != null, "AdManager.ShowVideo onClose is null");
        if (zone == null || showing != null || !IsPossibleToShowVideo() || VideoInst is not { } video)
        {
            AnswerNextFrame(onClose, Video.Result.NOT_POSSIBLE_TO_SHOW);
            return;
        }

        var showInvokeTime = Time.RealSinceStart;
        var isAnswered = false;
        var isEarned = false;
        video.admanagerCallback.OnEarned = Earn;
        BeginShow(AdType.VIDEO, zone, video.GetNetworkAdapterName, onKilled: () => End(Video.Result.COMPLETE_SHOW));
        Attempt(
            () => video.Show(zone, () => EngineLog.Guard(OnShown, AdType.VIDEO), End),
            onFailure: () => End(Video.Result.SHOW_FAILED));

        void Earn()
        {
            if (!isEarned)
            {
                isEarned = true;
                EngineLog.Guard(onEarned);
            }
        }

        void End(Video.Result result)
        {
            if (isAnswered)
            {
                return;
            }

            isAnswered = true;
            video.admanagerCallback.OnEarned = null;
            result = isEarned ? Video.Result.COMPLETE_SHOW : result;
            AdManagerVideoClosedCallbackSafeResolver.SetResolved();
            if (result == Video.Result.LOAD_TIMEOUT && AdAllowedStatus == AdAllowedType.RESTRICTED)
            {
                Debugger.Verbose("Called AdManager:ShowVideoAd.CloseCallback [RestrictedAds]  Skipped because LoadTimeout");
                EndShow(AdType.VIDEO, onClose, result, isImpression: false);
                return;
            }

            if (result == Video.Result.USER_CANCELED && Time.RealSinceStart - showInvokeTime >= WatchedEnoughSeconds)
            {
                AnalyticsHelper.LogEvent("UserCanceledRewardAds", "USER_CANCELED", "VIDEO", zone, video.GetNetworkAdapterName());
                result = Video.Result.COMPLETE_SHOW;
            }

            if (result == Video.Result.COMPLETE_SHOW)
            {
                Earn();
                ActionEventManager.AddValue("AEO_RVADS", 1);
            }

            EndShow(AdType.VIDEO, onClose, result);
        }
    }
}
