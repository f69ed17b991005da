namespace QuibBloom;

/// <summary>The terms screen for every country but Korea. It asks nothing about ads.</summary>
[Template("ConsentWorld")]
public sealed class ConsentWorld : ConsentScreen
{
    protected override string TitleKey => "WelcomeTitle";

    protected override string ButtonKey => "StartPlaying";

    protected override bool GreetsUnderTitle => true;

    protected override void AddRows()
    {
        AddText("TermsText", 3);
        AddRequired("TermsAgree");
    }

    protected override void StoreAnswers() => Platform.IsTOSAgreed = true;
}
