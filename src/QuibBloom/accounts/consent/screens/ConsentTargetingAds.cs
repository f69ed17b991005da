/*
 * Show copies the stored agreement into the switch, and each tap writes it straight back. Button
 * and back key both end in OnDidClickSave; the screen does not hide itself, so the subscriber has
 * to close it, as DesktopUmpSdk does by destroying its object.
 */
namespace QorvModule.ZNConsent;

/// <summary>The one switch for personalised ads. Each change counts at once; the button only closes.</summary>
[Template("ConsentTargetingAds")]
public sealed class ConsentTargetingAds : ConsentScreen
{
    ConsentToggle targetingAdsToggle = null!;

    public event Action? OnDidClickSave;

    protected override string TitleKey => "AdsTitle";

    protected override string ButtonKey => "Save";

    protected override bool BackKeyConfirms => true;

    public override void Show()
    {
        // Setting IsOn does not raise Changed, so nothing is written back here.
        targetingAdsToggle.IsOn = Platform.IsTargetingAdsAgreed;
        base.Show();
    }

    public void OnClickTargetingAdsToggle(ConsentToggle toggle) => Platform.IsTargetingAdsAgreed = toggle.IsOn;

    public void OnClickSaveButton()
    {
        if (IsRunning)
        {
            OnDidClickSave?.Invoke();
        }
    }

    protected override void Confirm() => OnClickSaveButton();

    protected override void AddRows()
    {
        AddText("AdsText", 3.8f);
        // The lambda reads the field at the tap, when it has long been assigned.
        targetingAdsToggle = AddOptional("AdsAgree", () => OnClickTargetingAdsToggle(targetingAdsToggle));
    }
}
