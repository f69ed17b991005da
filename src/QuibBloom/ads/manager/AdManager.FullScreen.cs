namespace QuibBloom;

// What showing an interstitial and a video have in common.
public sealed partial class AdManager
{
    // From the question to the answer: two networks' adverts at once would each wait for the other's close.
    IDisposable? showing;
    bool useAdsChecker;
    bool useAdsKiller;
    int adsKillerWaitSeconds = 60;
    long adsCheckerInterstitialLimit = 30000;
    long adsCheckerVideoLimit = 60000;

    public event Action<AdType>? OnPrevShow;

    public event Action<AdType>? OnShown;

    public event Action<AdType>? OnClosed;

    /// <summary>The full-screen shows that have ended, the failed ones too.</summary>
    public int ImpressionCount
    {
        get;
        private set
        {
            field = value;
            Debugger.Verbose($"AdManager.ImpressionCount : {value}");
        }
    }

    /// <summary>When the last one ended, in real seconds since the start.</summary>
    public double LastDisplayTime
    {
        get;
        private set
        {
            field = value;
            Debugger.Verbose($"AdManager.LastDisplayTime : {value}");
        }
    } = -1000;

    public void SetUseAdsChecker(bool use, string? description)
    {
        useAdsChecker = use;
        if (description != null)
        {
            AdsCheckerAndroid.SetDescription(description);
        }
    }

    public void SetAdsCheckerInterstitialLimit(long ms) =>
        SetLimit(ref adsCheckerInterstitialLimit, ms, nameof(SetAdsCheckerInterstitialLimit));

    public void SetAdsCheckerVideoLimit(long ms) => SetLimit(ref adsCheckerVideoLimit, ms, nameof(SetAdsCheckerVideoLimit));

    /// <summary>Has the next full-screen advert closed by force after so long.</summary>
    public void ReserveKillAds(int waitSeconds)
    {
        useAdsKiller = true;
        adsKillerWaitSeconds = waitSeconds;
    }

    static void SetLimit(ref long limit, long ms, string setter)
    {
        if (ms > 0)
        {
            limit = ms;
        }
        else
        {
            Debugger.Error($"[promotion-base] AdManager :: {setter} : wrong parameter. ms is must greater than 0");
        }
    }

    static void AnswerNextFrame<T>(Action<T>? onClose, T result)
    {
        if (onClose != null)
        {
            TaskManager.DoNextFrame(() => onClose(result));
        }
    }

    // The screen is locked by now, so a network that throws must still end the show.
    static void Attempt(Action show, Action onFailure)
    {
        try
        {
            show();
        }
        catch (Exception error)
        {
            EngineLog.Exception(error);
            onFailure();
        }
    }

    void BeginShow(AdType type, string zone, Func<string> network, Action onKilled)
    {
        EngineLog.Guard(OnPrevShow, type);
        showing = ScreenLock.Hold(Application.ProductName);
        if (useAdsChecker)
        {
            AdsCheckerAndroid.Ready();
            AdsCheckerAndroid.SetDurationLimit(type == AdType.VIDEO ? adsCheckerVideoLimit : adsCheckerInterstitialLimit);
            AdsCheckerAndroid.SetAlertCallback(answer =>
                AnalyticsHelper.LogEvent("AdsChecker", answer.ToString(), type.ToString(), zone, network()));
        }

        if (useAdsKiller)
        {
            AdsKiller.ReserveKillAds(adsKillerWaitSeconds, () =>
            {
                useAdsKiller = false;
                onKilled();
            });
        }
    }

    void EndShow<T>(AdType type, Action<T>? onClose, T result, bool isImpression = true)
    {
        showing?.Dispose();
        showing = null;

        // Before the answer, which may open a screen and so ask for the next interstitial.
        if (isImpression)
        {
            ImpressionCount++;
            LastDisplayTime = Time.RealSinceStart;
        }

        EngineLog.Guard(onClose, result);
        EngineLog.Guard(OnClosed, type);
    }
}
