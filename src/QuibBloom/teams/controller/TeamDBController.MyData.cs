using QorvPlatform.Tessar.Database.MarqelServer;

namespace QorvPlatform.Tessar;

// The player's own record: reading it, and the scores, name and help count in it.
public sealed partial class TeamDBController
{
    Task lastRefresh = Task.CompletedTask;

    /// <summary>Rises when the player leaves a team or an account; replies asked for before that are out of date.</summary>
    int departures;

    /// <summary>Reads the player's membership and team. When the server cannot be asked, what is known stays.</summary>
    public Task UpdateMyInfoAsync() => IsTeamDBValid ? lastRefresh = Refresh() : Task.CompletedTask;

    /// <param name="score1">The levels cleared.</param>
    /// <param name="score2">The crowns; a negative number keeps them as they are.</param>
    public async Task<DBResult> UpdateMyScoreAsync(int score1, int score2)
    {
        // A refresh under way is about to say whether there is a team, and would put the server's older scores back.
        await lastRefresh;
        if (!IsTeamDBValid)
        {
            return new(DBErrorCode.NoInternetConnection);
        }

        Me.Level = score1;
        Me.Crown = score2 < 0 ? Me.Crown : score2;
        return RefusalWithoutTeam()
            ?? await QorvTeamServerConnector.UpdateTeamMemberScoreAsync(Me.SessionKey, new(Me, Me.Level, Me.Crown));
    }

    /// <summary>Without a team the name is kept all the same, though the answer is <c>UserNotJoinTeam</c>.</summary>
    public async Task<DBResult> ChangeNameAsync(string userName)
    {
        if (!IsTeamDBValid)
        {
            return new(DBErrorCode.NoInternetConnection);
        }

        Require(userName);
        Me.MyUserName = userName;
        Preferences.Save();
        OnMyDataChanged();
        return RefusalWithoutTeam() ?? await QorvTeamServerConnector.UpdateTeamMemberScoreAsync(Me.SessionKey, new(Me, userName));
    }

    public async Task<DBResult> UploadMyTeamMemberMetaDataAsync() =>
        !IsConnected ? new(DBErrorCode.NoInternetConnection)
        : !Initialized ? new(DBErrorCode.NotInitialized)
        : string.IsNullOrEmpty(Me.MyTeamId) ? new(DBErrorCode.UserNotJoinTeam)
        : await QorvTeamServerConnector.UpdateTeamMemberMetaDataAsync(
            Me.SessionKey, new(Me, Me.GetTeamMemberMetaData(Text(Me.HelpCount))));

    async Task Refresh()
    {
        var asked = departures;
        var read = await QorvTeamServerConnector.GetMyTeamMemberInfoAsync(Me.SessionKey, new());
        if (asked != departures)
        {
            return;
        }

        if (read.error == DBErrorCode.None)
        {
            await TakeOver(read.data);
        }
        else if (read.error == DBErrorCode.NotExistUserID)
        {
            ForgetMembership();
        }

        if (asked == departures)
        {
            OnMyDataChanged();
        }
    }

    async Task TakeOver(TeamMember member)
    {
        Me.Rank = member.Rank;
        Me.MyUserName = string.IsNullOrEmpty(member.UserName) ? Me.MyUserName : member.UserName;
        Me.Level = member.Level;
        Me.Crown = member.Crown;
        Me.HelpCount = member.HelpCount;
        if (member.Rank == MemberRank.Awaiting)
        {
            pendingTeamIdList = member.PendingTeamList ?? [];
            ForgetTeam();

            // The acceptance is announced in the room.
            ConnectChatRoom();
        }
        else if (member.Rank != MemberRank.None)
        {
            pendingTeamIdList.Clear();
            unannouncedRequests.Clear();
            await ReadMyTeam(member.TeamId ?? "");
        }
    }

    async Task ReadMyTeam(string teamId)
    {
        if (teamId != Me.MyTeamId)
        {
            ForgetTeam();
        }

        Me.MyTeamId = teamId;
        var read = await QorvTeamServerConnector.GetTeamInfoAsync(Me.SessionKey, new(teamId));
        if (read.error == DBErrorCode.None && Me.MyTeamId == teamId)
        {
            TeamData = read.data;
            Me.MyTeamName = read.data.Name ?? "";
            SettleFounding();
        }

        ConnectChatRoom();
    }

    // An account can be exchanged in several ways, and not all of them raise an event.
    async Task WatchAccount(CancellationToken stop)
    {
        while (true)
        {
            await Frame.Until(() => Me.SessionKey != null, stop);
            var userId = Me.MyUserId;
            await Frame.Until(() => Me.MyUserId != userId, stop);
            await ForgetAccount();
        }
    }

    async Task ForgetAccount()
    {
        departures++;
        await QorvChatServerConnector.DisconnectAsync();
        ForgetMembership();
        Me.Rank = MemberRank.None;
        Me.HelpCount = 0;
        if (!string.IsNullOrEmpty(Me.MyUserId))
        {
            OnMyDataChanged();
        }
    }

    void ForgetMembership()
    {
        paidTeams.Clear();
        pendingTeamIdList.Clear();
        QorvChatServerConnector.ClearTeamChatCache();
        ForgetTeam();
    }

    void ForgetTeam()
    {
        Me.MyTeamId = "";
        Me.MyTeamName = "";
        ClearTeamData();
        Chats = [];
    }

    void ClearTeamData() => TeamData = new Team { Members = [], MetaData = [], BlackList = [] };

    void OnMyDataChanged()
    {
        var me = MyData;
        if (Accepts(me.UId, "OnMyDataChanged MyData.UId can't be null"))
        {
            Debugger.Verbose($"{Tag}OnMyDataChanged userId: {me.UId}, teamId: {me.TeamId}");
            OnMyDataValueChanged.InvokeImmediately(me, TeamData);
        }
    }
}
