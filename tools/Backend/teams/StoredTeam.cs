namespace StandIn;

/// <summary>A team as the server keeps it.</summary>
public sealed class StoredTeam
{
    public const int Capacity = 50;

    public string Id = Tokens.New();
    public string Name = "";
    public string Country = "";
    public string Description = "";
    public bool IsPrivate;
    public int RequiredLevel;
    public Dictionary<string, string> MetaData = [];
    public DateTime CreatedAt;

    /// <summary>User ids in the order of arrival, without the applicants.</summary>
    public List<string> Members = [];

    public List<string> Blacklist = [];

    public bool IsFull() => Members.Count >= Capacity;
}

public enum TeamRank
{
    Awaiting,
    Member,
    CoLeader,
    Leader,
}

/// <summary>Somebody who is in a team or has asked to be. Nobody else has a record.</summary>
public sealed class StoredPlayer
{
    public string UserId = Tokens.New();
    public string Name = "";

    /// <summary>Empty for an applicant.</summary>
    public string TeamId = "";
    public TeamRank Rank;

    /// <summary>The levels cleared.</summary>
    public int Score1;
    public int Score2;
    public Dictionary<string, string> MetaData = [];
    public List<string> WaitingTeams = [];
    public bool IsMadeUp;
}
