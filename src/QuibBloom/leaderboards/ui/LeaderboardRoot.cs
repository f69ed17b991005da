/*
 * Joins the tabs, the ranked list, the state indicator and the team bubble, and is the listener
 * that the tabs, the rows and the list look for among their parents. A tapped tab redraws its bar
 * first and then calls in here, where ChangeLeaderboard has the list handler load the group; the
 * handler reports its state back, which goes on to the indicator. SetInitPage moves only the tabs
 * and Refresh loads only the list, both from the same remembered group. Init has to run before
 * SetInitPage, which looks up tabs that Init collects.
 */
using QorvModule.ResourceCacheSystem;
using QorvPlatform.Tessar.Ui;

namespace QorvPlatform.Strevik.Template;

/// <summary>The leaderboard screen: tabs, one ranked list at a time, and a bubble that leads to a tapped row's team.</summary>
public sealed class LeaderboardRoot
    : Component, ILeaderboardGroupButtonListener, ILeaderboardItemClickListener, ILeaderboardStateListener
{
    /// <summary>The chosen group outlasts a closing; every opening starts with this part of it.</summary>
    const SubGroup currentSubGroup = SubGroup.Local;

    readonly LeaderboardGroupButtonHandler groupBtnHandler = new();
    readonly HoverBubble showTeamBubble = new();
    readonly LeaderboardHandler leaderboard = new();
    readonly LeaderboardStateIndicator stateIndicator = new();
    Group currentGroup = Group.Players;

    public IReadOnlyList<Group> SupportGroupTypes { get; init; } = [Group.Players, Group.Team, Group.Friends];

    /// <summary>Load phase: before the first scene.</summary>
    public static void PrepareResources() =>
        SpriteCacheHelper.InitializeManually(ResourcesCacheHelper.Load<SpriteCacheScriptable>("CommonResourcesSCS"));

    public void Init()
    {
        stateIndicator.Init();
        groupBtnHandler.Init(Group.Players, SubGroup.Local, SupportGroupTypes);
    }

    public void Refresh()
    {
        leaderboard.Abandon();
        // Renewing a list that already shows carries its scroll offset over to the new table, so
        // the jump to the top has to come before Redraw.
        leaderboard.ShowFirstItem();
        leaderboard.Redraw(currentGroup, currentSubGroup);
    }

    public void SetInitPage() => groupBtnHandler.InitExternal(currentGroup, currentSubGroup, SupportGroupTypes);

    public void ChangeLeaderboard(Group groupType, SubGroup subGroupType)
    {
        // The subgroup is compared with the constant Local, so a request for Global stops a
        // running load and clears the indicator even when the group stays the same.
        if (groupType != currentGroup || subGroupType != currentSubGroup)
        {
            leaderboard.Abandon();
        }

        showTeamBubble.HideImmediatly();
        currentGroup = groupType;
        leaderboard.Redraw(groupType, subGroupType);
    }

    /// <summary>Stops waiting for a list, and puts the bubble away, which lies outside the panel.</summary>
    public void Abandon()
    {
        leaderboard.Abandon();
        showTeamBubble.HideImmediatly();
    }

    public void OnClickGroupButton(GroupButton btn) => ChangeLeaderboard(btn.GroupType, btn.DefaultSubGroupType);

    public void OnClickSubGroupButton(SubGroupButton btn) => ChangeLeaderboard(currentGroup, btn.SubGroupType);

    public void OnClickLeaderboardItem(StrevikItemData? data, Vector2 pos)
    {
        // Null data, or a person without a team, yields no id, and then no bubble is shown.
        var teamId = (data as StrevikPersonItemData)?.TeamId ?? (data as StrevikTeamItemData)?.TeamId;
        if (!string.IsNullOrEmpty(teamId))
        {
            showTeamBubble.ShowWithData(pos, teamId);
        }
    }

    /// <summary>
    /// Ranks count from 1 and the table's rows from 0, so rank 1 scrolls to row 0.
    /// </summary>
    public void OnClickMyLeaderboardItem(StrevikItemData data, Vector2 pos) => leaderboard.ScrollToItem(data.Rank - 1);

    public void OnChangeLeaderboardState(LeaderboardState state) => stateIndicator.ChangeState(state);

    public void OnClickShowTeamBubble(object? data) => ExternalFunctionsDelegate.ShowTeamInfoPopup(data as string);

    protected override void Build()
    {
        Object.Children.Add(leaderboard);
        Object.Children.Add(SocialPanel.AtTop(0, groupBtnHandler.Object));
        Object.Children.Add(stateIndicator);
        Object.Children.Add(showTeamBubble);
    }

    protected override void OnEnable() => showTeamBubble.OnClickBubble += OnClickShowTeamBubble;

    protected override void OnDisable() => showTeamBubble.OnClickBubble -= OnClickShowTeamBubble;
}
