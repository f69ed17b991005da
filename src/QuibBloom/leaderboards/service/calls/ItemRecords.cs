namespace QorvPlatform.Strevik;

/// <summary>An entry of one of the service's lists.</summary>
public interface IResponseItemData;

/// <summary>What the entries of players and of friends both hold.</summary>
public abstract class PersonItemData : IResponseItemData
{
    public string? userId;
    public string? name;
    public int score1;
    public int score2;
    public string? country;

    /// <summary>The service puts the player's team under "teamInfo".</summary>
    public Dictionary<string, object?>? metaData;
}

public sealed class PlayerItemData : PersonItemData;

public sealed class FriendItemData : PersonItemData;

public sealed class TeamItemData : IResponseItemData
{
    public string? teamId;
    public string? name;
    public int score;
    public int memberCount;
    public string? country;
    public Dictionary<string, object?>? metaData;
}
