/*
 * Carries a tap on a member's row through to a change of rank or a kick. OnClickTeamMember opens
 * the bubble, its buttons call the OnClick methods, and AskAboutMember puts the question and sends
 * the change only after the confirming answer.
 */
using static QorvPlatform.Tessar.Ui.TeamKit;
using Question = QorvPlatform.Tessar.Ui.CommonTwoButtonPopup.Param;

namespace QorvPlatform.Tessar.Ui;

// What leaders and co-leaders do with a member.
public sealed partial class TeamInfoPopup
{
    // What the two-button popup closes with.
    const bool Red = true;
    /// <summary>
    /// Of a question's two captions the first belongs to green and the second to red. "Yes", "No"
    /// therefore acts on Green, while "Cancel", "Kick!" acts on Red.
    /// </summary>
    const bool Green = false;

    const int LongestQuotedName = 16;

    public void OnClickTeamMember(TeamMember member, Vector2 clickPos)
    {
        // The id is compared as well as the rank, because the row may hold an older rank of the
        // player than MyRank does.
        if (IsMyTeam && MyRank >= MemberRank.CoLeader && member.Rank < MyRank && member.UserId != Teams.MyData.UId)
        {
            ZNSoundHelper.Play(ClickSound);
            leaderMenu.Show(clickPos + new Vector2(0, TeamMemberListItem.Size.Y / 4), member);
        }
    }

    public void OnClickKick() => AskAboutMember(
        name => new(
            "Kick Member?",
            $"Do you want to kick\n<color=#DA329E>{name}</color> out of your\nteam for good? They will\nnot see it anymore.",
            "Cancel",
            "Kick!"),
        actsOn: Red,
        member => Teams.KickMemberAsync(member.UserId!, member.UserName));

    public void OnClickMakeCoLeader() => AskAboutMember(
        name => new("Make Co-leader", $"Make\n<color=#65207C>{name}</color> to\nCo-Leader?", "Yes", "No"),
        actsOn: Green,
        member => Teams.PromoteMemberAsync(member.UserId!));

    public void OnClickDemoteCoLeader() => AskAboutMember(
        name => new("Demote Co-leader", $"Demote \n<color=#65207C>{name}</color> from\nCo-Leader?", "Yes", "No"),
        actsOn: Green,
        member => Teams.DemoteMemberAsync(member.UserId!));

    static void Ask(Question question, bool actsOn, Func<Task> act) =>
        CommonTwoButtonPopup.Show(question, result =>
        {
            if (result == actsOn)
            {
                act().Forget();
            }
        });

    void AskAboutMember(Func<string, Question> question, bool actsOn, Func<TeamMember, Task<DBResult>> change)
    {
        // Taken before the bubble hides and kept through question and call, so the answer applies
        // to the member who was named even if Data changes.
        var member = leaderMenu.Data;
        leaderMenu.Hide();
        if (!string.IsNullOrWhiteSpace(member.UserId))
        {
            Ask(question(PlayerText.Quote(member.UserName, LongestQuotedName)), actsOn, Change);
        }

        async Task Change()
        {
            var code = (await TeamCalls.Locked(() => change(member))).error;
            // A failure also leads to a fresh reading, since the change may have been made and
            // only its answer lost.
            await (code == DBErrorCode.None ? UpdateTeamDataAndUpdateUI() : ReportAndFindOut(code));
        }
    }
}
