namespace QorvPlatform.Tessar;

public enum MemberRank
{
    None,

    /// <summary>Has asked to join and is not accepted yet.</summary>
    Awaiting,
    Member,
    CoLeader,
    Leader,
}

/// <summary>A member as the service describes it. Copies share the list and the map.</summary>
public record struct TeamMember
{
    /// <summary>The lives that this member has sent.</summary>
    public int HelpCount { get; set; }

    public string? UserId { get; set; }

    public string? UserName { get; set; }

    /// <summary>The number of levels cleared.</summary>
    public int Level { get; set; }

    public int Crown { get; set; }

    public string? TeamId { get; set; }

    public MemberRank Rank { get; set; }

    /// <summary>The closed teams that were asked and have not answered.</summary>
    public List<string>? PendingTeamList { get; set; }

    public Dictionary<string, string>? MetaData { get; set; }
}
