namespace QuibBloom;

/// <summary>The Korean terms screen, on which terms, privacy policy and ads are each agreed to by themselves.</summary>
[Template("ConsentKR_Portrait")]
public sealed class ConsentKR : ConsentScreen
{
    ConsentToggle targetingAdsToggle = null!;

    protected override string TitleKey => "WelcomeTitle";

    protected override string ButtonKey => "StartPlaying";

    protected override bool GreetsUnderTitle => true;

    protected override void AddRows()
    {
        AddText("KRText", 0.95f);
        AddRequired("KRTerms");
        AddRequired("KRPrivacy");
        targetingAdsToggle = AddOptional("AdsOptional");
    }

    protected override void StoreAnswers()
    {
        Platform.IsTOSAgreed = true;
        Platform.IsTargetingAdsAgreed = targetingAdsToggle.IsOn;
    }
}
