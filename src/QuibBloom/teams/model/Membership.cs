namespace QorvPlatform.Tessar;

/// <summary>Where the player stands with the teams, as one value, so that no part of it can be newer than another.</summary>
/// <param name="Rank">As of the last reading.</param>
/// <param name="TeamId">Empty without a team. It is known even while the team itself could not be read.</param>
/// <param name="Team">Without an id when there is none, or when it could not be read yet.</param>
/// <param name="Pending">The closed teams that were asked and have not answered.</param>
public sealed record Membership(MemberRank Rank, string TeamId, Team Team, IReadOnlyList<string> Pending)
{
    public static Membership None => new(MemberRank.None, "", NoTeam, []);

    /// <summary>The empty team, which has its lists.</summary>
    public static Team NoTeam => new() { Members = [], MetaData = [], BlackList = [] };

    public bool HasTeam => !string.IsNullOrWhiteSpace(Team.UId);

    /// <summary>The teams whose rooms the player belongs in: their own, or those in which an answer will be given.</summary>
    public IEnumerable<string> Rooms => TeamId.Length > 0 ? [TeamId] : Pending;
}
