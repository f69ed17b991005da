namespace QorvPlatform.Tessar;

/// <summary>The player at this device, as the teams know them.</summary>
public record struct User
{
    public string? Name { get; set; }

    public string? UId { get; set; }

    /// <summary>Empty without a team.</summary>
    public string? TeamId { get; set; }

    public MemberRank Rank { get; set; }

    public int Level { get; set; }

    public int Crown { get; set; }

    public int HelpCount { get; set; }

    public string? Locale { get; set; }
}
