/*
 * Holds the data that the connector's calls post as JSON. Types that are given a Tessar read the
 * player's data from it once, while they are built, so a later change of level, team or session
 * key does not reach a request that already exists. The connector passes them on as plain objects,
 * and CallRestApi serializes them.
 */
using static QorvPlatform.Tessar.Database.MarqelServer.QorvTeamDataConverter;

namespace QorvPlatform.Tessar.Database.MarqelServer;

// The bodies of the team service's calls. The fields' names and order are the wire format.

struct TeamListRequest
{
    /// <summary>
    /// There is no constructor, so both fields are null until the caller fills them.
    /// </summary>
    public string? country;
    public string? search;
}

readonly struct TeamCreateRequest(
    Tessar tessar, string teamName, string teamDescription, bool isClosed, int requiredLevel, Dictionary<string, string> metaData)
{
    public readonly string userName = tessar.MyUserName;
    public readonly string country = tessar.CurrentLocale;
    public readonly string name = teamName;
    public readonly string description = teamDescription;
    public readonly string type = GetTeamTypeString(isClosed);
    public readonly int requiredLevel = requiredLevel;
    /// <summary>
    /// The scores are the player's Level and Crown: with Level 40 and Crown 3, score1 is 40 and
    /// score2 is 3.
    /// </summary>
    public readonly int score1 = tessar.Level;
    public readonly int score2 = tessar.Crown;
    /// <summary>
    /// The key goes out in the body besides the header. The field must keep this exact name,
    /// because KeyValue searches for it to take the value out of the logged request.
    /// </summary>
    public readonly string? apikey = tessar.SessionKey;
    /// <summary>
    /// This is the caller's own dictionary and not a copy, so changes to it count until CallRestApi
    /// has serialized the body.
    /// </summary>
    public readonly Dictionary<string, string> metaData = metaData;
}

readonly struct TeamUpdateRequest(
    Tessar tessar, string teamDescription, bool isClosed, int requiredLevel, Dictionary<string, string> metaData)
{
    public readonly string teamId = tessar.MyTeamId;
    public readonly string description = teamDescription;
    public readonly string type = GetTeamTypeString(isClosed);
    public readonly int requiredLevel = requiredLevel;
    public readonly string? apikey = tessar.SessionKey;
    public readonly Dictionary<string, string> metaData = metaData;
}

readonly struct TeamReadInfoRequest(string? teamId)
{
    /// <summary>
    /// In an initialiser the name on the right is the constructor's parameter, not the field
    /// itself.
    /// </summary>
    public readonly string? teamId = teamId;
}

readonly struct TeamMemberCreateRequest(Tessar tessar, string? teamId)
{
    public readonly string? teamId = teamId;
    public readonly string name = tessar.MyUserName;
    public readonly int score1 = tessar.Level;
    public readonly int score2 = tessar.Crown;
    public readonly string? apikey = tessar.SessionKey;
}

readonly struct TeamMemberScoreUpdateRequest(Tessar tessar, int score1, int score2)
{
    public readonly string? targetUserId = tessar.MyUserId;
    public readonly string userName = tessar.MyUserName;
    public readonly string teamId = tessar.MyTeamId;
    public readonly int score1 = score1;
    public readonly int score2 = score2;
    public readonly string? apikey = tessar.SessionKey;

    /// <summary>
    /// Sends a name other than the current one, for example after a change. The chained constructor
    /// first sets userName to MyUserName, and then the argument replaces it; the scores are Level
    /// and Crown.
    /// </summary>
    public TeamMemberScoreUpdateRequest(Tessar tessar, string userName) : this(tessar, tessar.Level, tessar.Crown) =>
        this.userName = userName;
}

readonly struct TeamMemberRankUpdateRequest(Tessar tessar, string? targetUserId, MemberRank rank)
{
    public readonly string? targetUserId = targetUserId;
    public readonly string teamId = tessar.MyTeamId;
    public readonly string rank = ConvertMemberRankToRankString(rank);
    public readonly string? apikey = tessar.SessionKey;
}

readonly struct TeamMemberMetaDataUpdateRequest(Tessar tessar, Dictionary<string, string> metaData)
{
    public readonly string? targetUserId = tessar.MyUserId;
    public readonly string teamId = tessar.MyTeamId;
    public readonly Dictionary<string, string> metaData = metaData;
}

readonly struct TeamMemberDeleteRequest(Tessar tessar, string? targetUserId, bool kicked)
{
    public readonly string? targetUserId = targetUserId;
    public readonly string teamId = tessar.MyTeamId;
    public readonly string deleteType = GetDeleteTypeString(kicked);
    public readonly string? apikey = tessar.SessionKey;

    /// <summary>
    /// For the player's own membership: the target is MyUserId, and only the delete type is left to
    /// choose.
    /// </summary>
    public TeamMemberDeleteRequest(Tessar tessar, bool kicked) : this(tessar, tessar.MyUserId, kicked)
    {
    }
}

/// <summary>Empty: the session key in the header says who is asking.</summary>
readonly struct MyTeamMemberReadRequest;

/// <summary>
/// The team comes first here but second in the body. Both are strings, so swapped arguments would
/// still compile.
/// </summary>
readonly struct RefuseJoinRequest(string teamId, string? targetUserId)
{
    public readonly string? targetUserId = targetUserId;
    public readonly string teamId = teamId;
}
