using QorvPlatform.Tessar.Database.MarqelServer;
using QorvPlatform.Tessar.TeamLog;

namespace QorvPlatform.Tessar;

// What leaders and co-leaders do. Whether the player may is for the server to say.
public sealed partial class TeamDBController
{
    public async Task<DBResult> EditTeamAsync(int badgeIndex, string description, bool isClosed, int minLevel)
    {
        var result = RefusalWithoutTeam() ?? await Change(
            QorvTeamServerConnector.UpdateTeamAsync(
                Me.SessionKey, new(Me, description, isClosed, minLevel, new() { [Tessar.BadgeIndexKey] = Text(badgeIndex) })),
            () => (TeamData.BadgeIndex, TeamData.Description, TeamData.IsClosed, TeamData.MinLevel)
                == (badgeIndex, description, isClosed, minLevel));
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
        var kick = new Decision(Verdict.Kick, Me.MyTeamId, memberId, memberName, default);
        var result = await Decide(
            kick, QorvTeamServerConnector.DeleteTeamMemberAsync(Me.SessionKey, new(Me, memberId, kicked: true)));
        if (result.error == DBErrorCode.None)
        {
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

        var result = await Decide(DecisionOn(chatMessage, Verdict.Accept), QorvTeamServerConnector.UpdateTeamMemberRankAsync(
            Me.SessionKey, new(Me, chatMessage.SenderId, MemberRank.Member)));
        if (result.error is DBErrorCode.NotExistUserID or DBErrorCode.AlreadyHasJoinedTeam)
        {
            Answer(chatMessage, isAccepted: false);
        }

        return result;
    }

    /// <inheritdoc cref="AcceptJoinRequestAsync"/>
    /// <returns><c>AlreadyHasJoinedTeam</c> for somebody who has been accepted meanwhile.</returns>
    public async Task<DBResult> DeclineJoinRequestAsync(ChatMessage chatMessage)
    {
        if (!IsTeamDBValid)
        {
            return new(DBErrorCode.NoInternetConnection);
        }

        var note = Note(DecisionOn(chatMessage, Verdict.Decline));
        var result = await Change(Refuse());
        if (IsUnanswered(result.error))
        {
            // Only this tells what came of it, and to refuse somebody twice does no harm.
            result = await Change(Refuse());
        }

        if (IsUnanswered(result.error))
        {
            return result;
        }

        openDecisions.Remove(note);
        if (result.error == DBErrorCode.NotAwaitingUser)
        {
            await UpdateMyInfoAsync();
            result = new(
                !IsMyInfoCurrent ? DBErrorCode.UnknownError
                : IsMember(chatMessage.SenderId) ? DBErrorCode.AlreadyHasJoinedTeam
                : DBErrorCode.None);
        }

        if (result.error == DBErrorCode.AlreadyHasJoinedTeam)
        {
            Welcome(chatMessage);
        }
        else if (result.error == DBErrorCode.None)
        {
            Answer(chatMessage, isAccepted: false);
            Log(TeamLogAction.Decline);
        }

        return result;

        Task<DBResult> Refuse() =>
            QorvTeamServerConnector.RefuseJoinAsync(Me.SessionKey, new(Me.MyTeamId, chatMessage.SenderId));
    }

    async Task<DBResult> ChangeRank(string memberId, MemberRank rank, string operation)
    {
        if (!IsTeamDBValid)
        {
            return new(DBErrorCode.NoInternetConnection);
        }

        Require(memberId, operation);
        var result = await Change(
            QorvTeamServerConnector.UpdateTeamMemberRankAsync(Me.SessionKey, new(Me, memberId, rank)),
            () => TeamData.Members?.GetValueOrDefault(memberId).Rank == rank);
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
}
