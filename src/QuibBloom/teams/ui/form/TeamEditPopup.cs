using QorvPlatform.Tessar.Database.MarqelServer;
using static QorvPlatform.Tessar.Ui.TeamKit;

namespace QorvPlatform.Tessar.Ui;

/// <summary>Changes the player's own team. It closes with true when something was saved.</summary>
[Template(Name)]
public sealed class TeamEditPopup : BasePopupHandler, ITeamEditListener
{
    public const string Name = "TeamEditPopup";

    readonly TeamEditHolder teamEditHolder = new(canRename: false);
    readonly TextButton saveButton = TeamButton("Save", ButtonColor.Orange, 4.6f);
    Team opened;

    public static void Show(Action<bool> onClose) => Popup.Open(Name, null, onClose, PopupUtility.Show);

    public override void OnWillEnter(object? param)
    {
        base.OnWillEnter(param);
        opened = Teams.TeamData;
        teamEditHolder.Setup(opened, this);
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

        // An earlier tap may have saved it after all.
        var isChanged = Settings(teamData) != Settings(opened);
        if (!isChanged || Settings(teamData) == Settings(Teams.TeamData))
        {
            PopupUtility.Close(isChanged);
            return;
        }

        var code = await TeamCalls.Locked(() => SaveInTime(teamData));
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

    // It takes three answers. On a slow line they come only after the player's time is out, and count at their next tap.
    async Task<DBErrorCode> SaveInTime(Team mine)
    {
        var code = DBErrorCode.UnknownError;
        await BoundedWait.For(
            PlayerWait.Behind(async () => code = (await Save(mine)).error), QorvTeamServerConnector.TimeoutSec);
        return code;
    }

    // The server takes all settings at once, and another leader may have changed some since the form was opened.
    async Task<DBResult> Save(Team mine)
    {
        await Teams.UpdateMyInfoAsync();
        if (!Teams.IsMyInfoCurrent)
        {
            return new(DBErrorCode.UnknownError);
        }

        return Teams.TeamData is var now && now.UId == mine.UId
            ? await Teams.EditTeamAsync(
                Pick(team => team.BadgeIndex),
                Pick(team => team.Description ?? ""),
                Pick(team => team.IsClosed),
                Pick(team => team.MinLevel))
            : new(DBErrorCode.NotExistTeamID);

        T Pick<T>(Func<Team, T> setting) => setting(Equals(setting(mine), setting(opened)) ? now : mine);
    }

    static (int, string, bool, int) Settings(Team team) =>
        (team.BadgeIndex, team.Description ?? "", team.IsClosed, team.MinLevel);
}
