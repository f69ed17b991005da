/*
 * Decides whether an interstitial may show, and shows it. IsPossibleToShowInterstitial passes the
 * request through its gates and leaves the zone's timing to IsTimeToShow. ShowInterstitial asks it
 * again, locks the screen through BeginShow, waits out the warning and hands the advert its
 * callbacks; its End leads to EndShow, which moves ImpressionCount and LastDisplayTime and so
 * starts the next interval. A return from the background asks for the "resume" zone unless
 * VideoAdShown is set.
 */
using Zintra.Promotion;

namespace QuibBloom;

public sealed partial class AdManager
{
    // The curtain warns the player, so that no tap meant for the game lands on the advert.
    const float WarningSeconds = 1;

    bool skipInterstitial;
    double timeOfEndSkip;

    public bool InterstitialAdShown { get; set; }

    /// <summary>The next question is answered with no, whatever its zone.</summary>
    public void SkipInterstitialOnce() => skipInterstitial = true;

    /// <summary>Replaces any earlier window, even a longer one.</summary>
    public void SkipInterstitial(float seconds)
    {
        timeOfEndSkip = Time.RealSinceStart + seconds;
        Debugger.Verbose($"AdManager.SkipInterstitialForSeconds : {seconds}");
    }

    public bool IsPossibleToShowInterstitial(string zone, bool isEnter)
    {
        const string log = "AdManager.IsPossibleToShowInterstitial";
        if (AdAllowedStatus == AdAllowedType.PROHIBITED)
        {
            return false;
        }

        if (!Running)
        {
            Debugger.Warning($"{log} Running is false");
            return false;
        }

        if (showing != null)
        {
            return No($"{log}({zone}, {isEnter}) another advert is under way");
        }

        // The question itself uses up the flag, even if no show was to follow. A question refused
        // by one of the gates above leaves it set for a later one.
        if (skipInterstitial)
        {
            skipInterstitial = false;
            return No("Flag skipInterstitial is true.");
        }

        if (!useInterstitial)
        {
            return false;
        }

        if (InterstitialInst == null || Config == null)
        {
            Debugger.Assert(false, InterstitialInst == null ? $"{log} InterstitialInst is null" : $"{log} configuration is null");
            return false;
        }

        // In the restricted state nothing is loaded ahead, so a missing advert is no reason to
        // refuse there.
        return IsTimeToShow(zone, isEnter) == null
            ? No($"{log}({zone}, {isEnter}) not time to show")
            : AdAllowedStatus == AdAllowedType.RESTRICTED
                || InterstitialInst.IsLoaded(zone)
                || No($"{log}({zone}, {isEnter}) not loaded");
    }

    /// <summary>The zone's row when its interval has passed since the last full-screen advert of any kind.</summary>
    public InterstitialZone? IsTimeToShow(string zoneName, bool isEnter)
    {
        Debugger.Assert(zoneName != null, "AdManager.IsTimeToShow zoneName is null");
        if (timeOfEndSkip > Time.RealSinceStart)
        {
            return null;
        }

        if (Config?.GetZoneByCondition(zoneName, isEnter) is not { } zone)
        {
            Debugger.Verbose($"AdManager.IsTimeToShow no zone({zoneName},{isEnter}) matched. ");
            return null;
        }

        // With a last end at 100 and an interval of 60, time 130 gives a wait of 30 and null,
        // while 161 gives -1 and the zone. A wait of exactly 0 still refuses. LastDisplayTime
        // begins at -1000, so intervals up to 1000 seconds do not hold back the first advert.
        var wait = LastDisplayTime + zone.Interval - Time.RealSinceStart;
        return wait < 0 || No($"AdManager.IsIntervalPassed fail. {zoneName} Wait for more {wait:0.#} seconds") ? zone : null;
    }

    /// <summary>Holds the screen lock until the advert has ended. The answer comes exactly once, never within the call.</summary>
    public void ShowInterstitial(string zone, bool isEnter, Action<Interstitial.Result>? onClose)
    {
        Debugger.Assert(zone != null, "AdManager.ShowInterstitial zone is null");
        if (zone == null || !IsPossibleToShowInterstitial(zone, isEnter) || InterstitialInst is not { } ad)
        {
            AnswerNextFrame(onClose, Interstitial.Result.NOT_POSSIBLE_TO_SHOW);
            return;
        }

        // EndShow raises the count before it answers, so a changed count tells End that this show
        // is over. A forced close and the advert's own close can both arrive, and only the first
        // gets through.
        var countBefore = ImpressionCount;
        VideoAdShown = false;
        BeginShow(AdType.INTERSTITIAL, zone, ad.GetNetworkAdapterName, onKilled: () => End(Interstitial.Result.CLOSED));
        TaskManager.DoSecondsAfter(
            () => Attempt(() => ad.Show(zone, Shown, End), onFailure: () => End(Interstitial.Result.SHOW_FAILED)),
            WarningSeconds);

        void Shown()
        {
            EngineLog.Guard(OnShown, AdType.INTERSTITIAL);
            InterstitialAdShown = true;
        }

        void End(Interstitial.Result result)
        {
            if (ImpressionCount != countBefore)
            {
                return;
            }

            // A failed show adds nothing here, yet EndShow counts it too, so it also restarts the
            // interval.
            if (result is Interstitial.Result.CLICKED or Interstitial.Result.CLOSED)
            {
                ActionEventManager.AddValue("AEO_INADS", 1);
            }

            EndShow(AdType.INTERSTITIAL, onClose, result);
        }
    }

    /// <summary>
    /// Returns false so that a refusal can be logged in the middle of a condition.
    /// </summary>
    static bool No(string reason)
    {
        Debugger.Verbose(reason);
        return false;
    }

    // Only on a phone does a return mean that the player was away; a desktop's window is merely restored.
    void OnEnterFromApplicationPauseEvent()
    {
        Debugger.Assert(
            Brimwell.HasStorePage || !(ApplicationUtil.IsRuntimeAndroid || ApplicationUtil.IsRuntimeIOS),
            "AdManager.OnEnterFromApplicationPauseEvent not supported Storetype");
        if (!Brimwell.HasStorePage)
        {
            Debugger.Verbose("Admanager.OnEnterFromApplicationPauseEvent resume interstitial not available");
            return;
        }

        // The mark is read now and not in the next frame, because it is cleared just below. It
        // holds back one return only.
        if (!VideoAdShown)
        {
            TaskManager.DoNextFrame(() => ShowInterstitial("resume", isEnter: true, onClose: null));
        }

        VideoAdShown = false;
    }
}
