using QorvPlatform.Tessar.Database.MarqelServer;
using QorvPlatform.Tessar.TeamLog;

namespace QorvPlatform.Tessar;

// The player's own way into and out of a team.
public sealed partial class TeamDBController
{
    /// <summary>The team from which the server may still take the player, at their own wish.</summary>
    string teamToLeave = "";

    /// <summary>It is held until a reading tells what came of a founding.</summary>
    public bool IsTeamPriceHeld => GetTessar().IsTeamPriceHeld;

    /// <summary>Does not ask <see cref="Tessar.BeforeCreateMyTeam"/>; the caller does.</summary>
    public async Task<DBResult<Team>> CreateMyTeamAsync(
        string teamName, string teamDesc, int badgeIndex, int minLevel, bool isClosed)
    {
        if (IsTeamDBValid && !HasTeam() && !IsMyInfoCurrent)
        {
            // Whoever turned out to lead a team already would pay for it once more.
            await UpdateMyInfoAsync();
        }

        if (!IsTeamDBValid || HasTeam() || !IsMyInfoCurrent)
        {
            return new(
                !IsTeamDBValid ? DBErrorCode.NoInternetConnection
                : HasTeam() ? DBErrorCode.AlreadyHasJoinedTeam
                : DBErrorCode.UnknownError,
                default);
        }

        var code = await founding.Found(new(Me, teamName, teamDesc, isClosed, minLevel, Me.GetTeamMetaData(Text(badgeIndex))));
        return new(code, code == DBErrorCode.None ? TeamData : default);
    }

    /// <returns><c>PendingJoinRequest</c> for a closed team, whose leaders have now been asked.</returns>
    public async Task<DBResult> JoinTeamAsync(string teamId, string? enteredFrom)
    {
        if (!IsTeamDBValid || HasTeam())
        {
            return new(IsTeamDBValid ? DBErrorCode.AlreadyHasJoinedTeam : DBErrorCode.NoInternetConnection);
        }

        Require(teamId);
        var joined = await readings.Change(QorvTeamServerConnector.CreateTeamMemberAsync(Me.SessionKey, new(Me, teamId)));

        // Should this answer or the next be lost, a later refresh finds out whether there is a request to announce.
        if (joined.error == DBErrorCode.None || joined.error.IsUnanswered())
        {
            joinRequests.Note(teamId);
        }
        else if (joined.error != DBErrorCode.AlreadyExistUID)
        {
            return joined;
        }

        if (joined.error.IsUnanswered() && QorvTeamServerConnector.Line.IsBusy)
        {
            return joined;
        }

        var read = await QorvTeamServerConnector.GetMyTeamMemberInfoAsync(Me.SessionKey, new());
        if (read.error.IsUnanswered() || (joined.error == DBErrorCode.None && read.error != DBErrorCode.None))
        {
            return new(read.error);
        }

        // This tells what came of a try whose answer was lost, be it this one or an earlier.
        if (joined.error != DBErrorCode.None
            && read.data.TeamId != teamId && read.data.PendingTeamList?.Contains(teamId) != true)
        {
            joinRequests.Withdraw(teamId);
            return joined;
        }

        switch (read.data.Rank)
        {
            case MemberRank.None:
                Debugger.Assert(false, $"{Tag}JoinTeamAsync : Unknown rank");
                return new(DBErrorCode.UnknownError);
            case MemberRank.Awaiting:
                Become(Standing with { Rank = read.data.Rank, Pending = [.. Standing.Pending.Union([teamId])] });
                joinRequests.Announce(teamId).Forget();
                return new(DBErrorCode.PendingJoinRequest);
            default:
                await UpdateMyInfoAsync();
                Log(TeamLogAction.Join, enteredFrom);
                return new(DBErrorCode.None);
        }
    }

    public async Task<DBResult> LeaveTeamAsync()
    {
        // Taken first: a refresh that overtakes the answer forgets the team and its chat.
        var teamId = tessar?.MyTeamId ?? "";
        var requestId = GetHeartMessage(tessar?.MyUserId).UId;
        var result = RefusalWithoutTeam()
            ?? await readings.Change(QorvTeamServerConnector.DeleteTeamMemberAsync(Me.SessionKey, new(Me, kicked: false)));
        if (result.error.IsUnanswered() && QorvTeamServerConnector.Line.IsBusy)
        {
            teamToLeave = teamId;
            return result;
        }

        // Somebody whom the server does not find is out: this answer was lost, or that to an earlier try.
        var told = result.error.IsUnanswered()
            ? (await QorvTeamServerConnector.GetMyTeamMemberInfoAsync(Me.SessionKey, new())).error
            : result.error;
        if (told != DBErrorCode.NotExistUserID && result.error != DBErrorCode.None)
        {
            return result;
        }

        Leave(teamId, requestId);

        // Not left to the refresh, which keeps the team when it gets no answer, and waits while another request is late.
        ForgetMembership();
        OnMyDataChanged();
        await UpdateMyInfoAsync();
        return new(DBErrorCode.None);
    }

    void Leave(string teamId, string? requestId)
    {
        SayGoodbye(teamId, requestId).Forget();
        Log(TeamLogAction.Leave);
    }

    // Only now or never: over a new line nobody comes into the room who is not in the team.
    async Task SayGoodbye(string teamId, string? requestId)
    {
        if (!IsSocketConnected)
        {
            return;
        }

        if (!string.IsNullOrEmpty(requestId))
        {
            await QorvChatServerConnector.DeleteChatAsync(teamId, requestId);
        }

        var text = Me.GetMemberLeftSystemMessage(Me.MyUserName);
        await QorvChatServerConnector.SendChatAsync(teamId, Me.MyUserId, Me.MyUserName, ChatType.System, text);
        await QorvChatServerConnector.LeaveTeamChatAsync(teamId);
    }

    void TellOfArrival() => outbox.PostNotice(Me.GetMemberJoinedSystemMessage(Me.MyUserName)).Forget();

    /// <summary>Unless another device of the founder's has done it.</summary>
    async Task GreetNewTeam()
    {
        var teamId = Me.MyTeamId;
        await Frame.Until(() => HasChatLog || teamId != Me.MyTeamId);
        if (teamId == Me.MyTeamId && !Chats.Exists(message => message.Type == ChatType.System && message.SenderId == Me.MyUserId))
        {
            TellOfArrival();
        }
    }

    void OnJoinRequestAdded(string? teamId)
    {
        if (Accepts(teamId, "OnJoinRequestAdded : teamId can't be null or empty"))
        {
            joinRequests.OnShown(teamId);
        }
    }
}
