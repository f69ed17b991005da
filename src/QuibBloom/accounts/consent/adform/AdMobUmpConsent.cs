/*
 * Takes the consent SDK through update, status, loading and showing, and turns each way out into a
 * UmpResult. Load starts one Prepare without waiting for it and leaves its outcome in the static
 * Status, Message and consentForm. Show waits for that outcome, while ShowAgain runs Prepare anew
 * and leaves the three fields alone. Both hand a form to Ask, which shows it and then reads the
 * stored answer. A replacement for Sdk has to be set before Load if the check at the start is to
 * use it.
 */
using QorvPlatform.Cmp;

namespace QorvPlatform.Ump;

/// <summary>The ad-consent form over its SDK: one check at the start, and a fresh one whenever the player asks.</summary>
public sealed class AdMobUmpConsent : IUmpConsent
{
    static IConsentForm? consentForm;

    /// <summary>A phone's launcher replaces the stand-in.</summary>
    public static IUmpSdk Sdk { get; set; } = new DesktopUmpSdk();

    /// <summary>What the check at the start found.</summary>
    public static UmpStatusType Status { get; set; } = UmpStatusType.BeforeLoad;

    public static string Message { get; set; } = "";

    /// <summary>Load phase: after the assemblies. Nothing waits for it.</summary>
    public static void Load() => CheckAtStart().Forget();

    public async Task<UmpResult> Show()
    {
        // In this class only CheckAtStart moves Status on from BeforeLoad, so a Show without a
        // Load keeps waiting.
        await Frame.Until(() => Status != UmpStatusType.BeforeLoad);
        return Status == UmpStatusType.ReadyToShow && consentForm != null ? await Ask(consentForm) : new(Status, Message);
    }

    public async Task<UmpResult> ShowAgain()
    {
        var (result, form) = await Prepare(asksAgain: true);
        return form != null ? await Ask(form) : result;
    }

    static async Task CheckAtStart()
    {
        (var result, consentForm) = await Prepare(asksAgain: false);
        // The form is stored before Status, because Show takes a changed Status as the sign that
        // consentForm can be read.
        Status = result.status;
        Message = result.message;
    }

    /// <returns>A form to show, or why there is none.</returns>
    static async Task<(UmpResult, IConsentForm?)> Prepare(bool asksAgain)
    {
        if (await Sdk.Update(tagForUnderAgeOfConsent: false) is { } updateError)
        {
            Debugger.Verbose("update error !!");
            return (new(UmpStatusType.UpdateError, updateError), null);
        }

        Debugger.Verbose("Consent information updated.");
        var status = Sdk.ConsentStatus;
        // With Obtained, the check at the start ends here without a form, but ShowAgain goes on to
        // load one so that the player can change the answer. NotRequired ends both; Required and
        // Unknown go on to the form.
        if (status == ConsentStatus.NotRequired || (status == ConsentStatus.Obtained && !asksAgain))
        {
            var message = $"ConsentStatus is {status}";
            Debugger.Verbose(message);
            return (new(status == ConsentStatus.Obtained ? UmpStatusType.Obtained : UmpStatusType.NotRequired, message), null);
        }

        Debugger.Verbose("Load the initial consent request form for the user.");
        var (form, loadError) = await Sdk.LoadForm();
        if (loadError != null)
        {
            Debugger.Verbose($"ConsentForm.Load .. error : {loadError}");
            // The same failure is a LoadError at the start and a ShowError when the player asked
            // for the form.
            return (new(asksAgain ? UmpStatusType.ShowError : UmpStatusType.LoadError, loadError), null);
        }

        return (new(UmpStatusType.ReadyToShow, ""), form);
    }

    static async Task<UmpResult> Ask(IConsentForm form)
    {
        if (await form.Show() is { } error)
        {
            Debugger.Verbose($"ConsentForm.Show .. error : {error}");
            return new(UmpStatusType.ShowError, error);
        }

        Debugger.Verbose("Show success");
        // A form that closes without error may still hold a refusal, so the result comes from the
        // stored vendor digits.
        return CMPDataAccess.IsAgreed() ? new(UmpStatusType.Agreed, "Agreed") : new(UmpStatusType.Rejected, "Reject");
    }
}
