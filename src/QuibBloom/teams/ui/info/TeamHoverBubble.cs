/*
 * Offers actions on one member next to the tapped row. Show stores the member, chooses the buttons
 * from both ranks and only then appears. The clicks go straight to the popup's handlers, which
 * read Data to learn whom they concern.
 */
using static QorvPlatform.Tessar.Ui.TeamKit;

namespace QorvPlatform.Tessar.Ui;

/// <summary>What the player may do with a member of lower rank.</summary>
public sealed class HoverBubble(TeamInfoPopup popup) : HoverBubbleBase
{
    const float ButtonWidth = 4.6f;

    readonly TextButton kick = TeamButton("Kick", ButtonColor.Pink, ButtonWidth, ButtonSize.Small);
    readonly TextButton makeCoLeader = TeamButton("Make Co-leader", ButtonColor.Green, ButtonWidth, ButtonSize.Small);
    readonly TextButton demoteCoLeader = TeamButton("Demote Co-leader", ButtonColor.Blue, ButtonWidth, ButtonSize.Small);

    public TeamMember Data { get; set; }

    protected override Blockers Blockers => UIBlocker.All;

    public void Show(Vector2 pos, TeamMember data)
    {
        Init(pos);
        Data = data;
        UpdateUI(data);
        DoAppear();
    }

    protected override void Build()
    {
        base.Build();
        rows.Children.Add([makeCoLeader, demoteCoLeader, kick]);
        kick.Clicked = popup.OnClickKick;
        makeCoLeader.Clicked = popup.OnClickMakeCoLeader;
        demoteCoLeader.Clicked = popup.OnClickDemoteCoLeader;
    }

    void UpdateUI(TeamMember target)
    {
        // Kick needs a strictly lower rank, so co-leaders cannot kick each other. Promoting and
        // demoting are for the leader only, and never show together because they need different
        // target ranks.
        kick.Active = MyRank >= MemberRank.CoLeader && MyRank > target.Rank;
        makeCoLeader.Active = MyRank == MemberRank.Leader && target.Rank == MemberRank.Member;
        demoteCoLeader.Active = MyRank == MemberRank.Leader && target.Rank == MemberRank.CoLeader;
    }
}
