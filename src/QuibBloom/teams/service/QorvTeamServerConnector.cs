/*
 * Offers the team service's calls to the game as static methods that answer with a code, and four
 * of them with data as well. Each passes its URL, its request and the matching TeamReasons method
 * to Ask or Tell, which do the sending. The four that use Ask convert the reply only when the code
 * is None, and otherwise give an empty value. The address and the time-out are read from
 * TessarConfig once, in the static constructor, so the config has to be loaded before the class is
 * first used.
 */
using static QorvPlatform.Tessar.Database.MarqelServer.QorvTeamDataConverter;

namespace QorvPlatform.Tessar.Database.MarqelServer;

/// <summary>The team service's eleven calls. None throws or tries twice: every failure comes back as a code.</summary>
static partial class QorvTeamServerConnector
{
    public const string ResponseSuccess = "success";
    public const string ResponseFailure = "failure";

    /// <summary>Taken once: a session key is good only in the environment that issued it.</summary>
    public static readonly string? ServerUrl;

    /// <summary>
    /// In seconds. CallRestApi gives it to each RestClient that it makes.
    /// </summary>
    public static readonly float TimeoutSec;

    /// <summary>
    /// Because this constructor is written out, it runs exactly at the first use of a method,
    /// property or field, and not earlier. Reading one of the constants does not start it.
    /// </summary>
    static QorvTeamServerConnector()
    {
        ServerUrl = TessarConfig.TessarUrl;
        TimeoutSec = TessarConfig.TimeOutSecond;
        // Plain http passes for a loopback host and fails for another host. A null address fails
        // as well. While this is false, CallRestApi returns the empty record before it sends
        // anything.
        HasAddress = Uri.TryCreate(ServerUrl, UriKind.Absolute, out var url) && (url.Scheme == "https" || url.IsLoopback);
        // A blank address counts as no server being set up and stays out of the log; only one that
        // is filled in but not usable is reported.
        if (!HasAddress && !string.IsNullOrWhiteSpace(ServerUrl))
        {
            Debugger.Error($"QorvTeamServerConnector :: {ServerUrl} is not used, because it is no https address");
        }
    }

    /// <summary>Every call carries the session key, so an address counts only with https or on this machine.</summary>
    public static bool HasAddress { get; }

    /// <inheritdoc cref="ServiceLine"/>
    internal static ServiceLine Line { get; } = new("Tessar");

    /// <summary>What came too late for its caller is done or not by now, and the server can be asked which.</summary>
    public static event Action? LateRequestEnded;

    /// <summary>
    /// The paths are joined to the address as it stands, so an address that ends in a slash gives
    /// two in a row. With a null address only the bare path is left, but CallRestApi returns before
    /// it would use that.
    /// </summary>
    static string TeamListURL => ServerUrl + "/teams/list";
    static string TeamCreateURL => ServerUrl + "/teams/create";
    static string TeamUpdateURL => ServerUrl + "/teams/update";
    static string TeamReadInfoURL => ServerUrl + "/teams/read";
    static string TeamMemberCreateURL => ServerUrl + "/teams/members/create";
    static string TeamMemberScoreUpdateURL => ServerUrl + "/teams/members/updateScore";
    static string TeamMemberRankUpdateURL => ServerUrl + "/teams/members/updateRank";
    static string TeamMemberMetaDataUpdateURL => ServerUrl + "/teams/members/updateMetaData";
    static string TeamMemberDeleteURL => ServerUrl + "/teams/members/delete";
    static string TeamMemberReadInfoURL => ServerUrl + "/teams/members/read";
    static string TeamMemberRefuseJoinURL => ServerUrl + "/teams/members/refuseJoin";

    /// <summary>Does nothing but be the first use, which fixes the address and the time-out.</summary>
    public static void Init(Tessar? tessar)
    {
    }

    /// <summary>
    /// maxCount goes to the converter and not to the server, since TeamListRequest has no field for
    /// it. On failure the list is empty, not null.
    /// </summary>
    public static async Task<DBResult<TeamList>> GetTeamListAsync(string? apiKey, TeamListRequest request, int maxCount)
    {
        var (code, reply) = await Ask<TeamListResponse>(apiKey, TeamListURL, request, TeamReasons.List);
        return new(code, new TeamList(code == DBErrorCode.None ? ConvertTeamListResponseToTeamList(reply, maxCount) : []));
    }

    public static async Task<DBResult<TeamId>> CreateTeamAsync(string? apiKey, TeamCreateRequest request)
    {
        var (code, reply) = await Ask<TeamCreateResponse>(apiKey, TeamCreateURL, request, TeamReasons.Create);
        // The id is null after a failure, and also when a successful reply brings none.
        return new(code, new TeamId(code == DBErrorCode.None ? reply.teamId : null));
    }

    public static async Task<DBResult<Team>> GetTeamInfoAsync(string? apiKey, TeamReadInfoRequest request)
    {
        var (code, reply) = await Ask<TeamReadInfoResponse>(apiKey, TeamReadInfoURL, request, TeamReasons.Read);
        // After a failure the data is default(Team), so the code has to be looked at before the
        // data.
        return new(code, code == DBErrorCode.None ? ConvertTeamInfoResponseToTeam(reply) : default);
    }

    public static async Task<DBResult<TeamMember>> GetMyTeamMemberInfoAsync(string? apiKey, MyTeamMemberReadRequest request)
    {
        var (code, reply) = await Ask<TeamMemberReadInfoResponse>(apiKey, TeamMemberReadInfoURL, request, TeamReasons.ReadMember);
        return new(code, code == DBErrorCode.None ? ConvertTeamMemberDataToTeamMember(reply.member) : default);
    }

    /// <summary>
    /// From here on the caller gets only a code. The URL and the TeamReasons method must belong to
    /// the same call: the compiler sees just a string and a function, and a wrong pair would turn
    /// known refusals into UnknownError.
    /// </summary>
    public static Task<DBResult> UpdateTeamAsync(string? apiKey, TeamUpdateRequest request) =>
        Tell(apiKey, TeamUpdateURL, request, TeamReasons.Update);

    public static Task<DBResult> CreateTeamMemberAsync(string? apiKey, TeamMemberCreateRequest request) =>
        Tell(apiKey, TeamMemberCreateURL, request, TeamReasons.CreateMember);

    public static Task<DBResult> UpdateTeamMemberScoreAsync(string? apiKey, TeamMemberScoreUpdateRequest request) =>
        Tell(apiKey, TeamMemberScoreUpdateURL, request, TeamReasons.UpdateScore);

    public static Task<DBResult> UpdateTeamMemberRankAsync(string? apiKey, TeamMemberRankUpdateRequest request) =>
        Tell(apiKey, TeamMemberRankUpdateURL, request, TeamReasons.UpdateRank);

    public static Task<DBResult> UpdateTeamMemberMetaDataAsync(string? apiKey, TeamMemberMetaDataUpdateRequest request) =>
        Tell(apiKey, TeamMemberMetaDataUpdateURL, request, TeamReasons.UpdateMetaData);

    public static Task<DBResult> DeleteTeamMemberAsync(string? apiKey, TeamMemberDeleteRequest request) =>
        Tell(apiKey, TeamMemberDeleteURL, request, TeamReasons.DeleteMember);

    public static Task<DBResult> RefuseJoinAsync(string? apiKey, RefuseJoinRequest request) =>
        Tell(apiKey, TeamMemberRefuseJoinURL, request, TeamReasons.RefuseJoin);
}
