namespace QuibBloom;

/// <summary>A terms screen that asks about personalised ads as well.</summary>
[Template("ConsentEU_Portrait")]
public sealed class ConsentEU : ConsentScreen
{
    ConsentToggle targetingAdsToggle = null!;

    protected override string TitleKey => "WelcomeTitle";

    protected override string ButtonKey => "StartPlaying";

    protected override void AddRows()
    {
        AddText("TermsText", 2.3f);
        AddRequired("TermsAgree");
        AddText("AdsText", 3);
        targetingAdsToggle = AddOptional("AdsOptional");
    }

    protected override void StoreAnswers()
    {
        Platform.IsTOSAgreed = true;
        Platform.IsTargetingAdsAgreed = targetingAdsToggle.IsOn;
    }
}
