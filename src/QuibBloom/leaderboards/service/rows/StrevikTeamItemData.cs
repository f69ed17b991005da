/*
 * Joins a team's record to its rank; until SetData has accepted a record, the properties give null
 * or 0.
 */
namespace QorvPlatform.Strevik;

/// <summary>A team's row.</summary>
public sealed class StrevikTeamItemData : StrevikItemData
{
    TeamItemData? data;

    public string? TeamId => data?.teamId;
    public string? Name => data?.name;
    public int Score => data?.score ?? 0;
    public int MemberCount => data?.memberCount ?? 0;
    public string? Country => data?.country;
    public int TeamBadgeIndex { get; private set; }

    /// <summary>
    /// Without a delegate no row is the player's. A player without a team has a substitute id,
    /// which matches no real team.
    /// </summary>
    public bool IsMyTeam => StrevikHelper.ExFunctions is { } game && game.MyTeamId == TeamId;

    public override void SetData(IResponseItemData? responseItemData, int rank)
    {
        data = Accept<TeamItemData>(responseItemData, rank);
        // Reads from data, so it must come after the assignment. A missing badge gives 0 here, but
        // -1 in TeamInfo.
        TeamBadgeIndex = GetMetaDataToIntSafely(MetaData.BadgeKey, 0);
    }

    public int GetMetaDataToIntSafely(string key, int defaultValue) =>
        MetaData.ToInt(data?.metaData?.GetValueOrDefault(key)) ?? defaultValue;
}
