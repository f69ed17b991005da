/*
 * Gives the shapes into which CallRestApi reads the service's JSON. The response types share
 * result and reason through ITeamResponse, which is how Ask can judge them without knowing their
 * other data; TeamData and TeamMemberData are the parts nested in them. The ToString overrides
 * serve the log, where CallRestApi writes each reply that it could read, and keep it to a few
 * fields.
 */
using System.Text.Json.Serialization;

namespace QorvPlatform.Tessar.Database.MarqelServer;

// What the team service answers. Keys that the game never reads are left out, so that their form cannot fail a reply.

interface ITeamResponse
{
    /// <summary>
    /// Ask takes only the exact text "success" as success. It is null in a default reply, which
    /// therefore counts as refused.
    /// </summary>
    string? result { get; }

    string? reason { get; }
}

record struct Response(string? result, string? reason) : ITeamResponse
{
    public override readonly string ToString() => $"Response[result:{result}, reason:{reason}]";
}

/// <summary>
/// The capacity stands beside the teams, one number for the whole reply. The converter attribute
/// needs the property target, because on a record's parameter it would otherwise apply to the
/// parameter.
/// </summary>
record struct TeamListResponse(
    string? result,
    string? reason,
    int capacity,
    [property: JsonConverter(typeof(ReadableItemsConverter<TeamData>))] TeamData[]? teams) : ITeamResponse
{
    public override readonly string ToString() => $"TeamListResponse[result:{result}, reason:{reason}]";
}

record struct TeamCreateResponse(string? result, string? reason, string? teamId) : ITeamResponse
{
    public override readonly string ToString() => $"TeamCreateResponse[result:{result}, reason:{reason}, teamID:{teamId}]";
}

/// <summary>
/// The members here are full TeamMemberData records, while those inside team are plain strings.
/// </summary>
record struct TeamReadInfoResponse(
    string? result,
    string? reason,
    int capacity,
    TeamData team,
    [property: JsonConverter(typeof(ReadableItemsConverter<TeamMemberData>))] TeamMemberData[]? members) : ITeamResponse
{
    public override readonly string ToString() => $"TeamReadInfoResponse[result:{result}, reason:{reason}]";
}

record struct TeamMemberReadInfoResponse(string? result, string? reason, TeamMemberData member) : ITeamResponse
{
    public override readonly string ToString() => $"TeamMemberReadInfoResponse[result:{result}, reason:{reason}]";
}

record struct TeamData(
    string? _id,
    string? name,
    string? country,
    int requiredLevel,
    string? type,
    List<string>? members,
    List<string>? blacklist,
    Dictionary<string, string>? metaData,
    string? description)
{
    public override readonly string ToString() => $"Team[_id:{_id}, name:{name}]";
}

record struct TeamMemberData(
    string? teamId,
    string? userID,
    string? name,
    string? rank,
    int score1,
    int score2,
    Dictionary<string, string>? metaData,
    List<string>? waitingTeams)
{
    public override readonly string ToString() => $"TeamMember[name:{name}, rank:{rank}, teamId:{teamId}]";
}
