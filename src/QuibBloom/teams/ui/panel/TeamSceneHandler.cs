namespace QorvPlatform.Tessar.Ui;

/// <summary>Holds the level by which the hooks decide whether teams are open.</summary>
public sealed class TeamSceneHandler(TeamTab teamTab) : Component
{
    /// <summary>The levels that the player has cleared, as of the last opening of the team or the leaderboard panel.</summary>
    public static int MyLevel { get; set; }

    public TeamTab teamTab { get; } = teamTab;

    public void Refresh()
    {
    }

    public void OnWillLoad()
    {
    }

    public void OnClickLock()
    {
    }

    public void OnClickUnlock()
    {
    }
}
