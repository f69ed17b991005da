/*
 * Translates the team service's records into Team and TeamMember, and its texts for ranks, team
 * types and departures from or to the game's enums and flags. ConvertTeamDataToTeam fills what
 * lists and single teams have in common and leaves Members empty. The list route uses that result
 * as it is, while the team info route adds the members by user id; both then set the capacity that
 * the response names. Nothing here keeps state.
 */
using System.Globalization;

namespace QorvPlatform.Tessar.Database.MarqelServer;

/// <summary>Between the team service's records and texts and the game's.</summary>
static class QorvTeamDataConverter
{
    /// <summary>
    /// The service's texts are matched exactly, case included, so changing one changes both what is
    /// understood and what is sent.
    /// </summary>
    public const string TeamTypeOpen = "Open";
    public const string TeamTypeClosed = "Private";
    public const string RankLeaderType = "Leader";
    public const string RankCoLeaderType = "Co-Leader";
    public const string RankMemberType = "Member";
    public const string RankAwaitingType = "Awaiting";
    public const string LeaveDeleteType = "Leave";
    public const string KickDeleteType = "Kick";

    /// <summary>
    /// Badges count from 0, so 1 is the second: Tessar's sprite key for it ends in 02.
    /// </summary>
    const int DefaultBadgeIndex = 1;

    public static string GetTeamTypeString(bool isClosed) => isClosed ? TeamTypeClosed : TeamTypeOpen;

    public static string GetDeleteTypeString(bool isKicked) => isKicked ? KickDeleteType : LeaveDeleteType;

    /// <summary>
    /// Null, an unknown text or other casing, such as "leader", gives None.
    /// </summary>
    public static MemberRank ConvertRankStringToMemberRank(string? rankString) => rankString switch
    {
        RankLeaderType => MemberRank.Leader,
        RankCoLeaderType => MemberRank.CoLeader,
        RankMemberType => MemberRank.Member,
        RankAwaitingType => MemberRank.Awaiting,
        _ => MemberRank.None,
    };

    /// <summary>
    /// None becomes "", which reads back as None, so each rank survives the way there and back.
    /// </summary>
    public static string ConvertMemberRankToRankString(MemberRank rank) => rank switch
    {
        MemberRank.Leader => RankLeaderType,
        MemberRank.CoLeader => RankCoLeaderType,
        MemberRank.Member => RankMemberType,
        MemberRank.Awaiting => RankAwaitingType,
        _ => "",
    };

    public static TeamMember ConvertTeamMemberDataToTeamMember(TeamMemberData memberData) => new()
    {
        HelpCount = NumberIn(memberData.metaData, Tessar.HelpCountKey) ?? 0,
        UserId = memberData.userID,
        UserName = memberData.name,
        Level = memberData.score1,
        Crown = memberData.score2,
        TeamId = memberData.teamId,
        Rank = ConvertRankStringToMemberRank(memberData.rank),
        PendingTeamList = memberData.waitingTeams ?? [],
        MetaData = memberData.metaData ?? [],
    };

    public static Team ConvertTeamDataToTeam(TeamData teamData)
    {
        // The default team has no id, so Membership.HasTeam is false for it. A list still keeps it
        // as an entry.
        if (teamData.members == null)
        {
            Debugger.Error($"ConvertTeamDataToTeam fail, e : {teamData} has no members");
            return default;
        }

        // Only "Private" makes a team closed; any other type counts as open.
        return new Team
        {
            UId = teamData._id,
            Name = teamData.name,
            BadgeIndex = NumberIn(teamData.metaData, Tessar.BadgeIndexKey) ?? DefaultBadgeIndex,
            Description = teamData.description,
            MinLevel = teamData.requiredLevel,
            IsClosed = teamData.type == TeamTypeClosed,
            MaxMemberCount = Team.Capacity,
            CurrentMemberCount = teamData.members.Count,
            Members = [],
            BlackList = teamData.blacklist ?? [],
            MetaData = teamData.metaData ?? [],
            Country = teamData.country,
        };
    }

    /// <param name="maxCount">Less than one counts as one.</param>
    public static List<Team> ConvertTeamListResponseToTeamList(TeamListResponse response, int maxCount) =>
    [
        .. (response.teams ?? [])
            .Take(Math.Max(maxCount, 1))
            .Select(team => ConvertTeamDataToTeam(team) with { MaxMemberCount = response.capacity }),
    ];

    /// <summary>A member without an id is left out, and so is the second with the same.</summary>
    public static Team ConvertTeamInfoResponseToTeam(TeamReadInfoResponse response)
    {
        Debugger.Assert(
            response.members is [_, ..], "QorvTeamDataStructures :: ConvertTeamInfoResponseToTeam : members is null or empty");
        Dictionary<string, TeamMember> members = [];
        foreach (var member in response.members ?? [])
        {
            // A null key would throw, and so would Add on a repeated id, where TryAdd keeps the
            // first.
            if (!string.IsNullOrEmpty(member.userID))
            {
                members.TryAdd(member.userID, ConvertTeamMemberDataToTeamMember(member));
            }
        }

        // CurrentMemberCount still comes from the team record, so it can differ from Members.Count
        // when entries were left out.
        return ConvertTeamDataToTeam(response.team) with { Members = members, MaxMemberCount = response.capacity };
    }

    /// <summary>
    /// A null map, a missing key, text that is no number or one beyond int gives null, so each
    /// caller picks its own default; "7" gives 7.
    /// </summary>
    static int? NumberIn(Dictionary<string, string>? metaData, string key) =>
        int.TryParse(metaData?.GetValueOrDefault(key), CultureInfo.InvariantCulture, out var number) ? number : null;
}
