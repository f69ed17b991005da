/*
 * Ties the general ranking to the three kinds of record: players and friends rank by score1, teams
 * by score, and each class tells which row is the player's own. The base constructor already calls
 * Update, so these overrides run during construction and must not rely on anything that a
 * constructor body would set.
 */
namespace QorvPlatform.Strevik;

public sealed class StrevikPlayerItemDataCollection(PlayerItemData?[]? records)
    : StrevikItemDataCollection<StrevikPlayerItemData>(records)
{
    /// <summary>
    /// Scores of 30, 50 and 30 rank as 1 for the 50, then 2 and 3 for the others by name.
    /// </summary>
    protected override int DataToOrder(IResponseItemData? data) => Cast<PlayerItemData>(data)?.score1 ?? 0;

    protected override string? DataToName(IResponseItemData? data) => Cast<PlayerItemData>(data)?.name;

    protected override bool IsMine(StrevikPlayerItemData? row) => Cast<StrevikPlayerItemData>(row) is { IsMe: true };
}

public sealed class StrevikFriendItemDataCollection(FriendItemData?[]? records)
    : StrevikItemDataCollection<StrevikFriendItemData>(records)
{
    protected override int DataToOrder(IResponseItemData? data) => Cast<FriendItemData>(data)?.score1 ?? 0;

    protected override string? DataToName(IResponseItemData? data) => Cast<FriendItemData>(data)?.name;

    protected override bool IsMine(StrevikFriendItemData? row) => Cast<StrevikFriendItemData>(row) is { IsMe: true };
}

public sealed class StrevikTeamItemDataCollection(TeamItemData?[]? records)
    : StrevikItemDataCollection<StrevikTeamItemData>(records)
{
    protected override int DataToOrder(IResponseItemData? data) => Cast<TeamItemData>(data)?.score ?? 0;

    protected override string? DataToName(IResponseItemData? data) => Cast<TeamItemData>(data)?.name;

    protected override bool IsMine(StrevikTeamItemData? row) => Cast<StrevikTeamItemData>(row) is { IsMyTeam: true };
}
