/*
 * Shows one team as a row of a recycled list and reports taps on it. Build connects the row, its
 * button and the cover to OnClickJoin; SetData then fills the row for whichever team it has to
 * show. A tap passes the team's id to the nearest ITeamButtonListener above the row, such as
 * TeamTableUI, so the tab decides what follows.
 */
using static QorvPlatform.Tessar.Ui.TeamKit;

namespace QorvPlatform.Tessar.Ui;

public interface ITeamButtonListener
{
    void OnClickTeamButton(string teamId);
}

/// <summary>A team in a list. The whole row takes a tap, its button too while that says "Pending".</summary>
[Template(Name)]
public sealed class TeamListItem : Recycler
{
    public const string Name = "Tessar_TeamListItem";

    public static readonly Vector2 Size = new(SocialPanel.InnerWidth, 1.7f);

    readonly TouchArea area = new(Size);
    readonly Sprite teamBadge = new() { Size = new(1.34f), Position = new(-3.8f, 0.05f) };
    readonly Label teamName = PlainAt(-2.9f, 0.34f, Lettering.Heading with { Size = 0.54f }, 5.1f);
    readonly Label memberCount = PlainAt(-2.38f, -0.26f, Lettering.Note, 4);
    readonly TextButton btn = TeamButton("View", ButtonColor.Green, 2.2f, ButtonSize.Small);

    // A button that is switched off still swallows the tap.
    readonly TouchArea pendingCover = new(new(2.2f, 0.9f)) { Name = "Pending" };
    string teamId = "";

    /// <summary>
    /// A row is used again for other teams, so whatever depends on the team, the cover and the
    /// button's state included, has to be set here each time.
    /// </summary>
    public void SetData(Team teamInfo)
    {
        teamId = teamInfo.UId ?? "";
        area.Name = teamName.Text = PlayerText.Line(teamInfo.Name);
        teamBadge.Art = TeamBadges.Get(teamInfo.BadgeIndex);
        memberCount.Text = $"{teamInfo.CurrentMemberCount}/{teamInfo.MaxMemberCount}";
        var isPending = pendingCover.Active = Teams.IsPendingTeamId(teamId);
        btn.Text = isPending ? "Pending" : "View";
        btn.SetUsable(!isPending, ButtonColor.Green);
    }

    /// <summary>
    /// Without a listener above the row, the tap does nothing.
    /// </summary>
    public void OnClickJoin() => Object.GetComponentInParentRecursive<ITeamButtonListener>()?.OnClickTeamButton(teamId);

    protected override void Build()
    {
        area.Clicked = btn.Clicked = pendingCover.Clicked = OnClickJoin;
        btn.Position = new(3.35f, 0.04f);
        // As a child of the button, the cover keeps its place over it.
        btn.Add(pendingCover);
        var people = new Sprite("icon-team") { Height = 0.44f, Position = new(-2.68f, -0.26f) };
        Object.Add(area).Children.Add([new Sprite("list-row") { Size = Size }, teamBadge, teamName, people, memberCount, btn]);
    }
}
