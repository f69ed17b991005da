/*
 * Shows a team's main facts in one of two layouts, both made by factory methods because the
 * constructor is private. Strip and Card each create the labels they have room for, and share
 * AddHead for badge and name. Setup then fills whichever labels exist, so one method serves both
 * layouts and can be called again whenever the team changes.
 */
using static QorvPlatform.Tessar.Ui.TeamKit;

namespace QorvPlatform.Tessar.Ui;

/// <summary>A team's summary, as a strip over the chat or as a card in its popup. Only the card has all labels.</summary>
public sealed class TeamInfoHolder : SceneObject
{
    public const float StripHeight = 1.85f;

    static readonly TextStyle Small = Lettering.Note with { Size = 0.34f };

    readonly Sprite badgeImage = new();
    /// <summary>
    /// Set by AddHead, which both factories call, so it is present by the time Setup runs. The
    /// nullable labels below depend on the layout.
    /// </summary>
    Label teamNameText = null!;
    Label? memberCountText;
    Label? descriptionText;
    Label? teamScoreText;
    Label? reqLevelText;
    Label? teamTypeText;
    Label? teamIdText;

    TeamInfoHolder()
    {
    }

    /// <summary>For the player's own team, whose popup it opens.</summary>
    public static TeamInfoHolder Strip()
    {
        var strip = new TeamInfoHolder();
        var infoButton = TeamButton("Info", ButtonColor.Blue, 2);
        infoButton.X = 3.45f;
        // The team is looked up at the tap, not when the strip is built. Whatever the popup closes
        // with, the strip is filled again from Teams.TeamData, as the team may have been edited
        // meanwhile.
        infoButton.Clicked = () => TeamInfoPopup.OpenPopup(Teams.TeamData.UId, "ByTeams", _ => strip.Setup(Teams.TeamData));
        strip.Children.Add([new Sprite("well") { Size = new(SocialPanel.InnerWidth, StripHeight) }, infoButton]);
        strip.AddHead(left: -4.55f, badgeWidth: 1.6f, nameWidth: 5.1f);
        strip.Add(new Sprite("icon-team") { Height = 0.46f, Position = new(-2.58f, -0.38f) });
        strip.memberCountText = strip.Add(PlainAt(-2.25f, -0.38f, Lettering.Note, 4));
        return strip;
    }

    public static TeamInfoHolder Card(float width)
    {
        var card = new TeamInfoHolder();
        var left = -width / 2;
        card.AddHead(left, badgeWidth: 1.9f, nameWidth: width - 2.1f);
        // Created ahead of the button because it becomes one of its children. At a card width of
        // 8.8 it may take 6.1 of the button's 6.7, which leaves room for the icon on its left.
        card.teamIdText = PlainAt(0.55f, 0, Small, width - 2.7f);
        card.Add(new GameButton(new(width - 2.1f, 0.7f))
        {
            Name = "Copy id",
            Sound = ClickSound,
            Pivot = new(0, 0.5f),
            Position = new(left + 2.05f, -0.38f),
            Clicked = card.CopyId,
            Children = { new Sprite("icon-copy") { Height = 0.46f, X = 0.23f }, card.teamIdText },
        });
        card.Add(new Sprite("well") { Size = new(width, 1.8f), Y = -1.95f });
        card.descriptionText = card.Add(PlainAt(left + 0.3f, -1.97f, Lettering.Note, width - 0.6f, lines: 3));

        // Four cells of a quarter of the width each; the order of the AddFact calls is the order
        // on the screen.
        var facts = card.Add(new Grid(4, new(width / 4, 1)) { Y = -3.5f });
        card.memberCountText = AddFact(facts, "Members");
        card.teamScoreText = AddFact(facts, "Score");
        card.reqLevelText = AddFact(facts, "Min. level");
        card.teamTypeText = AddFact(facts, "Type");
        return card;
    }

    /// <summary>A record without its members leaves everything as it is.</summary>
    public void Setup(Team teamInfo)
    {
        if (teamInfo.Members is not { } members)
        {
            return;
        }

        badgeImage.Art = TeamBadges.Get(teamInfo.BadgeIndex);
        teamNameText.Text = PlayerText.Line(teamInfo.Name);
        // Labels that this layout lacks are null, and their assignments are skipped; a strip gets
        // no further than the member count.
        memberCountText?.Text = $"{teamInfo.CurrentMemberCount}/{teamInfo.MaxMemberCount}";
        descriptionText?.Text = PlayerText.Clip(teamInfo.Description);
        // Added up as long, because Sum over int throws when the total overflows. A team with an
        // empty member list passes the check above and scores 0.
        teamScoreText?.Text = $"{members.Values.Sum(member => (long)member.Level)}";
        reqLevelText?.Text = $"{teamInfo.MinLevel}";
        teamTypeText?.Text = teamInfo.IsClosed ? "Closed" : "Opened";
        teamIdText?.Text = PlayerText.Line(teamInfo.UId);
    }

    static Label AddFact(Grid facts, string caption)
    {
        var value = new Label("", Lettering.Heading with { Size = 0.54f }) { Y = -0.2f, MaxWidth = facts.Cell.X - 0.15f };
        facts.Add(new Space(facts.Cell.X, facts.Cell.Y) { Children = { new Label(caption, Small) { Y = 0.28f }, value } });
        return value;
    }

    /// <summary>
    /// Everything is measured from the left edge: with left at -4.55 and a badge 1.6 wide, the
    /// badge is centred at -3.75 and the name starts at -2.8.
    /// </summary>
    void AddHead(float left, float badgeWidth, float nameWidth)
    {
        Add(badgeImage).Size = new(badgeWidth);
        badgeImage.X = left + badgeWidth / 2;
        teamNameText = Add(PlainAt(left + badgeWidth + 0.15f, 0.28f, Lettering.Heading, nameWidth));
    }

    void CopyId()
    {
        // The label cannot be null here, since only Card connects this method, after creating the
        // label.
        Application.Clipboard = teamIdText!.Text;
        MessageBoxAnim.Show("Copied");
    }
}
