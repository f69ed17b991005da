/*
 * Checks the question about personal ads on two ways: through the game's own screen, and through
 * the consent SDK, for which ScriptedSdk stands in. The first test clicks through the settings
 * window twice and reads the stored choice. The second runs a table of failures and states,
 * setting the SDK and the stored vendor string before each Load, and compares the first showing
 * with a repeated one.
 */
using System.Globalization;
using QorvPlatform.Ump;

namespace Tests;

public class AdFormTests
{
    [Fact]
    public void OnADesktopTheGamesOwnScreenGivesAndTakesBackTheConsent() => Fresh.Run(host =>
    {
        CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = new("de-DE");
        BareGame.StartToFirstScene(host);
        // The same clicks in both rounds: the second finds the switch on from the first and turns
        // it off.
        foreach (var agrees in (bool[])[true, false])
        {
            // Awaited only after the clicks, since Save is what ends it.
            var change = ZNConsentHelper.ShowOptOutAdsSettingAsync();
            host.Run(0.5);
            host.Click("AdsAgree");
            host.Click("Save");
            host.Await(change);
            Assert.Equal((agrees, !agrees), (Platform.IsTargetingAdsAgreed, ZNConsentBehaviour.IsGdprRejected));
            Assert.False(ScreenLock.IsLock);
        }
    });

    [Fact]
    public void EveryAnswerOfTheSdkHasItsOutcome() => Fresh.Run(host =>
    {
        (string Fails, ConsentStatus Status, string Vendors, UmpStatusType First, UmpStatusType Again)[] rows =
        [
            ("update", ConsentStatus.Required, "01", UmpStatusType.UpdateError, UmpStatusType.UpdateError),
            ("load", ConsentStatus.Unknown, "01", UmpStatusType.LoadError, UmpStatusType.ShowError),
            ("show", ConsentStatus.Required, "01", UmpStatusType.ShowError, UmpStatusType.ShowError),
            ("", ConsentStatus.NotRequired, "01", UmpStatusType.NotRequired, UmpStatusType.NotRequired),
            ("", ConsentStatus.Obtained, "01", UmpStatusType.Obtained, UmpStatusType.Agreed),
            ("", ConsentStatus.Required, "0000", UmpStatusType.Rejected, UmpStatusType.Rejected),
            ("", ConsentStatus.Required, "1", UmpStatusType.Rejected, UmpStatusType.Rejected),
        ];
        UmpHelper.SetUmpConsent(new AdMobUmpConsent());
        foreach (var (fails, status, vendors, first, again) in rows)
        {
            AdMobUmpConsent.Sdk = new ScriptedSdk(fails, status);
            // The text 01 counts as consent, while 0000 and also a lone 1 count as rejected.
            Preferences.SetString("IABTCF_VendorConsents", vendors);
            AdMobUmpConsent.Load();
            Assert.Equal(first, host.Await(UmpHelper.ShowConsent()).status);
            // Must follow the first showing. A failed load is reported as LoadError at first but
            // as ShowError here, and Obtained becomes Agreed.
            Assert.Equal(again, host.Await(UmpHelper.ShowConsentAgain()).status);
        }
    });

    /// <summary>
    /// SDK and form in one. The step whose name equals fails returns that name as its error; the
    /// others return null, which means success.
    /// </summary>
    sealed class ScriptedSdk(string fails, ConsentStatus status) : IUmpSdk, IConsentForm
    {
        public ConsentStatus ConsentStatus => status;

        public Task<string?> Update(bool tagForUnderAgeOfConsent) => Step("update");

        public async Task<(IConsentForm? form, string? error)> LoadForm() => (this, await Step("load"));

        public Task<string?> Show() => Step("show");

        Task<string?> Step(string name) => Task.FromResult(name == fails ? name : null);
    }
}
