using System.Text.Json.Serialization;

namespace QorvPlatform.Strevik;

/// <summary>What every reply begins with.</summary>
public abstract class Response
{
    public string? result;
    public string? reason;

    /// <summary>Any other outcome, even none, counts as accepted.</summary>
    public bool IsFailure() => result == RestReply.Failure;
}

/// <summary>The entries come in no particular order.</summary>
public sealed class PlayersListResponse : Response
{
    [JsonConverter(typeof(ReadableItemsConverter<PlayerItemData?>))]
    public PlayerItemData?[]? global;

    [JsonConverter(typeof(ReadableItemsConverter<PlayerItemData?>))]
    public PlayerItemData?[]? local;
}

public sealed class PlayersUpdateResponse : Response;

public sealed class PlayersUpdateMetaDataResponse : Response;

public sealed class PlayersFriendsResponse : Response
{
    [JsonConverter(typeof(ReadableItemsConverter<FriendItemData?>))]
    public FriendItemData?[]? friends;
}

public sealed class TeamsListResponse : Response
{
    /// <summary>The most members that a team can have.</summary>
    public int capacity;

    [JsonConverter(typeof(ReadableItemsConverter<TeamItemData?>))]
    public TeamItemData?[]? global;

    [JsonConverter(typeof(ReadableItemsConverter<TeamItemData?>))]
    public TeamItemData?[]? local;
}

public sealed class TeamsUpdateResponse : Response;
