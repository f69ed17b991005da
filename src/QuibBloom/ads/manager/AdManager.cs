/*
 * Sets up the advert sources, starts them for a run and stops them. Initialize settles
 * AdAllowedStatus, reads Config and creates a source for each usable order; Run then checks the
 * user, narrows the kinds in use, starts the banner and preloads the interstitial. Stop removes
 * the banner and clears Running, which closes the gate for interstitials. A mediation helper has
 * to be set before Initialize reaches the moment chosen for it, or it is not started.
 */
using Zintra.Promotion;
using Configuration = Zintra.Promotion.Configuration;

namespace QuibBloom;

/// <summary>The one place that decides about adverts. This file starts, runs and stops them.</summary>
public sealed partial class AdManager : IModuleContext
{
    /// <summary>How long a full-screen advert may take to load on demand.</summary>
    public const float RestrictedAdShowingSec = 3;

    const int LeastMegabytesToPreload = 2048;

    static IMediationHelper? mediationHelper;
    static MediationInitTiming mediationInitTiming;

    /// <summary>
    /// CreateAdsInstance sets these for the kinds that have a source. Run overwrites them for a
    /// partial mode, which can turn on a kind without a source, so the instances still need their
    /// null checks.
    /// </summary>
    bool useVideo;
    bool useInterstitial;
    bool useBanner;

    /// <summary>
    /// Returns to the game are heard from construction on; until Run has set Running, the
    /// interstitial gate refuses them.
    /// </summary>
    public AdManager() => Platform.OnEnterFromApplicationPause += OnEnterFromApplicationPauseEvent;

    public enum AdType
    {
        NONE,
        INTERSTITIAL,
        BANNER,
        VIDEO,
    }

    public enum AdAllowedType
    {
        /// <summary>
        /// Initialize stops before reading Config, Run refuses, and both questions about
        /// full-screen adverts are answered with no.
        /// </summary>
        PROHIBITED,

        /// <summary>Little memory: a full-screen advert is loaded only when it is to be shown.</summary>
        RESTRICTED,
        ALL,
    }

    public static AdManager Instance { get; private set; } = new();

    public static Configuration? Config { get; private set; }

    public static AdAllowedType AdAllowedStatus { get; internal set; } = AdAllowedType.ALL;

    /// <summary>Gates the banner and the interstitials. Videos are the player's own choice and always there.</summary>
    public bool Running { get; private set; }

    public int mode { get; private set; } = AdManagerMode.All;

    public Video? VideoInst { get; internal set; }

    public Banner? BannerInst { get; private set; }

    public Interstitial? InterstitialInst { get; private set; }

    public bool HasDisplayedFullScreen => InterstitialInst != null || VideoInst != null;

    public static void SetMediationHelper(IMediationHelper helper, MediationInitTiming timing)
    {
        Debugger.Assert(helper != null, "adManager.SetMediationHelper helper is null");
        Debugger.Assert(mediationHelper == null, "Mediation Helper is already setted. Check Multi Mediation is included");
        mediationHelper = helper;
        mediationInitTiming = timing;
    }

    public void Initialize()
    {
        Instance = this;
        var megabytes = DeviceInfo.SystemMemoryMegabytes;
        // Only ALL is lowered, so a stricter status set beforehand stays. A device with 1536
        // megabytes becomes RESTRICTED; one with exactly 2048 keeps ALL.
        if (AdAllowedStatus == AdAllowedType.ALL && megabytes < LeastMegabytesToPreload)
        {
            AdAllowedStatus = AdAllowedType.RESTRICTED;
        }

        Debugger.Verbose($"Called AdManager.Initialize() Set AdAllowedType to {AdAllowedStatus}(systemMemorySize={megabytes})");
        if (AdAllowedStatus == AdAllowedType.PROHIBITED)
        {
            return;
        }

        Config = Configuration.GetConfig();
        if (Config == null)
        {
            Debugger.Assert(false, "AdManager.Initialize configuration is null");
            return;
        }

        Profile.OnSetEduUserCode += Stop;
        // Comes before the sources are created, so a helper with this timing has been told to
        // start by the time the first of them is made.
        InitializeMediationAt(MediationInitTiming.WithAdManager);
        // There is one instance for each kind, so a later order of the same kind replaces the
        // earlier one.
        Config.order.ForEach(order => CreateAdsInstance(order, Config.bannerSize));
        // The video is loaded here and not in Run, because showing one does not depend on Running.
        if (useVideo && AdAllowedStatus == AdAllowedType.ALL && VideoInst is { IsLoadable: true })
        {
            VideoInst.Load(null);
        }

        ApplicationEventHelper.AddGuiListener(this);
        TaskManager.DoNextFrame(() => InitializeMediationAt(MediationInitTiming.NextFrame));
    }

