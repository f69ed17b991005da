/*
 * Draws one member in the team's table and reports taps on the row. Build creates the controls
 * once, and SetData refills them for each member the row stands for, so it needs Build to have
 * run. A tap looks up through the row's parents for an ITeamMemberClickListener and hands it the
 * current member with the row's position, so the row needs no reference to its popup.
 */
using static QorvPlatform.Tessar.Ui.TeamKit;

namespace QorvPlatform.Tessar.Ui;

public interface ITeamMemberClickListener
{
    void OnClickTeamMember(TeamMember member, Vector2 clickPos);
}

/// <summary>
/// A negative result puts the first member ahead: levels 30 and 20 give 20 - 30 = -10. Subtracting
/// as long and saturating keeps the sign right where an int difference would wrap. Members equal in
/// both numbers give 0.
/// </summary>
public static class TeamMemberExtension
{
    /// <summary>The higher level first, then the one who has helped more.</summary>
    public static int Compare(this TeamMember me, TeamMember other) => me.Level != other.Level
        ? int.CreateSaturating((long)other.Level - me.Level)
        : int.CreateSaturating((long)other.HelpCount - me.HelpCount);
}

/// <summary>A member's row: place, name, office, lives given and level.</summary>
[Template(Name)]
public sealed class TeamMemberListItem : Recycler
{
    public const string Name = "Tessar_TeamMemberListItem";

    public static readonly Vector2 Size = new(8.8f, 1.4f);

    const float TextLeft = -3.2f;

    readonly TouchArea area = new(Size);
    readonly Sprite bg = new() { Size = Size };
    readonly Label rank =
        new("", Lettering.Heading with { Fill = Palette.FaintInk }) { Position = new(-3.8f, 0.06f), MaxWidth = 0.8f };
    readonly Label memberName = PlainAt(TextLeft, 0, Lettering.Heading with { Size = 0.52f }, 4.4f);
    readonly JobPositionTag jobPositionTag = new() { Position = new(TextLeft, -0.2f) };
    Label helpCount = null!;
    Label level = null!;
    TeamMember memberData;

    public void SetData(int index, TeamMember member)
    {
        // Kept for the tap handler, which is connected once and reads this field when tapped; a
        // reused row thus reports its present member.
        memberData = member;
        Object.Subject = member.UserId;
        jobPositionTag.Initialize(member.Rank);
        // The index counts from zero, so the first row shows 1.
        rank.Text = $"{index + 1}";
        area.Name = memberName.Text = PlayerText.Line(member.UserName);
        // Goes by the tag's state, so Initialize has to come first. The name moves up to make room
        // for an office and otherwise sits near the middle.
        memberName.Y = jobPositionTag.Active ? 0.28f : 0.06f;
        helpCount.Text = $"{member.HelpCount}";
        level.Text = $"{member.Level}";
        bg.Image = member.UserId == Teams.MyData.UId ? "team_member_you_list_bg_scale" : "team_member_list_bg_scale";
    }

    protected override void Build()
    {
        Object.Add(area).Children.Add([bg, rank, memberName, jobPositionTag]);
        helpCount = AddNumber("Helps", 2, Palette.Crimson);
        level = AddNumber("Level", 3.5f, Palette.GoodInk);
        // Without a listener among the parents, a tap does nothing.
        area.Clicked = () =>
            Object.GetComponentInParentRecursive<ITeamMemberClickListener>()?.OnClickTeamMember(memberData, bg.WorldPosition);
    }

    /// <summary>
    /// Adds a fixed caption with an empty number below it, and returns only the number, which
    /// SetData fills.
    /// </summary>
    Label AddNumber(string caption, float x, Color ink)
    {
        area.Add(new Label(caption, Lettering.Note with { Size = 0.3f }) { Position = new(x, 0.36f) });
        return area.Add(new Label("", new TextStyle(0.54f, ink)) { Position = new(x, -0.09f), MaxWidth = 1.3f });
    }
}

/// <summary>Names a member's office; an ordinary member has none.</summary>
public sealed class JobPositionTag : Stack
{
    readonly Sprite leaderBadge = new("emblem-crown") { Height = 0.48f };
    readonly Label label = new("", new TextStyle(0.36f, Palette.Purple));

    public JobPositionTag() : base(Axis.Horizontal, 0.08f)
    {
        Pivot = 0;
        Children.Add([leaderBadge, label]);
    }

    public void Initialize(MemberRank rank)
    {
        Active = rank > MemberRank.Member;
        // The player sees the enum member's own name, so renaming one changes the text on the
        // screen.
        label.Text = $"{rank}";
        leaderBadge.Active = rank == MemberRank.Leader;
        // Runs last because the crown shows only for the leader, and the label's place depends on
        // whether it does.
        Arrange();
    }
}
