using static QorvPlatform.Tessar.Ui.TeamKit;

namespace QorvPlatform.Tessar.Ui;

/// <summary>Changes the player's own team. It closes with true when something was saved.</summary>
[Template(Name)]
public sealed class TeamEditPopup : BasePopupHandler, ITeamEditListener
{
    public const string Name = "TeamEditPopup";

    readonly TeamEditHolder teamEditHolder = new(canRename: false);
    readonly TextButton saveButton = TeamButton("Save", ButtonColor.Orange, 4.6f);

    public static void Show(Action<bool> onClose) => Popup.Open(Name, null, onClose, PopupUtility.Show);

    public override void OnWillEnter(object? param)
    {
        base.OnWillEnter(param);
        teamEditHolder.Setup(Teams.TeamData, this);
    }

    public void OnChangedTeamName(string str) => saveButton.SetUsable(!PlayerText.IsTooShort(str), ButtonColor.Orange);

    public void OnChangedDescription(string str)
    {
    }

    public void OnClickSave() => EditTeam(teamEditHolder.teamData).Forget();

    public async Task EditTeam(Team teamData)
    {
        // The form outlives the player's time in the team.
        if (teamData.UId != Teams.TeamData.UId)
        {
            PopupUtility.Close();
            return;
        }

        // The name cannot be changed here, so an objection to it would bar every edit.
        if (!TeamEditHolder.PassesFilter(teamData with { Name = "" }))
        {
            return;
        }

        if (Settings(teamData) == Settings(Teams.TeamData))
        {
            PopupUtility.Close();
            return;
        }

        var (badge, description, isClosed, minLevel) = Settings(teamData);
        var code = (await TeamCalls.Locked(() => Teams.EditTeamAsync(badge, description, isClosed, minLevel))).error;
        TeamCalls.Report(code);
        if (code == DBErrorCode.None || TeamCalls.IsOvertaken(code))
        {
            PopupUtility.Close(code == DBErrorCode.None);
        }
    }

    protected override void Build()
    {
        saveButton.Clicked = OnClickSave;
        AddPanel("Edit Team", 10, teamEditHolder, saveButton);
    }

    static (int, string, bool, int) Settings(Team team) =>
        (team.BadgeIndex, team.Description ?? "", team.IsClosed, team.MinLevel);
}
