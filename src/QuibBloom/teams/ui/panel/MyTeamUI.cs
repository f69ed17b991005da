namespace QorvPlatform.Tessar.Ui;

/// <summary>The view of a player who has a team: its summary over its chat.</summary>
public sealed class MyTeamUI : TeamUIBase
{
    readonly TeamInfoHolder teamInfoHolder = TeamInfoHolder.Strip();

    public override void Abandon()
    {
    }

    protected override void Build() => Object.Children.Add(
        [new TeamChatUI(teamInfoHolder).Object, SocialPanel.AtTop(TeamInfoHolder.StripHeight / 2, teamInfoHolder)]);

    protected override void OnEnable() => teamInfoHolder.Setup(TeamKit.Teams.TeamData);
}
