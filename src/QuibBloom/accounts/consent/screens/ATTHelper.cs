namespace QuibBloom;

/// <summary>
/// Asks the system for the permission to track. A player who knew the game without that question is told why first.
/// </summary>
[Template("ATTHelper")]
public sealed class ATTHelper : Component
{
    readonly ATTPrePrompt prePrompt = new() { Finished = ShowATTAlert };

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

    static void ShowATTAlert()
    {
        EngineLog.Info("ATT.ShowATTAlert : Requesting authorization...");
        AppTracking.RequestAuthorization();
    }
}

/// <summary>Explains the system's question before it comes.</summary>
public sealed class ATTPrePrompt : ConsentScreen
{
    protected override string TitleKey => "AdsTitle";

    protected override string ButtonKey => "Continue";

    protected override void AddRows() => AddText("TrackingText", 4.2f);
}
