/*
 * Lets the player edit the team, change ranks, kick members and answer join requests. An edit or a
 * change of rank goes through Change, which awaits the server and, when no answer came, reads the
 * team again to see whether it took effect. Kicks and join requests are left to decisions. After a
 * success, the edit, rank or kick is also applied to the local team, through Become and on a copy.
 */
using QorvPlatform.Tessar.Database.MarqelServer;
using QorvPlatform.Tessar.TeamLog;

namespace QorvPlatform.Tessar;

// What leaders and co-leaders do. Whether the player may is for the server to say.
public sealed partial class TeamDBController
{
    public async Task<DBResult> EditTeamAsync(int badgeIndex, string description, bool isClosed, int minLevel)
    {
        // The request starts as soon as the argument of Change is evaluated, so a refusal to the
        // left of ?? keeps it from being sent. After a lost answer all four values must match the
        // team that was read; one that differs leaves the error standing.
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
        var result = await decisions.Kick(memberId, memberName);
        if (result.error == DBErrorCode.None)
        {
            // Removing an id that is already gone does nothing, so a reading that dropped the
            // member earlier does no harm.
            ChangeMembers(members => members.Remove(memberId));
            Log(TeamLogAction.Kick, memberId);
        }

        return result;
    }

    /// <inheritdoc cref="Decisions.Accept"/>
    public async Task<DBResult> AcceptJoinRequestAsync(ChatMessage chatMessage) =>
        IsTeamDBValid ? await decisions.Accept(chatMessage) : new(DBErrorCode.NoInternetConnection);

    /// <inheritdoc cref="Decisions.Decline"/>
    public async Task<DBResult> DeclineJoinRequestAsync(ChatMessage chatMessage) =>
        IsTeamDBValid ? await decisions.Decline(chatMessage) : new(DBErrorCode.NoInternetConnection);

    /// <summary>
    /// The operation is the public method's name, handed to Require in place of this one's.
    /// </summary>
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
        // The local list may lack somebody whose rank the server has confirmed. Reading
        // members[memberId] would then throw, so the list is left alone and the success still
        // stands.
        if (result.error == DBErrorCode.None && TeamData.Members?.ContainsKey(memberId) == true)
        {
            ChangeMembers(members => members[memberId] = members[memberId] with { Rank = rank });
        }

        return result;
    }

    /// <summary>Awaits a change that shows in the team. When its answer is lost, the team tells what came of it.</summary>
    async Task<DBResult> Change(Task<DBResult> call, Func<bool> isDone)
    {
        var result = await readings.Change(call);
        if (!result.error.IsUnanswered())
        {
            return result;
        }

        // If a promotion's answer is lost and the new reading shows a CoLeader, the error becomes
        // None. IsMyInfoCurrent is asked first, because without a current reading the old team
        // proves nothing, and the unanswered error is returned.
        await UpdateMyInfoAsync();
        return IsMyInfoCurrent && isDone() ? new(DBErrorCode.None) : result;
    }

    void ChangeMembers(Action<Dictionary<string, TeamMember>> change)
    {
        // The change is made on a copy, so code that still holds the former dictionary, or is
        // looping over it, does not see it altered. Missing members count as an empty dictionary.
        Dictionary<string, TeamMember> members = new(TeamData.Members ?? []);
        change(members);
        Become(Standing with { Team = TeamData with { Members = members } });
    }
}
