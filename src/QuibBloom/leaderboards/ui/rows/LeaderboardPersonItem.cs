/*
 * Rows for a single person, in a player's and a friend's form. The base row's SetData accepts only
 * data that passes CanShow, stores it and then calls Fill, which sets the shared parts before each
 * form adds its own scores. Build must have run before Fill, since it makes the score labels. Rows
 * are pooled, so Fill has to set each changing part both ways, or the last person's would remain.
 */
using QorvPlatform.Tessar.Ui;

namespace QorvPlatform.Strevik.Template;

/// <summary>What the rows of players and of friends share: a name over that of the team, and its badge or a quib.</summary>
public abstract class LeaderboardPersonItem<T>(float nameWidth, int lastExactRank) : LeaderboardItem
    where T : StrevikPersonItemData
{
    const float NameOverTeamY = 0.2f;

    readonly Sprite userProfile = new("baby") { X = BadgeX, Width = BadgeWidth };
    readonly Label userName = TeamKit.PlainAt(NameX, 0, NameStyle, nameWidth);
    readonly Label userTeamName = TeamKit.PlainAt(NameX, -0.29f, SmallStyle, nameWidth);

    /// <summary>
    /// The cast holds because SetData stores only what CanShow lets through; before that Data is
    /// null, and reading a member of it would throw.
    /// </summary>
    protected T castedData => (T)Data!;

    protected override bool IsMine => castedData.IsMe;

    protected override bool LeadsToTeam => castedData.HasTeam;

    public override bool CanShow(StrevikItemData data) => data is T;

    public void SetUserName(string? name) => ShowName(userName, name);

    protected override void Fill()
    {
        // Beyond the last exact rank the row shows a limit: with 100, rank 101 reads "100+".
        SetRank(castedData.Rank, lastExactRank, showMedal: true);
        SetUserName(castedData.Name);
        teamBadge.Active = castedData.HasTeam;
        teamBadge.Art = castedData.HasTeam ? ExternalFunctionsDelegate.GetTeamBadgeSprite(castedData.TeamBadgeIndex) : null;
        userProfile.Active = !castedData.HasTeam;
        userTeamName.Text = PlayerText.Line(castedData.TeamName);
        userTeamName.Active = !string.IsNullOrWhiteSpace(castedData.TeamName);
        // Without a team name below it, the name moves from 0.2 to the row's middle.
        userName.Y = userTeamName.Active ? NameOverTeamY : 0;
    }

    protected override void Build()
    {
        base.Build();
        face.Children.Add([userProfile, userName, userTeamName]);
    }
}

/// <summary>
/// Must equal the name that CreateInternal puts together from the prefix and the type's name, or
/// the pool is asked for another template.
/// </summary>
[Template(PoolPrefix + nameof(LeaderboardPlayerItem))]
public sealed class LeaderboardPlayerItem() : LeaderboardPersonItem<StrevikPlayerItemData>(3.48f, LeaderboardHandler.MostRows)
{
    Label starCount = null!;
    Label levelCount = null!;

    protected override void Fill()
    {
        base.Fill();
        starCount.Text = Digits(castedData.Score1);
        levelCount.Text = Digits(castedData.Score2);
    }

    protected override void Build()
    {
        base.Build();
        starCount = AddScore("star");
        levelCount = AddFigure("Levels");
    }
}

/// <summary>
/// Friends are ranked exactly up to 1000, so a pinned row can read 250 where a player's would read
/// "100+".
/// </summary>
[Template(PoolPrefix + nameof(LeaderboardFriendItem))]
public sealed class LeaderboardFriendItem() : LeaderboardPersonItem<StrevikFriendItemData>(4.3f, 1000)
{
    /// <summary>Holds the first score, which in this game counts stars.</summary>
    Label levelCount = null!;

    protected override void Fill()
    {
        base.Fill();
        levelCount.Text = Digits(castedData.Score1);
    }

    protected override void Build()
    {
        base.Build();
        levelCount = AddScore("star");
    }
}
