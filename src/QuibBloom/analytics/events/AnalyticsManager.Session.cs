/*
 * Turns application and platform callbacks into user properties and session reports. BindEvents
 * attaches the handlers, which set the VID, version and consent properties through SetUserProperty
 * when the platform signals. A pause or a quit ends the session in OnEndSession, while a resume or
 * a quit empties the queue of events logged off the main thread. The pause flag links these
 * callbacks, so a game that is paused and then quits reports one session.
 */
namespace QorvPlatform.AnalyticsBase;

// What the manager reports by itself: who the player is, what they have agreed to, and each session's end.
public sealed partial class AnalyticsManager : IApplicationEventListener
{
    bool isApplicationPaused;

    public int callbackOrder => 0;

    /// <summary>
    /// Call it once: a second call attaches the handlers again, and each later signal would run
    /// them twice.
    /// </summary>
    public void BindEvents()
    {
        BackupHandler.BindEvents();
        Platform.InitBAAS += InitUserProperty;
        Platform.OnChangeConsentAgree += OnChangeConsentAgreeEvent;
        Platform.OnCompleteInitialize += OnCompleteInitializeEvent;
        Profile.OnSetPrefix += SetVersionProperties;
    }

    public void OnApplicationFocus(bool focused)
    {
    }

    public void OnApplicationPause(bool paused)
    {
        isApplicationPaused = paused;
        if (paused)
        {
            OnEndSession();
        }
        else
        {
            DeliverQueued();
        }
    }

    public void OnApplicationQuit()
    {
        // A window may never be minimised, so no resume can be counted on.
        DeliverQueued();
        // A pause has already reported this session; without the check, pause then quit would
        // count two.
        if (!isApplicationPaused)
        {
            OnEndSession();
        }
    }

    static void OnEndSession()
    {
        Debugger.Verbose("AnalyticsManager.OnEndSession");
        Profile.StoreAccumSessionTime();
        Profile.AccumSessionCount++;
        // Raised before the milestone is set, so the ending session is included: a count of 2
        // becomes 3, and SESSION gets 3.
        Profile.DailySessionCount++;
        AnalyticsHelper.LogEvent(
            Constants.SESSION_EVENT,
            Profile.ElapseTime, Profile.DailySessionTime, Profile.UsedMemory, Profile.FPS, Time.StepsPerSecond);
        ActionEventManager.SetValue(Constants.AEO_Events.SESSION, Profile.DailySessionCount);
    }

    static Task OnCompleteInitializeEvent(IProgress<float>? progress)
    {
        var start = Time.RealSinceStart;
        // Without a current host the left side is null, which is not false, so nothing is logged.
        if (AndroidHost.Current?.Plugin.init() == false)
        {
            AnalyticsHelper.LogEvent("TS_AsycTaskNotExist", "", "");
        }

        Debugger.Verbose($"AnalyticsManager.OnCompleteInitializeEvent: END {Time.RealSinceStart - start}");
        return StartupSteps.Done(progress);
    }

    void InitUserProperty()
    {
        SetUserProperty(Constants.VID, Profile.VID);
        SetVersionProperties();
    }

    void SetVersionProperties()
    {
        SetUserProperty(Constants.IV, Profile.InstallVersion + Profile.InstallPrefix);
        SetUserProperty(Constants.V, Profile.CurrentVersion + Profile.Prefix);
    }

    void OnChangeConsentAgreeEvent(Platform.CONSENT type, bool isAgreed)
    {
        // Any consent other than TOS_Agreed is filed under the ad targeting key.
        var key = type == Platform.CONSENT.TOS_Agreed ? Constants.AGREED_TOS : Constants.AGREED_AD_TARGETING;
        SetUserProperty(key, isAgreed.ToString());
        AnalyticsHelper.LogEvent(type.ToString(), isAgreed ? 1 : 0);
    }
}
