using QorvPlatform.Cmp;

namespace QorvPlatform.Ump;

/// <summary>Stands in for the consent SDK on a desktop: asks in the consent region, on the game's own screen.</summary>
public sealed class DesktopUmpSdk : IUmpSdk, IConsentForm
{
    public ConsentStatus ConsentStatus => !Platform.IsEU() ? ConsentStatus.NotRequired
        : Preferences.HasKey(CMPDataAccess.VendorConsentsKey) ? ConsentStatus.Obtained
        : ConsentStatus.Required;

    public Task<string?> Update(bool tagForUnderAgeOfConsent) => Task.FromResult<string?>(null);

    public Task<(IConsentForm? form, string? error)> LoadForm() => Task.FromResult<(IConsentForm?, string?)>((this, null));

    public async Task<string?> Show()
    {
        var screen = World.Keep(Templates.Build("ConsentTargetingAds")).Get<ConsentTargetingAds>()!;
        screen.Object.Order = Layer.SystemDialogs;
        screen.OnDidClickSave += screen.Object.Destroy;
        screen.Show();
        await Frame.Until(() => screen.IsDestroyed);

        // The one switch answers for all vendors alike.
        PreferenceUtil.SetAndSave(CMPDataAccess.VendorConsentsKey, Platform.IsTargetingAdsAgreed ? "11" : "00");
        return null;
    }
}
