using QorvPlatform.Tessar.Database.MarqelServer;

namespace QorvPlatform.Tessar;

// The player's own record: reading it, and the scores, name and help count in it.
public sealed partial class TeamDBController
{
    /// <summary>Set while the teams may not have heard of the player's new name.</summary>
    const string UnsentNameKey = "QorvTessar_UnsentName_Key";

    /// <summary>What the team was last told. Where it knows better, another device of the player has spoken since.</summary>
    (string TeamId, string Name, int Level) reported;

    /// <inheritdoc cref="Readings.IsCurrent"/>
    public bool IsMyInfoCurrent => readings.IsCurrent;

    /// <summary>
    /// A reading had no answer. Lives that are given in a team of which the game knows nothing would be lost. Or the game ended
    /// before it was known what came of a founding, and the player misses the coins.
    /// </summary>
    public bool IsMyInfoOwed => readings.IsOwed || (IsTeamPriceHeld && IsTeamDBValid && !IsMyInfoCurrent);

    /// <summary>The server may still carry out an earlier request, and is asked nothing until that has ended.</summary>
    public bool IsServerBusy => QorvTeamServerConnector.Line.IsBusy;

    /// <summary>Reads the player's membership and team. When the server cannot be asked, what is known stays.</summary>
    public Task UpdateMyInfoAsync() => readings.Refresh();

    /// <summary>Until the membership has been read once, if there is anybody to ask.</summary>
    public Task WaitForMyInfo() => readings is { Last.IsCompleted: true, HasAnswered: false } ? readings.Refresh() : readings.Last;

    /// <param name="score1">The levels cleared.</param>
    /// <param name="score2">The crowns; a negative number keeps them as they are.</param>
    public async Task<DBResult> UpdateMyScoreAsync(int score1, int score2)
    {
        // Before anything is awaited: whoever joins or founds a team in the meantime does so with this level.
        tessar?.Level = score1;
        tessar?.Crown = score2 < 0 ? Me.Crown : score2;

        // A refresh under way is about to say whether there is a team.
        await readings.Last;
        return RefusalWithoutTeam() ?? await ReportMe();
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
        Flag.Write(UnsentNameKey, true);
        Preferences.Save();
        OnMyDataChanged();
        return RefusalWithoutTeam() ?? await ReportMe();
    }

    public async Task<DBResult> UploadMyTeamMemberMetaDataAsync() =>
        !IsConnected ? new(DBErrorCode.NoInternetConnection)
        : !Initialized ? new(DBErrorCode.NotInitialized)
        : string.IsNullOrEmpty(Me.MyTeamId) ? new(DBErrorCode.UserNotJoinTeam)
        : await QorvTeamServerConnector.UpdateTeamMemberMetaDataAsync(
            Me.SessionKey, new(Me, Me.GetTeamMemberMetaData(Text(Me.HelpCount))));

    /// <summary>
    /// The one way in which the player's standing changes. What belonged to the old team goes with it. A reading that brings
    /// nothing new leaves the very same value, by which a screen can tell.
    /// </summary>
    void Become(Membership next)
    {
        var before = Me.Membership;
        if (SimpleJsonConverter.Serialize(next) == SimpleJsonConverter.Serialize(before))
        {
            return;
        }

        Me.Membership = next;
        foreach (var teamId in before.Rooms.Except(next.Rooms))
        {
            // In a room that it has not left, the server would hand over lives of which the game takes none.
            QorvChatServerConnector.LeaveTeamChatAsync(teamId).Forget();
        }

        if (next.TeamId != before.TeamId)
        {
            // An applicant stays in the room that they were in as a member.
            QorvChatServerConnector.ForgetChatLog();
            outbox.ForgetCopies();
            chat.Messages = [];
        }
    }

    void FindOutAtLast() => readings.Refresh().Forget();

    async Task<Reading> ReadMembership()
    {
        var member = await QorvTeamServerConnector.GetMyTeamMemberInfoAsync(Me.SessionKey, new());
        return new(member, member.error == DBErrorCode.None && member.data.Rank > MemberRank.Awaiting
            ? await QorvTeamServerConnector.GetTeamInfoAsync(Me.SessionKey, new(member.data.TeamId))
            : default);
    }

