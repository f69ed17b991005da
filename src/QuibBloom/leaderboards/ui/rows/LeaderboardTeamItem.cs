/*
 * Shows a team's name, its members out of the capacity, its score and its badge; the base row's
 * SetData calls Fill once the data has passed CanShow, and Build must have made the score label by
 * then.
 */
using QorvPlatform.Tessar.Ui;

namespace QorvPlatform.Strevik.Template;

/// <summary>A team's row.</summary>
[Template(PoolPrefix + nameof(LeaderboardTeamItem))]
public sealed class LeaderboardTeamItem : LeaderboardItem
{
    const float NameWidth = 4.3f;
    const float LowerLineY = -0.29f;

    readonly Label teamName = TeamKit.PlainAt(NameX, 0.2f, NameStyle, NameWidth);
    /// <summary>
    /// Starts 0.55 further right to leave room for the members icon, and is narrower by as much, so
    /// it ends where the name does.
    /// </summary>
    readonly Label capacityText = TeamKit.PlainAt(NameX + 0.55f, LowerLineY, SmallStyle, NameWidth - 0.55f);
    Label scoreText = null!;

    StrevikTeamItemData castedData => (StrevikTeamItemData)Data!;

    protected override bool IsMine => castedData.IsMyTeam;

    /// <summary>
    /// The player's own team never gets this far on a tap, because the base row tests IsMine first
    /// and scrolls to it instead.
    /// </summary>
    protected override bool LeadsToTeam => true;

    public override bool CanShow(StrevikItemData data) => data is StrevikTeamItemData;

    protected override void Fill()
    {
        ShowName(teamName, castedData.Name);
        capacityText.Text = $"{Digits(castedData.MemberCount)}/{Digits(StrevikHelper.TeamCapacity)}";
        scoreText.Text = Digits(castedData.Score);
        SetRank(castedData.Rank, LeaderboardHandler.MostRows, showMedal: true);
        teamBadge.Art = ExternalFunctionsDelegate.GetTeamBadgeSprite(castedData.TeamBadgeIndex);
    }

    protected override void Build()
    {
        base.Build();
        var members = new Sprite("icon-team") { Position = new(NameX + 0.24f, LowerLineY), Height = 0.42f };
        face.Children.Add([teamName, members, capacityText]);
        scoreText = AddScore("bdg_leaderboard");
    }
}
