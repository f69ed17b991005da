namespace QorvModule.ZNConsent;

/// <summary>The Korean terms screen, on which terms, privacy policy and ads are each agreed to by themselves.</summary>
[Template("ConsentKR_Portrait")]
public sealed class ConsentKR : TermsScreen
{
    protected override bool GreetsUnderTitle => true;

    public void OnClickTermsOfServiceToggle() => CheckToggleStatus();

    public void OnClickProtectionPolicyToggle() => CheckToggleStatus();

    protected override void AddRows()
    {
        AddText("KRText", 0.95f);
        AddRequired("KRTerms", OnClickTermsOfServiceToggle);
        AddRequired("KRPrivacy", OnClickProtectionPolicyToggle);
        targetingAdsToggle = AddOptional("AdsOptional", CheckToggleStatus);
    }
}