    void TakeOver(Reading reading)
    {
        var (read, team) = reading;
        var member = read.data;
        if (read.error == DBErrorCode.NotExistUserID)
        {
            // No request of theirs is under way either: this would not have been asked before its end.
            joinRequests.Clear();
            var lost = TeamData;
            if (lost.UId == teamToLeave)
            {
                Leave(teamToLeave, GetHeartMessage(Me.MyUserId).UId);
            }

            ForgetMembership();
            founding.ReleasePrice();
            EngineLog.Guard(string.IsNullOrEmpty(lost.UId) ? null : OnTeamLost, lost);
        }
        else if (read.error == DBErrorCode.None && member.Rank == MemberRank.Awaiting)
        {
            Become(Membership.None with { Rank = member.Rank, Pending = member.PendingTeamList ?? [] });
            founding.ReleasePrice();

            // The acceptance is announced in the room.
            ConnectChatRoom();
        }
        else if (read.error == DBErrorCode.None && member.Rank != MemberRank.None)
        {
            TakeOver(member, team);
            ConnectChatRoom();
        }

        teamToLeave = reading.IsAnswered ? "" : teamToLeave;
        OnMyDataChanged();
    }

    void TakeOver(TeamMember member, DBResult<Team> team)
    {
        var teamId = member.TeamId ?? "";
        var isSameTeam = teamId == Me.MyTeamId;
        var known = isSameTeam ? TeamData : Membership.NoTeam;
        receivedLives.ForgetAllBut(teamId);
        Become(new(member.Rank, teamId, team.error == DBErrorCode.None ? team.data : known, []));

        // Before anything is said to the team: a new device knows no name yet.
        if (!Flag.IsSet(UnsentNameKey) && !string.IsNullOrEmpty(member.UserName))
        {
            Me.MyUserName = member.UserName;
        }

        if (joinRequests.End(teamId))
        {
            TellOfArrival();
        }

        sayings.GoOn();
        if (team.error == DBErrorCode.None)
        {
            founding.Settle();
            decisions.Settle();
        }

        // An upload may have been lost, or be under way.
        Me.Crown = member.Crown;
        Me.HelpCount = isSameTeam ? Math.Max(Me.HelpCount, member.HelpCount) : member.HelpCount;
        if ((member.UserName, member.Level) != (Me.MyUserName, Me.Level) && reported != (teamId, Me.MyUserName, Me.Level))
        {
            ReportMe().Forget();
        }

        if (member.HelpCount < Me.HelpCount)
        {
            UploadMyTeamMemberMetaDataAsync().Forget();
        }
    }

    async Task<DBResult> ReportMe()
    {
        var report = (Me.MyTeamId, Name: Me.MyUserName, Me.Level);
        var result = await QorvTeamServerConnector.UpdateTeamMemberScoreAsync(Me.SessionKey, new(Me, Me.Level, Me.Crown));
        if (result.error == DBErrorCode.None)
        {
            reported = report;
        }

        if (result.error == DBErrorCode.None && report.Name == Me.MyUserName)
        {
            Flag.Write(UnsentNameKey, false);
        }

        return result;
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
        readings.Outdate();
        await QorvChatServerConnector.DisconnectAsync();
        ClearTeamData();

        // The account has a name of its own, with its team or on the boards.
        Me.MyUserName = "";
        Flag.Write(UnsentNameKey, false);
        reported = default;
        Me.HelpCount = 0;
        if (!string.IsNullOrEmpty(Me.MyUserId))
        {
            OnMyDataChanged();
        }
    }

    void ForgetMembership()
    {
        receivedLives.ForgetAllBut("");
        ClearTeamData();
    }

    void ClearTeamData() => Become(Membership.None);

    void OnMyDataChanged()
    {
        var me = MyData;
        if (Accepts(me.UId, "OnMyDataChanged MyData.UId can't be null"))
        {
            Debugger.Verbose($"{Tag}OnMyDataChanged userId: {me.UId}, teamId: {me.TeamId}");

            // The player may wait for the change itself, but not for what the screens then read.
            PlayerWait.Behind(() =>
            {
                OnMyDataValueChanged.InvokeImmediately(me, TeamData);
                return Task.CompletedTask;
            }).Forget();
        }
    }
}
