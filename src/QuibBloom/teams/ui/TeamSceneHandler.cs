namespace QorvPlatform.Tessar.Ui;

public sealed class TeamSceneHandler : Component
{
    /// <summary>The levels that the player has cleared, as of the last opening of the team or the leaderboard panel.</summary>
    public static int MyLevel { get; set; }
}
