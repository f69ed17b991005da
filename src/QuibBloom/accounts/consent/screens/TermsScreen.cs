namespace QorvModule.ZNConsent;

/// <summary>A screen that a new player passes by agreeing to the terms.</summary>
public abstract class TermsScreen : ConsentScreen
{
    /// <summary>The player has confirmed, and the answers are stored.</summary>
    public event Action? OnDidClickStartPlaying;

    protected override string TitleKey => "WelcomeTitle";

    protected override string ButtonKey => "StartPlaying";

    /// <summary>Null on a screen that does not ask about ads.</summary>
    protected ConsentToggle? targetingAdsToggle { get; set; }

    /// <summary>Does nothing while a required box is empty.</summary>
    public void OnClickStartPlayingButton()
    {
        if (!IsReady || !IsRunning)
        {
            return;
        }

        Platform.IsTOSAgreed = true;
        if (targetingAdsToggle != null)
        {
            Platform.IsTargetingAdsAgreed = targetingAdsToggle.IsOn;
        }

        OnDidClickStartPlaying?.Invoke();
    }

    protected override void Confirm() => OnClickStartPlayingButton();
}
