/*
 * Carries out the requests that concern a single player: joining, scores, ranks, leaving, kicking
 * and refusing an applicant. Each method first works out a refusal text, or null if there is none,
 * and leaves it to Unless to do the change or return the failure. The roster does what it is told
 * without checking, so the rules of who may do what stand here. Where several checks fail, the
 * first one names the reason.
 */
namespace StandIn;

public sealed partial class TeamService
{
    const string Full = "There is a limit on the number of team members.";
    const string Registered = "already a registered member.";
    const string NotAuthorized = "not authorized";

    /// <summary>
    /// Runs the work only when there is no refusal, so the work may rely on all that the checks
    /// have established.
    /// </summary>
    static Outcome Unless(string? refusal, Action work)
    {
        if (refusal != null)
        {
            return Outcome.Failure(refusal);
        }

        work();
        return Outcome.Success;
    }

    /// <summary>
    /// Finds applicants as well as members, since both have a record.
    /// </summary>
    object ReadMember(string userId) => Roster.Players.TryGetValue(userId, out var player)
        ? new { result = Outcome.SuccessWord, member = TeamWire.Of(player) }
        : Outcome.Failure("user not found.");

    Outcome Join(string userId, TeamWire.Joining request)
    {
        if (!Roster.Teams.TryGetValue(request.teamId, out var team))
        {
            return Outcome.Failure("team not found");
        }

        // Someone who waits for a private team counts as registered there, but may still apply to
        // or join another team. A level equal to the required one is enough.
        var refusal = Roster.TeamOf(userId) != null || (team.IsPrivate && Roster.Applicant(team.Id, userId) != null) ? Registered
            : team.Blacklist.Contains(userId) ? "user is included in the blacklist."
            : team.IsFull() ? Full
            : request.score1 < team.RequiredLevel ? "user level smaller than the required level"
            : null;
        return Unless(refusal, () =>
        {
            var player = RecordFor(userId, request.name, request.score1, request.score2);
            if (team.IsPrivate)
            {
                // An application leaves the member list alone; the player enters it only when
                // admitted.
                Roster.Apply(team, player);
            }
            else
            {
                Roster.Admit(team, player);
            }
        });
    }

    Outcome UpdateScore(string userId, TeamWire.Scores request) => Unless(
        request.targetUserId != userId ? "invalid input"
        : !Roster.Teams.ContainsKey(request.teamId) ? "team not found"
        : Roster.Member(request.teamId, userId) == null ? "user not found"
        : null,
        () => RecordFor(userId, request.userName, request.score1, request.score2));

    /// <summary>
    /// The new data replaces the old as a whole, so a key that is not sent is gone.
    /// </summary>
    Outcome UpdateMetaData(string userId, TeamWire.MetaData request) => Unless(
        request.targetUserId != userId ? "invalid input"
        : Roster.Member(request.teamId, userId) == null ? "user not found"
        : null,
        () => Roster.Players[userId].MetaData = request.metaData);

    Outcome UpdateRank(string userId, TeamWire.Ranking request)
    {
        if (request.rank is not ("Member" or "Co-Leader"))
        {
            return Outcome.Failure("invalid input : Only Member or Co-Leader can be entered in the rank field");
        }

        if (!Roster.Teams.TryGetValue(request.teamId, out var team))
        {
            return Outcome.Failure("team not found");
        }

        if (!Leads(team.Id, userId))
        {
            return Outcome.Failure(NotAuthorized);
        }

        var rank = request.rank == "Member" ? TeamRank.Member : TeamRank.CoLeader;
        var target = Roster.Players.GetValueOrDefault(request.targetUserId);
        // Naming an applicant "Member" is how they are accepted. This has to come before the next
        // check, which reports anybody of rank Awaiting as not found.
        if (rank == TeamRank.Member && target?.WaitingTeams.Contains(team.Id) == true)
        {
            return Unless(team.IsFull() ? Full : null, () => Roster.Admit(team, target));
        }

        if (target is null or { Rank: TeamRank.Awaiting })
        {
            return Outcome.Failure("user not found");
        }

        // Making a member of somebody who is one already, here or elsewhere, is an acceptance that came too late.
        var refusal = rank == TeamRank.Member && (target.TeamId != team.Id || target.Rank == rank) ? Registered
            : target.TeamId != team.Id ? "not a member of the team."
            : Roster.Players[userId].Rank != TeamRank.Leader || target.UserId == userId ? NotAuthorized
            : null;
        // What is left is the leader changing another member of the same team. Since leaders
        // cannot name themselves, this request never leaves a team without one.
        return Unless(refusal, () => target.Rank = rank);
    }

    Outcome Delete(string userId, TeamWire.Removal request)
    {
        if (Roster.Member(request.teamId, request.targetUserId) is not { } target)
        {
            return Outcome.Failure("user not found.");
        }

        // A kick needs a strictly higher rank: a co-leader can put out a member, but not another
        // co-leader. A caller from outside the team has no rank, and comparing null gives false,
        // so they are refused too.
        var refusal = request.deleteType switch
        {
            "Leave" => target.UserId == userId ? null : NotAuthorized,
            "Kick" => Roster.Member(request.teamId, userId)?.Rank > target.Rank ? null : NotAuthorized,
            _ => "invalid input",
        };
        return Unless(refusal, () =>
        {
            // True only for a kick, because "Leave" demands the same user and nobody outranks
            // themselves. The blacklist keeps a kicked player from joining again, while one who
            // left may return.
            if (target.UserId != userId)
            {
                Roster.Teams[request.teamId].Blacklist.Add(target.UserId);
            }

            Roster.Remove(target.UserId);
        });
    }

    /// <summary>
    /// The applicant is not blacklisted and can ask again. Withdraw drops their record once no
    /// other request of theirs is waiting.
    /// </summary>
    Outcome RefuseJoin(string userId, TeamWire.Declining request) =>
        !Leads(request.teamId, userId) ? Outcome.Failure(NotAuthorized)
        : Roster.Applicant(request.teamId, request.targetUserId) is not { } applicant ? Outcome.Failure("not awaiting user")
        : Unless(null, () => Roster.Withdraw(request.teamId, applicant));
}
