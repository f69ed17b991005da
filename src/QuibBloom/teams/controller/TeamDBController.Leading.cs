using QorvPlatform.Tessar.Database.MarqelServer;
using QorvPlatform.Tessar.TeamLog;

namespace QorvPlatform.Tessar;

// What leaders and co-leaders do. Whether the player may is for the server to say.
public sealed partial class TeamDBController
{
    public async Task<DBResult> EditTeamAsync(int badgeIndex, string description, bool isClosed, int minLevel)
    {
        var result = RefusalWithoutTeam() ?? await QorvTeamServerConnector.UpdateTeamAsync(
            Me.SessionKey, new(Me, description, isClosed, minLevel, new() { [Tessar.BadgeIndexKey] = Text(badgeIndex) }));
        if (result.error == DBErrorCode.None)
        {
            TeamData = TeamData with
            {
                BadgeIndex = badgeIndex,
                Description = description,
                IsClosed = isClosed,
                MinLevel = minLevel,
            };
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
        var result = await QorvTeamServerConnector.DeleteTeamMemberAsync(Me.SessionKey, new(Me, memberId, kicked: true));
        if (result.error == DBErrorCode.None)
        {
            AnnounceKick(memberId, memberName).Forget();
            TeamData.Members?.Remove(memberId);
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

        var result = await QorvTeamServerConnector.UpdateTeamMemberRankAsync(
            Me.SessionKey, new(Me, chatMessage.SenderId, MemberRank.Member));
        if (result.error is DBErrorCode.NotExistUserID or DBErrorCode.AlreadyHasJoinedTeam)
        {
            await AnswerJoinRequest(chatMessage, isAccepted: false);
        }
        else if (result.error == DBErrorCode.None && await AnswerJoinRequest(chatMessage, isAccepted: true))
        {
            // Under the newcomer's id, which is how their game learns of it.
            var accepted = Me.GetMemberAcceptedSystemMessage(chatMessage.Sender, Me.MyUserName);
            await QorvChatServerConnector.SendChatAsync(
                Me.MyTeamId, chatMessage.SenderId, chatMessage.Sender, ChatType.System, accepted);
            await PostNotice(Me.MyTeamId, Me.GetMemberJoinedSystemMessage(chatMessage.Sender));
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

        var result = await QorvTeamServerConnector.RefuseJoinAsync(Me.SessionKey, new(Me.MyTeamId, chatMessage.SenderId));
        if (result.error is DBErrorCode.None or DBErrorCode.NotAwaitingUser)
        {
            AnswerJoinRequest(chatMessage, isAccepted: false).Forget();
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
        var result = await QorvTeamServerConnector.UpdateTeamMemberRankAsync(Me.SessionKey, new(Me, memberId, rank));
        if (result.error == DBErrorCode.None && TeamData.Members is { } members && members.TryGetValue(memberId, out var member))
        {
            members[memberId] = member with { Rank = rank };
        }

        return result;
    }

    async Task AnnounceKick(string memberId, string? memberName)
    {
        if (!await EnterMyRoom() || !await QorvChatServerConnector.KickAsync(Me.MyTeamId, memberId))
        {
            return;
        }

        if (GetHeartMessage(memberId).UId is { Length: > 0 } requestId)
        {
            await QorvChatServerConnector.DeleteChatAsync(Me.MyTeamId, requestId);
        }

        await PostNotice(Me.MyTeamId, Me.GetMemberKickedOutSystemMessage(memberName, Me.MyUserName));
    }

    async Task<bool> AnswerJoinRequest(ChatMessage request, bool isAccepted) =>
        await EnterMyRoom()
        && await QorvChatServerConnector.ResponsePrivateTeamEnterAsync(Me.MyTeamId, request.SenderId, isAccepted)
        && await QorvChatServerConnector.DeleteChatAsync(Me.MyTeamId, request.UId);
}
