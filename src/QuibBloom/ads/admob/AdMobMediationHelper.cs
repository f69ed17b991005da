/*
 * Connects the ad manager to an IAdNetwork. OnRuntimeMethodLoad registers the helper, Initialize
 * starts the network, and its reply is moved to the main thread, where OnInitialized raises the
 * flag and runs what was waiting. The flag and the waiting actions are static, so adapters reach
 * them through DoWithInitSafety without holding a helper. The rest measures banners, destroys
 * adverts on quitting and names networks for the logs.
 */
namespace Zintra.Promotion;

/// <summary>Starts the ad network, and holds every load back until that is ready.</summary>
public sealed partial class AdMobMediationHelper : IMediationHelper
{
    const float BaseDpi = 160;
    const float BannerMargin = 3;

    static bool isSDKInitialized;
    static Action? afterInitAction;

    /// <summary>A phone's launcher sets its own before the first load phase.</summary>
    public static IAdNetwork Network { get; set; } = new LocalAdNetwork();

    /// <summary>Load phase: before the first scene.</summary>
    public static void OnRuntimeMethodLoad() =>
        AdManager.SetMediationHelper(new AdMobMediationHelper(), MediationInitTiming.WithAdManager);

    public static void DoWithInitSafety(Action action)
    {
        if (isSDKInitialized)
        {
            action();
        }
        else
        {
            // Waiting actions are chained and later run in the order they were added. One that is
            // added twice runs twice.
            afterInitAction += action;
        }
    }

    public void Initialize()
    {
        Network.Initialize(adapters => TaskManager.ExecuteOnMainThread(() => OnInitialized(adapters)));
        Network.SetPauseAppInBackground(true);
    }

    public void SetAdsMuted(bool muted) => Network.SetSound(muted ? 0 : 1, muted);

    public int GetBannerHeightInPixel(AdSize adSize)
    {
        // The conversion yields null for a size it does not know, and Native then answers with its
        // fixed height.
        var pixels = Native.GetBannerHeightInPixel(AdSizeUtil.ConvertPromotionAdSizeToGoogleAdSize(adSize))
            + GetBannerAdditionalRequiredHeight();
        Debugger.Verbose($"NativeInterface.GetBannerHeightInPixel : {adSize} => {pixels}");
        return pixels;
    }

    /// <summary>
    /// The margin grows with the screen's density and is cut down to whole pixels: 320 dpi gives
    /// 320 / 160 * 3 = 6, and 420 dpi gives 7.875, so 7. On the Apple store the pixels covered at
    /// the bottom are added.
    /// </summary>
    public int GetBannerAdditionalRequiredHeight() =>
        (int)(View.Dpi / BaseDpi * BannerMargin) + (ApplicationUtil.IsRuntimeAppleStore ? View.CoveredPixels.Bottom : 0);

    public bool WantsToQuit()
    {
        Debugger.Verbose("AdMobMediationHelper] WantsToQuit");
        var ads = AdManager.Instance;
        // Each advert is optional, and one that does not exist is passed over without a log line.
        // The method returns true in any case, so it does not hold up quitting.
        Destroy("AdMobMediationHelper] Destroy Banner", ads.BannerInst is { } banner ? banner.Destroy : null);
        Destroy("AdMobMediationHelper] Destroy interstitial", ads.InterstitialInst is { } other ? other.Destroy : null);
        Destroy("AdMobMediationHelper] Destroy video", ads.VideoInst is { } video ? video.Destroy : null);
        return true;

        static void Destroy(string line, Action? destroy)
        {
            if (destroy != null)
            {
                Debugger.Verbose(line);
                destroy();
            }
        }
    }

    /// <summary>The network that served an advert: the configured one, unless that only mediates.</summary>
    internal static string ServingNetwork(string networkInConfig, IAd ad) =>
        (networkInConfig == "admob" ? ad.Response.AdapterName : networkInConfig) is { Length: > 0 } name ? name : "unknown";

    internal static void LogAdClicked(string type, string network, string zone) => AnalyticsHelper.LogEvent(
        "af_ad_clicked",
        ANALYTICS_TYPE.APPSFLYER,
        new Dictionary<string, string> { ["ad_type"] = type, ["ad_network"] = network, ["ad_zone"] = zone });

    void OnInitialized(IReadOnlyDictionary<string, bool> adapters)
    {
        Debugger.Verbose($"finished initialize admob : {adapters.Count} adapters");
        foreach (var (name, isReady) in adapters)
        {
            Debugger.Verbose(isReady ? $"Adapter: {name} is initialized." : $"Adapter: {name} not ready.");
        }

        // Subscribed only once the network is ready. The result is dropped, because this event
        // serves for cleaning up and not for a decision.
        Application.Quitting += () => WantsToQuit();

        // First, or a deferred action that defers another would be waiting for ever.
        isSDKInitialized = true;
        EngineLog.Guard(afterInitAction);
        // Lets go of the finished actions and of what they captured. From here on DoWithInitSafety
        // runs actions directly.
        afterInitAction = null;
    }
}
