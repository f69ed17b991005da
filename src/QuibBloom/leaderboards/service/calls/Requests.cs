/*
 * Holds the bodies that Backend sends as JSON, one type for each call. They are records, so
 * Upload's check for a newer entry compares values, with metaData compared by reference.
 */
namespace QorvPlatform.Strevik;

public sealed record PlayersListRequest(string? country);

/// <param name="score1">The stars, by which players are ranked.</param>
/// <param name="score2">The levels cleared.</param>
public sealed record PlayersUpdateRequest(
    string? userId, string? name, int score1, int score2, string? country, Dictionary<string, object?>? metaData);

public sealed record PlayersUpdateMetaDataRequest(string[]? userIds, Dictionary<string, object?>? metaData);

/// <summary>
/// RequestPlayersFriends sends an empty array, not null.
/// </summary>
public sealed record PlayersFriendsRequest(string[]? userIds);

public sealed record TeamsListRequest(string? country);

public sealed record TeamsUpdateRequest(
    string? teamId, string? name, int score, int memberCount, string? country, Dictionary<string, object?>? metaData);
