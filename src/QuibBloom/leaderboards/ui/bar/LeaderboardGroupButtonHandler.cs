/*
 * Builds the group tabs and the subgroup tabs under them, and keeps one of each switched on. Init
 * finds the listener among the parents, files the tabs by group and subgroup, and ends in
 * InitExternal, which sets the starting pair. A tap redraws the bar first and tells the listener
 * afterwards, while InitExternal redraws without telling anyone, so it loads no list. The lookups
 * throw for a group or subgroup that was not filed, so Init must come first and the group asked
 * for must be a supported one.
 */
using QorvPlatform.Tessar.Ui;

namespace QorvPlatform.Strevik.Template;

/// <summary>The two rows of tabs over the list. Its origin is the middle of its upper edge.</summary>
public sealed class LeaderboardGroupButtonHandler : Component
{
    /// <summary>
    /// The table of rows takes this height as its upper margin, so a change here moves the list as
    /// well.
    /// </summary>
    public const float Height = 2.45f;

    const float GrooveRim = 0.14f;

    static readonly Vector2 GroupSize = new(3.02f, 1.15f);
    static readonly Vector2 SubGroupSize = new(2.7f, 0.86f);

    readonly Dictionary<Group, GroupButton> groupBtns = [];
    readonly Dictionary<SubGroup, SubGroupButton> subGroupBtns = [];
    readonly Label friendsCaption = new("You and your friends, by stars", Lettering.Note);
    readonly Sprite subGroupGroove = new("well") { Size = new(2 * SubGroupSize.X + GrooveRim, SubGroupSize.Y + GrooveRim / 2) };
    GroupButton? currentGroupBtn;
    SubGroupButton? currentSubGroupBtn;
    ILeaderboardGroupButtonListener? listener;

    /// <summary>Only the first call counts.</summary>
    public void Init(Group groupType, SubGroup subGroupType, IReadOnlyList<Group> supportGroupTypes)
    {
        if (listener != null)
        {
            return;
        }

        listener = Object.GetComponentInParentRecursive<ILeaderboardGroupButtonListener>();
        foreach (var btn in Object.GetAll<GroupButton>(includeInactive: true))
        {
            // An unsupported group is hidden and, since the second test is then skipped, not filed
            // either; a second tab for the same group is hidden too.
            btn.Active = supportGroupTypes.Contains(btn.GroupType) && groupBtns.TryAdd(btn.GroupType, btn);
            btn.Clicked = () => OnClickGroupBtn(btn);
            btn.Init();
        }

        foreach (var btn in Object.GetAll<SubGroupButton>(includeInactive: true))
        {
            subGroupBtns.TryAdd(btn.SubGroupType, btn);
            btn.Clicked = () => OnClickSubGroupBtn(btn);
            btn.Init();
        }

        InitExternal(groupType, subGroupType, supportGroupTypes);
    }

    public void InitExternal(Group groupType, SubGroup subGroupType, IReadOnlyList<Group> supportGroupTypes)
    {
        RedrawSubGroupButtons(groupType);
        RedrawToggles(groupType, subGroupType);
    }

    public void RedrawSubGroupButtons(Group groupType)
    {
        // Friends offers no subgroups, so both lower tabs and their groove go and the caption
        // takes their place.
        var offered = GetGroupButton(groupType).SupportSubGroupTypes;
        foreach (var (subGroup, btn) in subGroupBtns)
        {
            btn.Active = offered.Contains(subGroup);
        }

        subGroupGroove.Active = offered.Count > 0;
        friendsCaption.Active = groupType == Group.Friends;
    }

    public void RedrawToggles(Group groupType, SubGroup subType)
    {
        // The old tab goes off before the new one goes on; the other way round, choosing the same
        // tab again would leave it off.
        currentGroupBtn?.SetToggle(false);
        currentGroupBtn = GetGroupButton(groupType);
        currentGroupBtn.SetToggle(true);
        currentSubGroupBtn?.SetToggle(false);
        // The subgroup is looked up even when its tabs are hidden, as under Friends, so the
        // default one must be filed as well.
        currentSubGroupBtn = GetSubGroupButton(subType);
        currentSubGroupBtn.SetToggle(true);
    }

    public GroupButton GetGroupButton(Group groupType) => groupBtns[groupType];

    public SubGroupButton GetSubGroupButton(SubGroup subGroupType) => subGroupBtns[subGroupType];

    public void OnClickGroupBtn(GroupButton btn)
    {
        ExternalFunctionsDelegate.PlayButtonClickSound();
        RedrawSubGroupButtons(btn.GroupType);
        RedrawToggles(btn.GroupType, btn.DefaultSubGroupType);
        listener?.OnClickGroupButton(btn);
    }

    public void OnClickSubGroupBtn(SubGroupButton btn)
    {
        ExternalFunctionsDelegate.PlayButtonClickSound();
        // The group stays as it is, so the offered subgroups need no redrawing. Init has set the
        // current group tab by the time one can be tapped.
        RedrawToggles(currentGroupBtn!.GroupType, btn.SubGroupType);
        listener?.OnClickSubGroupButton(btn);
    }

    protected override void Build()
    {
        var groups = new Stack(Axis.Horizontal, 0.08f) { Y = -GroupSize.Y / 2 };
        groups.Add(new GroupButton(Group.Players, "Players", "star", GroupSize));
        groups.Add(new GroupButton(Group.Team, "Teams", "bdg_leaderboard", GroupSize));
        groups.Add(new GroupButton(Group.Friends, "Friends", "img_heart", GroupSize) { SupportSubGroupTypes = [] });
        var subGroups = subGroupGroove.Add(new Stack(Axis.Horizontal));
        subGroups.Add(new SubGroupButton(SubGroup.Local, "ranks-local", SubGroupSize));
        subGroups.Add(new SubGroupButton(SubGroup.Global, "ranks-global", SubGroupSize));
        // The middle of what is left below the group tabs, (1.15 + 2.45) / 2 = 1.8 down, and 0.035
        // lower for the rim.
        subGroupGroove.Y = friendsCaption.Y = -(GroupSize.Y + Height) / 2 - GrooveRim / 4;
        var sill = new Sprite("tab-sill") { Width = SocialPanel.InnerWidth, Y = -GroupSize.Y };
        Object.Children.Add([groups, sill, subGroupGroove, friendsCaption]);
    }
}
