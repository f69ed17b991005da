/*
 * Holds the ad-consent and tracking flows. The ad flows go through AskAboutAds, which keeps its
 * own screen lock and passes the form's result to Apply. The tracking flow instead uses the lock
 * and stored callback it shares with the terms flow: BeginATT sets both, and FinishConsent
 * releases them, either at once or after the player's answer. A rejected ad form is remembered and
 * stops the tracking question.
 */
using QorvPlatform.Ump;

namespace QorvModule.ZNConsent;

public sealed partial class ZNConsentBehaviour
{
    public const string IS_GDPR_REJECTED_KEY = "ZNCONSENT_IS_GDPR_REJECTED";

    /// <summary>The player has turned the ad-consent form down once, and is not asked about tracking any more.</summary>
    public static bool IsGdprRejected
    {
        get => PreferenceUtil.GetBool(IS_GDPR_REJECTED_KEY, false);
        set
        {
            PreferenceUtil.SetBool(IS_GDPR_REJECTED_KEY, value);
            Preferences.Save();
        }
    }

    /// <summary>Lets the player change the ad consent.</summary>
    public Task ShowOptOutAdsSetting(Action? callback) =>
        AskAboutAds(nameof(ShowOptOutAdsSetting), UmpHelper.ShowConsentAgain, callback);

    public Task BeginCmp() => AskAboutAds(nameof(BeginCmp), UmpHelper.ShowConsent, null);

    public void BeginATT(Action? callback)
    {
        // Lock and callback must be in place first, because FinishConsent, which uses both, can
        // run before this method returns.
        Lock();
        storedCallback = callback;
        if (CanShowATT())
        {
            ShowATT();
        }
        else
        {
            EngineLog.Info("ATT.BeginATT::Could not use ATT");
            FinishConsent();
        }
    }

    /// <summary>Whatever the form does, the caller hears back and the lock comes off.</summary>
    internal static async Task AskAboutAds(string flow, Func<Task<UmpResult>> showForm, Action? callback)
    {
        // Held to the end of the method, so the callback still runs under the lock, which comes
        // off afterwards.
        using var hold = ScreenLock.Hold();
        try
        {
            Apply(flow, await showForm());
        }
        catch (Exception error)
        {
            Debugger.Error($"{flow} :: {error}");
        }

        // Stands after the catch so that the caller also hears back when the form throws.
        EngineLog.Guard(callback);
    }

    internal void ShowATT()
    {
        // When the screen is missing, GetOrCreate has already finished the flow, so there is
        // nothing left to do here.
        if (GetTrackingScreen() is { } helper)
        {
            // Subscribed before Begin, since RequestAuthorization raises the event at once and a
            // later handler would miss it.
            AppTracking.OnAuthorizationRequestDone += OnAuthorizationRequestDone;
            helper.Begin();
        }
    }

    static bool CanShowATT()
    {
        if (!ApplicationUtil.IsIOS || IsGdprRejected)
        {
            return false;
        }

        EngineLog.Info($"ATT.Begin : CanShowATT:: currentiOSVersion: {System.Environment.OSVersion.Version}, ATTVersion: 14.5");
        EngineLog.Info($"ATT.Begin : Current authorization status: {AppTracking.Status}");
        return true;
    }

    static void Apply(string flow, UmpResult result)
    {
        switch (result.status)
        {
            case UmpStatusType.Agreed:
                Platform.IsTargetingAdsAgreed = true;
                break;
            case UmpStatusType.Rejected:
                Platform.IsTargetingAdsAgreed = false;
                // Saved at once, so CanShowATT also refuses at later starts.
                IsGdprRejected = true;
                break;
            case UmpStatusType.NoInstance or UmpStatusType.UpdateError or UmpStatusType.ShowError:
                Debugger.Log($"{flow} :: {result.status} : {result.message}");
                break;
            case UmpStatusType.NotRequired:
            // The condition covers Obtained only: from ShowOptOutAdsSetting the same status falls
            // to the default branch, while NotRequired is accepted from both flows.
            case UmpStatusType.Obtained when flow == nameof(BeginCmp):
                Debugger.Log($"{flow} :: {result.status}");
                break;
            default:
                Debugger.Log($"{flow} :: result type {result.status} is not supported type");
                break;
        }
    }

    ATTHelper? GetTrackingScreen() => GetOrCreate<ATTHelper>(nameof(ATTHelper), nameof(ShowATT));

    void ShowATTPrePrompt() => GetTrackingScreen()?.ShowPrePrompt();

    /// <summary>
    /// Unsubscribes first, so that the next request is not handled twice, and finishes last, once
    /// the answer is recorded. NOT_DETERMINED is logged as "not_determined" and counts as not
    /// agreed.
    /// </summary>
    void OnAuthorizationRequestDone(AppTracking.Answer status) => TaskManager.ExecuteOnMainThread(() =>
    {
        AppTracking.OnAuthorizationRequestDone -= OnAuthorizationRequestDone;
        AnalyticsHelper.LogEvent("att_agree", status.ToString().ToLowerInvariant());
        Platform.SetATTAgree(status == AppTracking.Answer.AUTHORIZED);
        FinishConsent();
    });
}