    /// <param name="m">A sum of <see cref="AdManagerMode"/>s.</param>
    public void Run(int m)
    {
        Debugger.Assert(m is > 0 and <= AdManagerMode.All, $"AdManager.Run {m} is not AdType");
        // A refused run leaves Running, the mode and the use flags as they were.
        if (ReasonNotToRun() is { } reason)
        {
            Debugger.Verbose(reason);
            return;
        }

        Running = true;
        Debugger.Assert(Config != null, "AdManager.Run configuration is null");
        mode = m;
        // A mode of 257 is Banner plus Video: its bit for 16 is clear, so interstitials are off.
        // All leaves the flags as they stand.
        if (m != AdManagerMode.All)
        {
            useVideo = (m & AdManagerMode.Video) != 0;
            useInterstitial = (m & AdManagerMode.Interstitial) != 0;
            useBanner = (m & AdManagerMode.Banner) != 0;
        }

        // Initialize may already have loaded a video that this run has no use for.
        if (!useVideo)
        {
            VideoInst?.Destroy();
        }

        if (useBanner && BannerInst != null)
        {
            StartBanner(BannerInst);
        }

        if (AdAllowedStatus == AdAllowedType.ALL && useInterstitial && InterstitialInst is { IsLoadable: true })
        {
            InterstitialInst.Load(null);
        }
    }

    public void Stop()
    {
        if (!Running)
        {
            Debugger.Warning("AdManager.Stop AdManager is not running..");
            return;
        }

        // A banner that throws must not keep the code from clearing Running, or interstitials
        // would still be allowed after the stop.
        try
        {
            if (useBanner)
            {
                BannerInst?.Destroy();
            }
        }
        catch (Exception error)
        {
            Debugger.Assert(false, $"AdManager.Stop BannerDestory failed msg:{error.Message}, stack:{error.StackTrace}");
        }

        Running = false;
    }

    public void SetAdsMuted(bool muted) => mediationHelper?.SetAdsMuted(muted);

    static void InitializeMediationAt(MediationInitTiming timing)
    {
        // Initialize calls this once for each timing, and only the matching call starts the
        // helper.
        if (mediationInitTiming == timing)
        {
            mediationHelper?.Initialize();
        }
    }

    /// <summary>
    /// Null means that the run may go ahead. Only a second run raises an assertion; the other
    /// refusals are ordinary states of the device or the user.
    /// </summary>
    string? ReasonNotToRun()
    {
        if (AdAllowedStatus == AdAllowedType.PROHIBITED)
        {
            return "Called AdManager.Run() : Skipped. because device RAM is lower than 1GB. "
                + $"(systemMemorySize={DeviceInfo.SystemMemoryMegabytes})";
        }

        if (Profile.IsEduUser || Profile.IsBigMouth)
        {
            return Profile.IsEduUser
                ? "AdManager.Run - Stop because user is EduUser."
                : "AdManager.Run - Stop because user is BigMouth.";
        }

        Debugger.Assert(!Running, "AdManager.Run Already Running!");
        return Running ? "AdManager.Run Already Running!!" : null;
    }

    void CreateAdsInstance(Order order, AdSize bannerSize)
    {
        // An empty key or "none", in any casing, leaves the kind out: its flag stays unset and no
        // source is made.
        if (string.IsNullOrEmpty(order.primaryKey) || order.primaryKey.Equals("none", StringComparison.OrdinalIgnoreCase))
        {
            return;
        }

        switch (order.adType)
        {
            case AdType.INTERSTITIAL:
                useInterstitial = true;
                InterstitialInst = Interstitial.Create(order.adNetwork, order.primaryKey, order.placementID);
                break;
            case AdType.VIDEO:
                useVideo = true;
                VideoInst = Video.Create(order.adNetwork, order.primaryKey, order.placementID);
                break;
            case AdType.BANNER:
                useBanner = true;
                BannerInst = Banner.Create(order.adNetwork, order.primaryKey, bannerSize, IsBannerAtBottom);
                break;
            default:
                Debugger.Assert(false, $"AdManager.CreateAdsInstance {order.adType} is not supported");
                break;
        }
    }
}
