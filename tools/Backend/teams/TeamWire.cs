/*
 * Holds the shapes of the team service's JSON: records for the bodies that come in, and two Of
 * methods that turn stored teams and players into replies. Member names are spelled as the wire
 * has them, hence _id and userID, so renaming one changes what the game must send or read.
 */
namespace StandIn;

/// <summary>What goes over the wire to and from the team service.</summary>
static class TeamWire
{
    /// <summary>
    /// Matches case exactly: "open" gives null, which Create and Update answer with a refusal.
    /// </summary>
    public static bool? IsPrivate(string type) => type switch
    {
        "Open" => false,
        "Private" => true,
        _ => null,
    };

    /// <summary>
    /// The score is passed in because the roster works it out. The two words for type must stay
    /// those that IsPrivate accepts.
    /// </summary>
    public static object Of(StoredTeam team, long score) => new
    {
        _id = team.Id,
        name = team.Name,
        country = team.Country,
        score,
        requiredLevel = team.RequiredLevel,
        type = team.IsPrivate ? "Private" : "Open",
        members = team.Members,
        blacklist = team.Blacklist,
        createdAt = team.CreatedAt,
        metaData = team.MetaData,
        memberCount = team.Members.Count,
        description = team.Description,
    };

    /// <summary>
    /// Other ranks go out under their enum names, so renaming one in TeamRank changes the reply.
    /// </summary>
    public static object Of(StoredPlayer player) => new
    {
        teamId = player.TeamId,
        userID = player.UserId,
        name = player.Name,
        rank = player.Rank == TeamRank.CoLeader ? "Co-Leader" : player.Rank.ToString(),
        score1 = player.Score1,
        score2 = player.Score2,
        metaData = player.MetaData,
        waitingTeams = player.WaitingTeams,
    };

    /// <summary>
    /// The search text is either part of a name, in any case, or a whole team id.
    /// </summary>
    public sealed record Search(string country, string search);

    public sealed record Founding(
        string userName,
        string country,
        string name,
        string description,
        string type,
        int requiredLevel,
        int score1,
        int score2,
        string apikey,
        Dictionary<string, string> metaData);

    public sealed record Edit(
        string teamId, string description, string type, int requiredLevel, string apikey, Dictionary<string, string> metaData);

    public sealed record Read(string teamId);

    public sealed record Joining(string teamId, string name, int score1, int score2, string apikey);

    public sealed record Scores(string targetUserId, string userName, string teamId, int score1, int score2, string apikey);

    public sealed record Ranking(string targetUserId, string teamId, string rank, string apikey);

    public sealed record MetaData(string targetUserId, string teamId, Dictionary<string, string> metaData);

    public sealed record Removal(string targetUserId, string teamId, string deleteType, string apikey);

    public sealed record Declining(string targetUserId, string teamId);
}
