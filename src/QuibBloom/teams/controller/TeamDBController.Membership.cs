using QorvPlatform.Tessar.Database.MarqelServer;
using QorvPlatform.Tessar.TeamLog;

namespace QorvPlatform.Tessar;

// The player's own way into and out of a team.
public sealed partial class TeamDBController
{
    /// <summary>Teams that hold the player's request, while their chat, where it is answered, has not been told.</summary>
    readonly OpenMatters unannouncedRequests = new("QorvTessar_UnannouncedRequests_Key_");

    /// <returns><c>PendingJoinRequest</c> for a closed team, whose leaders have now been asked.</returns>
    public async Task<DBResult> JoinTeamAsync(string teamId, string? enteredFrom)
    {
        if (!IsTeamDBValid || HasTeam())
        {
            return new(IsTeamDBValid ? DBErrorCode.AlreadyHasJoinedTeam : DBErrorCode.NoInternetConnection);
        }

        Require(teamId);
        var joined = await QorvTeamServerConnector.CreateTeamMemberAsync(Me.SessionKey, new(Me, teamId));

        // Should this answer or the next be lost, a later refresh finds out whether there is a request to announce.
        if (joined.error is DBErrorCode.None or DBErrorCode.UnknownError)
        {
            unannouncedRequests.Add(teamId);
        }

        if (joined.error != DBErrorCode.None)
        {
            return joined;
        }

        var read = await QorvTeamServerConnector.GetMyTeamMemberInfoAsync(Me.SessionKey, new());
        if (read.error != DBErrorCode.None)
        {
            return new(read.error);
        }

        switch (read.data.Rank)
        {
            case MemberRank.None:
                Debugger.Assert(false, $"{Tag}JoinTeamAsync : Unknown rank");
                return new(DBErrorCode.UnknownError);
            case MemberRank.Awaiting:
                pendingTeamIdList = [.. pendingTeamIdList.Union([teamId])];
                EnterAsApplicant(teamId).Forget();
                return new(DBErrorCode.PendingJoinRequest);
            default:
                await Arrive(TeamLogAction.Join, enteredFrom);
                return new(DBErrorCode.None);
        }
    }

    public async Task<DBResult> LeaveTeamAsync()
    {
        // Taken first: a refresh that overtakes the answer forgets the team and its chat.
        var teamId = tessar?.MyTeamId ?? "";
        var requestId = GetHeartMessage(tessar?.MyUserId).UId;
        var result = RefusalWithoutTeam()
            ?? await QorvTeamServerConnector.DeleteTeamMemberAsync(Me.SessionKey, new(Me, kicked: false));
        if (result.error != DBErrorCode.None)
        {
            return result;
        }

        departures++;
        if (!string.IsNullOrEmpty(requestId))
        {
            await QorvChatServerConnector.DeleteChatAsync(teamId, requestId);
        }

        PostNotice(teamId, Me.GetMemberLeftSystemMessage(Me.MyUserName)).Forget();
        QorvChatServerConnector.LeaveTeamChatAsync(teamId).Forget();
        Log(TeamLogAction.Leave);

        // Not left to the refresh, which keeps the team when it gets no answer.
        departures++;
        ForgetMembership();
        await UpdateMyInfoAsync();
        return result;
    }

    async Task Arrive(TeamLogAction action, string? source)
    {
        await UpdateMyInfoAsync();
        PostNotice(Me.MyTeamId, Me.GetMemberJoinedSystemMessage(Me.MyUserName)).Forget();
        Log(action, source);
    }

    async Task EnterAsApplicant(string teamId)
    {
        if (!await QorvChatServerConnector.EnterTeamChatAsync(teamId) || !unannouncedRequests.Contains(teamId))
        {
            return;
        }

        unannouncedRequests.Remove(teamId);
        var text = Me.GetJoinRequestSystemMessage(Me.MyUserName);
        if (!await QorvChatServerConnector.SendChatAsync(teamId, Me.MyUserId, Me.MyUserName, ChatType.JoinRequest, text))
        {
            unannouncedRequests.Add(teamId);
        }
    }
}
