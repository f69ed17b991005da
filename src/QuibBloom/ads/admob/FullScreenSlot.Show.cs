/*
 * Carries one showing from Show to its ending. A ready advert is shown at once; otherwise the
 * request is refused when adverts are preloaded, or waits a limited time for a load. The network's
 * events then call OnOpened, OnRewarded, OnClosed and OnFailed through Hear, while Watch ends a
 * showing that falls silent. The showing field marks the current attempt: clearing it stops the
 * watcher. End also replaces the used advert before it reports.
 */
using static QuibBloom.AdManager;

namespace Zintra.Promotion;

enum ShowEnding
{
    /// <summary>Closed after the interstitial's impression was recorded, or the video's reward earned.</summary>
    Success,
    /// <summary>
    /// Closed without success having been noted.
    /// </summary>
    ClosedEarly,
    Failed,
    /// <summary>
    /// Adverts are preloaded, but none could be shown at this moment.
    /// </summary>
    Refused,
    /// <summary>
    /// A load started on demand did not finish within RestrictedAdShowingSec.
    /// </summary>
    LoadedTooLate,
}

sealed partial class FullScreenSlot
{
    // An advert that has not been on screen for so long will not report any more.
    const float SilenceSeconds = 4;

    // Nor will one that has said nothing for so long, which no video lasts, even if it claims to be there. The game's own cards are
    // dialogs, which the player can close, and so may stay.
    const float LongestSeconds = 90;

    Showing? showing;
    bool isSuccess;
    /// <summary>
    /// Audio.IsPaused as it was before the showing, put back when the advert closes or fails.
    /// </summary>
    bool alBak;
    double showInvokeTime;

    /// <summary>Reports exactly one ending, whatever the network does.</summary>
    public void Show(string zone, Action<ShowEnding> onEnded)
    {
        var show = showing = new Showing(zone, onEnded);
        LogImpression("chance");
        if (Preloads ? CanShow : Status == AdStatus.Loaded)
        {
            ShowNow(show);
        }
        else if (Preloads)
        {
            Debugger.Warning(admob == null ? $"{log} OnShow() : admob is null{Status}" : $"{log} OnShow() : admob is not loaded");
            // Waits a frame so that the answer does not arrive inside Show. If an advert is held
            // but can no longer be shown, End also destroys it and loads another.
            TaskManager.DoNextFrame(() => End(ShowEnding.Refused));
        }
        else
        {
            show.IsWaitingForLoad = true;
            // The timer is tied to this showing, so it does nothing if the advert has started by
            // then. A load that fails sooner does not end the wait, and the answer still comes
            // when the time is up.
            TaskManager.DoSecondsAfter(() => GiveUpLoading(show), RestrictedAdShowingSec);
            // If a load is already running, this one is turned down and the showing is served by
            // the earlier one.
            Load(null);
        }
    }

    void GiveUpLoading(Showing show)
    {
        if (show.IsWaitingForLoad)
        {
            var late = type == AdType.VIDEO
                ? "AdMobVideoImpl.Show [RestrictedAds] Couldn't show video Ads on time."
                : "AdMobInterstitialImpl.Show : RestrictedAds : Couldn't show interstitial Ads on time.";
            Debugger.Verbose($"{late} (in {RestrictedAdShowingSec} sec)");
            // The load itself goes on. An advert that arrives later finds no showing and stays
            // loaded for the next Show.
            showing = null;
            show.OnEnded(ShowEnding.LoadedTooLate);
        }
    }

    void ShowNow(Showing show)
    {
        var ad = admob!;
        show.IsWaitingForLoad = false;
        // Must come before ad.Show, because Hear drops events in any other status.
        Status = AdStatus.Show;
        isSuccess = false;
        alBak = Audio.IsPaused;
        // Only ever switches the pause on, so a game that was already paused stays so. An
        // interstitial leaves the sound alone until it opens.
        Audio.IsPaused |= type == AdType.VIDEO;
        Instance.VideoAdShown |= type == AdType.VIDEO;
        showInvokeTime = Time.RealSinceStart;
        TaskManager.StartRoutine(Watch(show));
        try
        {
            ad.Show(onRewarded: () => Hear(ad, OnRewarded));
        }
        catch (Exception error)
        {
            EngineLog.Exception(error, ad);
            // Goes through Hear, so the error is ignored if an event has already ended this
            // advert.
            Hear(ad, () => OnFailed(error.Message));
        }
    }

    IEnumerator Watch(Showing show)
    {
        // Counts time off the screen and starts again whenever the advert is seen. A video that
        // vanishes 30 seconds in without reporting its close is ended at about 34. SecondsUnheard
        // runs apart from this, is reset by Hear, and also ends an advert that is still on screen.
        var silence = 0f;
        while (silence < SilenceSeconds && show.SecondsUnheard < LongestSeconds)
        {
            yield return null;
            // The showing has ended by itself, and another may have begun, which this watcher must
            // not end.
            if (showing != show)
            {
                yield break;
            }

            silence = IsOnScreen ? 0 : silence + Time.UnscaledDelta;
            show.SecondsUnheard += SystemDialog.IsAnyOpen ? 0 : Time.UnscaledDelta;
        }

        if (show.HasOpened)
        {
            OnClosed();
        }
        else
        {
            OnFailed("It never opened.");
        }
    }

    void OnOpened()
    {
        showing!.HasOpened = true;
        AnalyticsHelper.LogEvent(
            "impression", "delay", showing.Zone, NetworkAdapterName, type, (float)(Time.RealSinceStart - showInvokeTime));
        Audio.IsPaused = true;
        if (type == AdType.VIDEO)
        {
            Platform.SetRecoverPoint("rewardvideoads");
        }

        listener.OnAdShown?.Invoke();
    }

    void OnRewarded()
    {
        // Only noted here. The ending waits for the close, so a player who closes after earning
        // still gets Success.
        isSuccess = true;
        Earned?.Invoke();
    }

    void OnClosed()
    {
        // Must come before End, which clears the showing that the log reads its zone from.
        LogImpression(isSuccess ? "success" : "fail");
        if (isSuccess && type == AdType.INTERSTITIAL)
        {
            AdMobMediationHelper.LogAdClicked("interstitial", NetworkAdapterName, showing!.Zone);
        }

        Audio.IsPaused = alBak;
        End(isSuccess ? ShowEnding.Success : ShowEnding.ClosedEarly);
    }

    void OnFailed(string reason)
    {
        Debugger.Verbose($"{log} OnAdFullScreenContentFailed Reason : {reason}");
        LogImpression("fail");
        Audio.IsPaused = alBak;
        End(ShowEnding.Failed);
    }

    // The next advert is asked for first: whoever hears the ending may offer another one at once.
    void End(ShowEnding ending)
    {
        // Kept in a local because the callback may call Show and set a new showing. With the field
        // cleared first, that new one is not lost.
        var ended = showing;
        showing = null;
        if (admob != null)
        {
            Destroy();
            LoadNext();
        }

        ended?.OnEnded(ending);
    }

    void LogImpression(string step) => AnalyticsHelper.LogEvent("impression", step, showing!.Zone, NetworkAdapterName, type);

    sealed class Showing(string zone, Action<ShowEnding> onEnded)
    {
        public string Zone => zone;
        public Action<ShowEnding> OnEnded => onEnded;
        public bool IsWaitingForLoad { get; set; }
        public bool HasOpened { get; set; }
        public float SecondsUnheard { get; set; }
    }
}
