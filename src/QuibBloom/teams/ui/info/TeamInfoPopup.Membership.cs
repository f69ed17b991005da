using static QorvPlatform.Tessar.Ui.TeamKit;

namespace QorvPlatform.Tessar.Ui;

// The player's own joining and leaving.
public sealed partial class TeamInfoPopup
{
    public void OnClickJoin()
    {
        NameAndJoin().Forget();

        async Task NameAndJoin()
        {
            if (Teams.IsMyUserExist() || !string.IsNullOrWhiteSpace(await InputNamePopup.ShowAsync()))
            {
                CheckTeamChange();
            }
        }
    }

    public void CheckTeamChange()
    {
        if (string.IsNullOrEmpty(Teams.MyData.TeamId))
        {
            JoinTeam().Forget();
        }
        else
        {
            MessageBoxAnim.Show(Literals.Messages.already_joined_team, 1500);
        }
    }

    public async Task JoinTeam()
    {
        var code = (await TeamCalls.Locked(() => Teams.JoinTeamAsync(teamId, null))).error;
        var refusal = code switch
        {
            DBErrorCode.NotExistTeamID => Literals.Messages.team_is_gone,
            DBErrorCode.TeamIsFull => Literals.Messages.team_is_full,
            DBErrorCode.LevelIsNotEnough => Literals.Messages.level_not_enough,

            // On another device, just now.
            DBErrorCode.AlreadyExistUID => Literals.Messages.already_joined_team,
            DBErrorCode.KickedMemberID => "This team has kicked you out.",
            _ => null,
        };
        if (code is DBErrorCode.None or DBErrorCode.PendingJoinRequest)
        {
            PopupUtility.Close(code == DBErrorCode.None ? JOIN_TYPE.JOIN : JOIN_TYPE.PENDING);
        }
        else if (refusal != null)
        {
            MessageBoxAnim.Show(refusal);
        }
        else
        {
            await ReportAndFindOut(code);
        }
    }

    public void OnClickLeave() =>
        Ask(new("Are you sure?", "Do you want to\nleave your team?", "Cancel", "Leave"), actsOn: Red, Leave);

    async Task Leave()
    {
        // While the question stood, the player may have been kicked out, or gone to another team on another device.
        if (!IsMyTeam)
        {
            return;
        }

        var code = (await TeamCalls.Locked(Teams.LeaveTeamAsync)).error;
        if (code == DBErrorCode.None)
        {
            PopupUtility.Close(JOIN_TYPE.NONE);
        }
        else
        {
            await ReportAndFindOut(code);
        }
    }

    // The server may have done it and only its answer was lost, or the player has been kicked out meanwhile.
    async Task ReportAndFindOut(DBErrorCode code)
    {
        TeamCalls.Report(code);
        await Teams.UpdateMyInfoAsync();
        if (IsActivePopup())
        {
            UpdatePopup();
        }
    }
}
