namespace QorvPlatform.Strevik;

/// <summary>What the rows of players and of friends have in common: everything but their record's type.</summary>
public abstract class StrevikPersonItemData : StrevikItemData
{
    const string NoName = "AnonymousPlayer";

    PersonItemData? data;
    TeamInfo? teamInfo;

    public bool HasName => !string.IsNullOrEmpty(data?.name);
    public string Name => HasName ? data!.name! : NoName;
    public string? UserId => data?.userId;
    public int Score1 => data?.score1 ?? 0;
    public int Score2 => data?.score2 ?? 0;
    public string? Country => data?.country;
    public string? TeamId => teamInfo?.teamId;
    public string? TeamName => teamInfo?.teamName;
    public bool HasTeam => !string.IsNullOrWhiteSpace(TeamId);

    /// <summary>0 without a team, -1 for a team without a badge.</summary>
    public int TeamBadgeIndex { get; private set; }

    /// <summary>The entry of the account at this device.</summary>
    public bool IsMe => UserId != null && UserId == AurikHelper.UserId;

    protected void Fill(PersonItemData? record)
    {
        data = record;
        teamInfo = MetaData.ToObject(record?.metaData?.GetValueOrDefault("teamInfo")) is { } team ? new TeamInfo(team) : null;
        TeamBadgeIndex = teamInfo?.teamBadge ?? 0;
    }
}

public sealed class StrevikPlayerItemData : StrevikPersonItemData
{
    public override void SetData(IResponseItemData? responseItemData, int rank) =>
        Fill(Accept<PlayerItemData>(responseItemData, rank));
}

public sealed class StrevikFriendItemData : StrevikPersonItemData
{
    public override void SetData(IResponseItemData? responseItemData, int rank) =>
        Fill(Accept<FriendItemData>(responseItemData, rank));
}
