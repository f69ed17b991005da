namespace QorvPlatform.Tessar;

/// <summary>A team as the service describes it. Copies share the lists and maps, which a default record does not have.</summary>
public record struct Team
{
    public const int LongestName = 20;

    /// <summary>Where the server has not told another.</summary>
    public const int Capacity = 50;

    /// <summary>By user id. Empty in lists and search results.</summary>
    public Dictionary<string, TeamMember>? Members;

    /// <summary>Blank where there is no team.</summary>
    public string? UId { get; set; }

    public string? Name { get; set; }

    /// <summary>Counted from 0. It comes from another player, so it may name a badge that does not exist.</summary>
    public int BadgeIndex { get; set; }

    public string? Description { get; set; }

    public int MinLevel { get; set; }

    /// <summary>Newcomers wait until a leader accepts them.</summary>
    public bool IsClosed { get; set; }

    public int MaxMemberCount { get; set; }

    public int CurrentMemberCount { get; set; }

    public List<string>? BlackList { get; set; }

    public Dictionary<string, string>? MetaData { get; set; }

    public string? Country { get; set; }
}

public struct TeamId(string? value)
{
    public string? value = value;
}

public record struct TeamList(List<Team> Teams);
