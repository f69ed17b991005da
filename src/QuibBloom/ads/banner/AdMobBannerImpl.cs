/*
 * Shows one banner through a view made by AdMobMediationHelper.Network, and keeps a status that
 * says what may be done with it. Initialize makes the view and hooks its events, Load requests an
 * advert, and Show and Hide act only when IsLoaded or IsVisible allows it. Most events come back
 * through Hear, which drops those of a view that is no longer current. Destroy clears the view, so
 * Initialize has to run again before the next Load.
 */
namespace Zintra.Promotion;

public sealed class AdMobBannerImpl : Banner
{
    const string Log = "AdMobBannerImpl]";
    const string NoView = "admob object must not be null";

    readonly bool onBottom;
    readonly string adMobId;
    readonly string networkInConfig;
    readonly AdSize bannerSize;
    IBannerView? admob;
    Status status;

    public AdMobBannerImpl(bool bannerOnBottom, string adMobId) : this("admob", bannerOnBottom, adMobId, AdSize.None)
    {
    }

    public AdMobBannerImpl(string network, bool bannerOnBottom, string adMobId, AdSize bannerSize)
    {
        Debugger.Assert(network != null, "AdMobBannerImpl network is null");
        Debugger.Assert(adMobId != null, "AdMobBannerImpl adMobId is null");
        networkInConfig = network ?? "";
        onBottom = bannerOnBottom;
        this.adMobId = adMobId ?? "";
        this.bannerSize = bannerSize;
    }

    public enum Status
    {
        None,
        Init,
        Loading,
        Loaded,
        Show,
        Hide,
    }

    public string networkAdapterName { get; private set; } = "unknown";

    /// <summary>Load phase: before the first scene.</summary>
    public static void OnRuntimeMethodLoad() =>
        CreateInstance += (stype, onBottom, key1, size) => new AdMobBannerImpl(stype, onBottom, key1, size);

    public override void Reload() => AdMobMediationHelper.DoWithInitSafety(() =>
    {
        if (admob == null)
        {
            Debugger.Verbose($"{Log} Reload() : admob instance is null");
            return;
        }

        // Destroy must come first: Initialize makes a view only while admob is null, and would
        // otherwise just reset the status. Load(null) keeps the callback given earlier, so the
        // same listener hears of the new advert.
        Destroy();
        Initialize();
        Load(null);
    });

    public override void Initialize()
    {
        // A size that converts to null leaves admob null; Load then only logs, and the four state
        // tests below answer false.
        if (admob == null && AdSizeUtil.ConvertPromotionAdSizeToGoogleAdSize(bannerSize) is { } size)
        {
            // The handlers hold this local, not the field, so that Hear can tell an old view from
            // the one made by a Reload.
            var view = admob = AdMobMediationHelper.Network.CreateBanner(adMobId, size, onBottom);
            view.Loaded += () => Hear(view, () => OnLoaded(view));
            view.LoadFailed += reason => Hear(view, () => OnLoadFailed(reason));
            view.Opened += () => Debugger.Verbose($"{Log} OnAdFullScreenContentOpened");
            view.Closed += () => Hear(view, OnPageClosed);
            view.Paid += value => Hear(view, () => AdRevenue.Report($"{Log} OnAdPaid", AdType, value, view.Response));
        }

        status = Status.None;
    }

    public override void Load(Action<bool>? callback) => AdMobMediationHelper.DoWithInitSafety(() =>
    {
        // A purchase may have stopped the adverts while the network was starting.
        if (admob == null)
        {
            Debugger.Verbose($"{Log} Load : Banner Instance is null");
            return;
        }

        admanagerCallback.OnAdLoad = callback ?? admanagerCallback.OnAdLoad;
        status = Status.Loading;
        admob.Load(AdRequest.ForThisPlayer());
    });

    public override int GetBannerHeightInPixel() => AdManager.GetBannerHeightInPixel();

    public override void Show()
    {
        Debugger.Assert(admob != null, NoView);
        if (IsLoaded)
        {
            admob!.Show();
            status = Status.Show;
        }
    }

    public override void Hide()
    {
        Debugger.Assert(admob != null, NoView);
        if (IsVisible)
        {
            admob!.Hide();
            status = Status.Hide;
        }
    }

    public override void Destroy()
    {
        if (admob != null)
        {
            // Hide needs the view, so it runs before the field is cleared; it does nothing unless
            // the banner is showing.
            Hide();
            admob.Destroy();
            admob = null;
            status = Status.Init;
        }
    }

    protected override bool IsVisibleImpl() => admob != null && status == Status.Show;

    protected override bool IsLoadableImpl() => admob != null && status is Status.None or Status.Init;

    /// <summary>
    /// The or-patterns belong to the "is", so the null test covers all three. A hidden banner still
    /// counts as loaded, which lets Show follow Hide without another Load.
    /// </summary>
    protected override bool IsLoadedImpl() => admob != null && status is Status.Loaded or Status.Show or Status.Hide;

    protected override bool IsHiddenImpl() => admob != null && status == Status.Hide;

    // An event may still be on its way from another thread when its view is destroyed.
    void Hear(IBannerView view, Action handler) => TaskManager.ExecuteOnMainThread(() =>
    {
        // The test is made when the action runs, not when the event is raised, so a Destroy that
        // came in between is seen.
        if (view == admob)
        {
            handler();
        }
    });

    void OnLoaded(IBannerView view)
    {
        networkAdapterName = AdMobMediationHelper.ServingNetwork(networkInConfig, view);
        // If Loaded comes again while the banner is shown or hidden, that status stays; from
        // Loading it moves to Loaded.
        status = IsLoaded ? status : Status.Loaded;
        admanagerCallback.OnAdLoad?.Invoke(true);
    }

    void OnLoadFailed(string reason)
    {
        Debugger.Verbose($"{Log} OnBannerAdLoadFailed Reason : {reason}");
        admanagerCallback.OnAdLoad?.Invoke(false);
    }

    void OnPageClosed()
    {
        AnalyticsHelper.LogEvent("impression", "success", "banner", networkAdapterName, AdType);
        AdMobMediationHelper.LogAdClicked("banner", networkAdapterName, "banner");
    }
}
