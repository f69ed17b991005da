/*
 * Loads an advert, keeps it and filters its events. Status runs from None or Init through Loading
 * and Loaded to Show, and Destroy brings it back to Init, from where it can load again. With
 * Preloads on, a new load follows each used advert and each failure; otherwise a load waits to be
 * asked for, often by Show. The network's replies and events are moved to the main thread, where
 * the shared fields are changed.
 */
using static QuibBloom.AdManager;

namespace Zintra.Promotion;

public enum AdStatus
{
    None,
    Init,
    Loading,
    Loaded,
    /// <summary>
    /// The only status in which Hear lets an advert's events through.
    /// </summary>
    Show,
}

/// <summary>Holds one full-screen advert at a time for an adapter. This file loads it, and tries again when that fails.</summary>
sealed partial class FullScreenSlot(AdType type, string unitId, string networkInConfig, AdListener listener)
{
    const float RetrySeconds = 30;

    /// <summary>The video has earned its reward, before it is closed.</summary>
    public event Action? Earned;

    readonly string log = type == AdType.VIDEO ? "AdMobVideoImpl]" : "AdMobInterstitialImpl]";
    readonly string kind = type == AdType.VIDEO ? "Rewarded" : "Interstitial";
    IFullScreenAd? admob;

    public AdStatus Status { get; set; }

    public string NetworkAdapterName { get; private set; } = "unknown";

    public bool IsLoadable => Status is AdStatus.None or AdStatus.Init;

    public bool CanShow => admob is { CanShow: true };

    /// <summary>It was on screen and is no more, but has not reported its close.</summary>
    public bool HasVanished => showing is { HasOpened: true } && !IsOnScreen;

    bool IsOnScreen => admob is { IsOnScreen: true };

    /// <summary>
    /// Read afresh at each use, so a changed permission counts from the next step on.
    /// </summary>
    static bool Preloads => AdAllowedStatus == AdAllowedType.ALL;

    /// <summary>
    /// The whole body waits for the network, status check included. Of two loads asked for before
    /// that, the second finds Loading and is answered with false.
    /// </summary>
    public void Load(Action<bool>? callback) => AdMobMediationHelper.DoWithInitSafety(() =>
    {
        Debugger.Verbose($"{log} Load()");
        // A loaded interstitial is thrown away for a fresh one. A loaded video is kept, and the
        // request is answered with false below.
        if (type == AdType.INTERSTITIAL && Status == AdStatus.Loaded)
        {
            Destroy();
        }

        if (!IsLoadable)
        {
            Debugger.Warning($"{log} Load(). Not loadable status : {Status}");
            callback?.Invoke(false);
            return;
        }

        // A null callback keeps the previous one, so the slot's own reloads still report to
        // whoever asked last.
        listener.OnAdLoad = callback ?? listener.OnAdLoad;
        Status = AdStatus.Loading;
        AdMobMediationHelper.Network.LoadFullScreen(type, unitId, AdRequest.ForThisPlayer(), (ad, error) =>
            TaskManager.ExecuteOnMainThread(ad != null && error == null ? () => OnLoaded(ad) : () => OnLoadFailed(error)));
    });

    public void Destroy()
    {
        // Without an advert the status stays as it is, so a load under way is not mistaken for an
        // idle slot.
        if (admob == null)
        {
            Debugger.Verbose($"{log} Destroy() : admob instance is null");
            return;
        }

        admob.Destroy();
        admob = null;
        Status = AdStatus.Init;
        Debugger.Verbose($"{log} admob object Destroyed");
    }

    void OnLoaded(IFullScreenAd ad)
    {
        Debugger.Verbose($"{kind} ad loaded with response : {ad.Response}");
        admob = ad;
        ad.Opened += () => Hear(ad, OnOpened);
        ad.Closed += () => Hear(ad, OnClosed);
        ad.Failed += reason => Hear(ad, () => OnFailed(reason));
        // Success for an interstitial only. A video's impression changes nothing, since it has to
        // earn its reward.
        ad.ImpressionRecorded += () => Hear(ad, () => isSuccess |= type == AdType.INTERSTITIAL);

        // The network may work the price out only after the close.
        var paid = type == AdType.VIDEO ? $"{log} OnAdPaid" : $"{log} OnAdPaidEvent";
        ad.Paid += value => TaskManager.ExecuteOnMainThread(() => AdRevenue.Report(paid, type, value, ad.Response));
        Status = AdStatus.Loaded;
        NetworkAdapterName = AdMobMediationHelper.ServingNetwork(networkInConfig, ad);
        listener.OnAdLoad?.Invoke(true);
        // A Show is still waiting for this load. If it has given up, showing is null and the
        // advert stays Loaded.
        if (showing is { IsWaitingForLoad: true } show)
        {
            ShowNow(show);
        }
    }

    void OnLoadFailed(string? error)
    {
        Debugger.Verbose(error == null
            ? $"Unexpected error: {kind} load event fired with null ad and null error."
            : $"{kind} ad failed to load an ad with error : {error}");
        Debugger.Verbose(type == AdType.VIDEO
            ? $"{log} OnAdFailedToLoad Reason : {error}"
            : $"{log} OnAdFailedToLoad Interstitial.LResult : {error}");
        // While a retry is pending, Loading makes other calls to Load turn away. Without
        // preloading, Init lets the next Show try again at once.
        Status = Preloads ? AdStatus.Loading : AdStatus.Init;
        listener.OnAdLoad?.Invoke(false);
        if (Preloads)
        {
            TaskManager.DoSecondsAfter(LoadNext, RetrySeconds);
        }
    }

    void LoadNext()
    {
        // Load accepts only None or Init, so the Loading left by a failure has to be cleared
        // first.
        Status = AdStatus.Init;
        if (Preloads)
        {
            Load(null);
        }
    }

    // An event may come twice, or still be on its way from another thread when its advert is destroyed.
    void Hear(IFullScreenAd ad, Action handler) => TaskManager.ExecuteOnMainThread(() =>
    {
        // Checked when the action runs, not when the event was raised. The first test drops events
        // of a replaced advert, the second a repeated close, since the first close has already
        // left Show.
        if (ad == admob && Status == AdStatus.Show)
        {
            // Any accepted event proves that the advert is alive and restarts the watcher's
            // longest wait.
            showing?.SecondsUnheard = 0;
            handler();
        }
    });
}
