/*
 * Defines how leaderboard data looks on the wire: BoardService reads request bodies into the
 * records and sends entries and teams in the form that the two Of methods give them.
 */
namespace StandIn;

/// <summary>The requests and the list entries of the leaderboard service.</summary>
static class BoardWire
{
    /// <summary>
    /// The metadata is copied before teamInfo is set, so the stored entry stays unchanged. A
    /// teamInfo sent by the player is overwritten, with null if they have no team.
    /// </summary>
    public static object Of(BoardEntry entry, StoredTeam? team) => new
    {
        userId = entry.UserId,
        name = entry.Name,
        score1 = entry.Stars,
        score2 = entry.Levels,
        country = entry.Country,
        metaData = new Dictionary<string, object?>(entry.MetaData)
        {
            ["teamInfo"] = team == null ? null : new { teamId = team.Id, teamName = team.Name, metaData = team.MetaData },
        },
    };

    /// <summary>
    /// A score beyond the range of int is held at its limit: 3,000,000,000 is sent as 2,147,483,647
    /// and does not wrap to a negative number.
    /// </summary>
    public static object Of(StoredTeam team, long score) => new
    {
        teamId = team.Id,
        name = team.Name,
        score = int.CreateSaturating(score),
        memberCount = team.Members.Count,
        country = team.Country,
        metaData = team.MetaData,
    };

    public sealed record List(string country);

    public sealed record Friends(string[] userIds);

    public sealed record PlayerUpdate(
        string userId, string name, int score1, int score2, string country, Dictionary<string, object?>? metaData);

    public sealed record MetaDataUpdate(string[] userIds, Dictionary<string, object?>? metaData);

    public sealed record TeamUpdate(
        string teamId, string name, int score, int memberCount, string country, Dictionary<string, object?>? metaData);
}
