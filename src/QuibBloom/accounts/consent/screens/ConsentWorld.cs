namespace QorvModule.ZNConsent;

/// <summary>The terms screen for every country but Korea. It asks nothing about ads.</summary>
[Template("ConsentWorld")]
public sealed class ConsentWorld : TermsScreen
{
    protected override bool GreetsUnderTitle => true;

    public void OnValueChangeTermsOfServiceToggle() => CheckToggleStatus();

    protected override void AddRows()
    {
        AddText("TermsText", 3);
        AddRequired("TermsAgree", OnValueChangeTermsOfServiceToggle);
    }
}
