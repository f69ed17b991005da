/*
 * Builds two sections, each a text and a tick box, of which only the terms box must be ticked
 * before the button works.
 */
namespace QorvModule.ZNConsent;

/// <summary>A terms screen that asks about personalised ads as well.</summary>
[Template("ConsentEU_Portrait")]
public sealed class ConsentEU : TermsScreen
{
    public void OnValueChangeTermsOfServiceToggle() => CheckToggleStatus();

    public void OnValueChangeTargetingAdsToggle() => CheckToggleStatus();

    protected override void AddRows()
    {
        AddText("TermsText", 2.3f);
        AddRequired("TermsAgree", OnValueChangeTermsOfServiceToggle);
        AddText("AdsText", 3);
        // Kept in the base's property so that TermsScreen stores its state, ticked or not, on
        // confirming.
        targetingAdsToggle = AddOptional("AdsOptional", OnValueChangeTargetingAdsToggle);
    }
}
