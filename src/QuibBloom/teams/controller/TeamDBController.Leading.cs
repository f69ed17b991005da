using QorvPlatform.Tessar.Database.MarqelServer;
using QorvPlatform.Tessar.TeamLog;

namespace QorvPlatform.Tessar;

// What leaders and co-leaders do. Whether the player may is for the server to say.
public sealed partial class TeamDBController
{
    readonly HashSet<string> unansweredKicks = [];

    public async Task<DBResult> EditTeamAsync(int badgeIndex, string description, bool isClosed, int minLevel)
    {
        var result = RefusalWithoutTeam() ?? await Change(QorvTeamServerConnector.UpdateTeamAsync(
            Me.SessionKey, new(Me, description, isClosed, minLevel, new() { [Tessar.BadgeIndexKey] = Text(badgeIndex) })));
        if (result.error == DBErrorCode.None)
        {
            Become(Standing with
            {
                Team = TeamData with
                {
                    BadgeIndex = badgeIndex,
                    Description = description,
                    IsClosed = isClosed,
                    MinLevel = minLevel,
                },
            });
            Log(TeamLogAction.Edit);
        }

        return result;
    }

    public async Task<DBResult> PromoteMemberAsync(string memberId)
    {
        var result = await ChangeRank(memberId, MemberRank.CoLeader, nameof(PromoteMemberAsync));
        if (result.error == DBErrorCode.None)
        {
            Log(TeamLogAction.Promote);
        }

        return result;
    }

    public Task<DBResult> DemoteMemberAsync(string memberId) =>
        ChangeRank(memberId, MemberRank.Member, nameof(DemoteMemberAsync));

    public async Task<DBResult> KickMemberAsync(string memberId, string? memberName)
    {
        if (!IsTeamDBValid)
        {
            return new(DBErrorCode.NoInternetConnection);
        }

        Require(memberId);
        Require(memberName);
        var result = await Change(
            QorvTeamServerConnector.DeleteTeamMemberAsync(Me.SessionKey, new(Me, memberId, kicked: true)));

        // A second try finds nobody when only the answer to the first was lost.
        var isDone = unansweredKicks.Remove(memberId) && result.error == DBErrorCode.NotExistUserID;
        result = isDone ? new(DBErrorCode.None) : result;
        if (result.error == DBErrorCode.UnknownError)
        {
            unansweredKicks.Add(memberId);
        }

        if (result.error == DBErrorCode.None)
        {
            var kicked = Me.GetMemberKickedOutSystemMessage(memberName, Me.MyUserName);
            PostNotice(kicked, before: () => AnnounceKick(Me.MyTeamId, memberId)).Forget();
            ChangeMembers(members => members.Remove(memberId));
            Log(TeamLogAction.Kick, memberId);
        }

        return result;
    }

    /// <summary>The request leaves the chat unless it can still be answered.</summary>
    public async Task<DBResult> AcceptJoinRequestAsync(ChatMessage chatMessage)
    {
        if (!IsTeamDBValid)
        {
            return new(DBErrorCode.NoInternetConnection);
        }

        var result = await Change(QorvTeamServerConnector.UpdateTeamMemberRankAsync(
            Me.SessionKey, new(Me, chatMessage.SenderId, MemberRank.Member)));
        if (result.error == DBErrorCode.AlreadyHasJoinedTeam)
        {
            // It may be this very team: another leader was quicker, or the answer to an earlier try was lost.
            await UpdateMyInfoAsync();
            result = new(
                TeamData.Members?.ContainsKey(chatMessage.SenderId ?? "") == true ? DBErrorCode.None
                : IsMyInfoCurrent ? result.error
                : DBErrorCode.UnknownError);
        }

        if (result.error == DBErrorCode.None)
        {
            Welcome(chatMessage);
        }
        else if (result.error is DBErrorCode.NotExistUserID or DBErrorCode.AlreadyHasJoinedTeam)
        {
            Answer(chatMessage, isAccepted: false);
        }

        return result;
    }

    /// <inheritdoc cref="AcceptJoinRequestAsync"/>
    public async Task<DBResult> DeclineJoinRequestAsync(ChatMessage chatMessage)
    {
        if (!IsTeamDBValid)
        {
            return new(DBErrorCode.NoInternetConnection);
        }

        var result = await Change(
            QorvTeamServerConnector.RefuseJoinAsync(Me.SessionKey, new(Me.MyTeamId, chatMessage.SenderId)));
        if (result.error is DBErrorCode.None or DBErrorCode.NotAwaitingUser)
        {
            Answer(chatMessage, isAccepted: false);
            Log(TeamLogAction.Decline);
        }

        return result;
    }

    async Task<DBResult> ChangeRank(string memberId, MemberRank rank, string operation)
    {
        if (!IsTeamDBValid)
        {
            return new(DBErrorCode.NoInternetConnection);
        }

        Require(memberId, operation);
        var result = await Change(
            QorvTeamServerConnector.UpdateTeamMemberRankAsync(Me.SessionKey, new(Me, memberId, rank)));
        if (result.error == DBErrorCode.None && TeamData.Members?.ContainsKey(memberId) == true)
        {
            ChangeMembers(members => members[memberId] = members[memberId] with { Rank = rank });
        }

        return result;
    }

    void ChangeMembers(Action<Dictionary<string, TeamMember>> change)
    {
        Dictionary<string, TeamMember> members = new(TeamData.Members ?? []);
        change(members);
        Become(Standing with { Team = TeamData with { Members = members } });
    }

    async Task AnnounceKick(string teamId, string memberId)
    {
        await QorvChatServerConnector.KickAsync(teamId, memberId);
        if (GetHeartMessage(memberId).UId is { Length: > 0 } requestId)
        {
            await QorvChatServerConnector.DeleteChatAsync(teamId, requestId);
        }
    }

    void Welcome(ChatMessage request)
    {
        var accepted = Me.GetMemberAcceptedSystemMessage(request.Sender, Me.MyUserName);
        var notice = new ChatMessage { Type = ChatType.System, SenderId = request.SenderId, Message = accepted };

        // By this player at an earlier tap, or by another leader.
        var isWelcomed = outbox.Exists(letter => letter.IsEcho(notice)) || Chats.Exists(message =>
            (message.Type, message.SenderId) == (notice.Type, notice.SenderId) && message.SendTime >= request.SendTime);
        Answer(request, isAccepted: true);
        if (!isWelcomed)
        {
            // Under the newcomer's id, which is how their game learns of it.
            PostNotice(accepted, (request.SenderId, request.Sender)).Forget();
            PostNotice(Me.GetMemberJoinedSystemMessage(request.Sender)).Forget();
        }
    }

    void Answer(ChatMessage request, bool isAccepted) => Post(new(Me.MyTeamId, () => AnswerJoinRequest(request, isAccepted))
    {
        HasEffect = () => !Chats.Exists(IsJoinRequestOf(request.SenderId)),
    }).Forget();

    // One that was lost on its way may have been sent again.
    async Task AnswerJoinRequest(ChatMessage request, bool isAccepted)
    {
        var teamId = Me.MyTeamId;
        await QorvChatServerConnector.ResponsePrivateTeamEnterAsync(teamId, request.SenderId, isAccepted);
        foreach (var asked in Chats.FindAll(IsJoinRequestOf(request.SenderId)))
        {
            await QorvChatServerConnector.DeleteChatAsync(teamId, asked.UId);
        }
    }

    static Predicate<ChatMessage> IsJoinRequestOf(string? userId) =>
        message => message.Type == ChatType.JoinRequest && message.SenderId == userId;
}
