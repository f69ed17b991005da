namespace QorvModule.ZNConsent;

/// <summary>
/// Asks the system for the permission to track. A player who knew the game without that question is told why first.
/// </summary>
[Template("ATTHelper")]
public sealed class ATTHelper : Component
{
    readonly ATTPrePrompt prePrompt = new();

    public void Begin()
    {
        if (Preferences.GetString("InstallVersion", Application.Version) == Application.Version)
        {
            ShowATTAlert();
        }
        else
        {
            ShowPrePrompt();
        }
    }

    public void ShowPrePrompt() => prePrompt.Show();

    protected override void Build() =>
        Object.Add(new SceneObject(nameof(ATTPrePrompt)) { Active = false, Components = { prePrompt } });

    protected override void OnEnable() => ATTPrePrompt.OnDidClickContinue += OnClickConitinue;

    protected override void OnDisable() => ATTPrePrompt.OnDidClickContinue -= OnClickConitinue;

    void OnClickConitinue() => ShowATTAlert();

    static void ShowATTAlert()
    {
        EngineLog.Info("ATT.ShowATTAlert : Requesting authorization...");
        AppTracking.RequestAuthorization();
    }
}

/// <summary>Explains the system's question before it comes.</summary>
public sealed class ATTPrePrompt : ConsentScreen
{
    public static event Action? OnDidClickContinue;

    protected override string TitleKey => "AdsTitle";

    protected override string ButtonKey => "Continue";

    public void OnClickConitinue()
    {
        OnDidClickContinue?.Invoke();
        Hide();
    }

    protected override void Confirm() => OnClickConitinue();

    protected override void AddRows() => AddText("TrackingText", 4.2f);
}
