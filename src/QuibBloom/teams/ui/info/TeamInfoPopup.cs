using static QorvPlatform.Tessar.Ui.TeamKit;

namespace QorvPlatform.Tessar.Ui;

/// <summary>What a team's popup closes with when the player has left it, asked to join it, or joined it.</summary>
public enum JOIN_TYPE
{
    NONE,
    PENDING,
    JOIN,
}

/// <summary>One team with its members, and the buttons that fit what the player is to it.</summary>
[Template(Name)]
public sealed partial class TeamInfoPopup : BasePopupHandler, ITeamMemberClickListener
{
    public const string Name = "TeamInfoPopup";

    const float TableHeight = 7.9f;

    readonly TeamInfoHolder teamInfoHolder = TeamInfoHolder.Card(TeamMemberListItem.Size.X);
    readonly TableView tableView = new(TeamMemberListItem.Size with { Y = TableHeight }) { Spacing = new(0.04f) };
    readonly SceneObject notMemberBtnGroup = new("Visitor");
    readonly Stack memberBtnGroup = new(Axis.Horizontal, 0.3f);
    readonly TextButton editBtn = TeamButton("Edit", ButtonColor.Green, 3.6f);
    readonly TextButton joinBtn = TeamButton("Join", ButtonColor.Orange, 4.6f);
    readonly TextButton leaveButton = TeamButton("Leave", ButtonColor.Pink, 3.6f);
    HoverBubble leaderMenu = null!;
    List<TeamMember> members = [];
    string teamId = "";
    Team teamInfo;
    (bool IsMine, bool IsPending) shown;

    public string whereOpen { get; private set; } = "";

    protected override bool HandleClickOutside => false;

    bool IsMyTeam => teamId == Teams.MyData.TeamId;

    /// <summary>Reads the team first; when that fails nothing opens and <paramref name="onClose"/> is not called.</summary>
    public static void OpenPopup(string? teamId, string whereOpen, Action<JOIN_TYPE?>? onClose)
    {
        ReadAndOpen().Forget();

        async Task ReadAndOpen()
        {
            var read = await TeamCalls.Locked(() => Teams.GetTeamInfoAsync(teamId));
            TeamCalls.Report(
                read.error,
                read.error == DBErrorCode.NotExistTeamID ? Literals.Messages.team_is_gone : Literals.Messages.network_is_unstable);
            if (read.error == DBErrorCode.None)
            {
                Popup.Open(Name, new Param(read.data, whereOpen), onClose, PopupUtility.Show);
            }
        }
    }

    public override void OnWillEnter(object? param)
    {
        base.OnWillEnter(param);
        (teamInfo, whereOpen) = (Param)param!;
        teamId = teamInfo.UId ?? "";
        UpdatePopup();
        tableView.Offset = 0;

        // Nobody announces a promotion or an edit, and both the bubble and the form go by what the controller knows.
        if (IsMyTeam)
        {
            Teams.UpdateMyInfoAsync().Forget();
        }
    }

    public override void OnWillLeave()
    {
        base.OnWillLeave();
        leaderMenu.Hide();
        tableView.ClearAllCells();
    }

    public void UpdatePopup()
    {
        var isPending = Teams.IsPendingTeamId(teamId);
        shown = (IsMyTeam, isPending);
        memberBtnGroup.Active = IsMyTeam;
        notMemberBtnGroup.Active = !IsMyTeam && Teams.IsOpen;
        joinBtn.Text = isPending ? "Pending" : "Join";
        joinBtn.SetUsable(!isPending, ButtonColor.Orange);
        UpdateTeamInfo();
    }

    public void UpdateTeamInfo()
    {
        teamInfoHolder.Setup(teamInfo);
        members = [.. (teamInfo.Members ?? []).Values.Order(Comparer<TeamMember>.Create(TeamMemberExtension.Compare))];
        editBtn.Active = members.Exists(member => member.UserId == Teams.MyData.UId && member.Rank > MemberRank.Member);
        tableView.RefreshAll();
    }

    /// <summary>Shows what is known, and reads the rest behind the screen: the player has waited for one answer already.</summary>
    public async Task UpdateTeamDataAndUpdateUI()
    {
        ShowNewer(Teams.TeamData);
        if (await Teams.GetTeamInfoAsync(teamId) is { error: DBErrorCode.None, data: var newer })
        {
            ShowNewer(newer);
        }
    }

    public void OnClickEdit() => TeamEditPopup.Show(isSaved =>
    {
        if (isSaved)
        {
            ShowNewer(Teams.TeamData);
        }
    });

    protected override void Build()
    {
        editBtn.Clicked = OnClickEdit;
        joinBtn.Clicked = OnClickJoin;
        leaveButton.Clicked = OnClickLeave;
        tableView.OnGetTotalCellItemCount += () => members.Count;
        tableView.OnGetCellItemSize += _ => TeamMemberListItem.Size;
        tableView.OnGetCellItem += MakeRow;
        tableView.OnReleaseCellItem += Pool.AbandonImmediate;
        memberBtnGroup.Children.Add([leaveButton, editBtn]);
        notMemberBtnGroup.Children.Add(joinBtn);
        tableView.Add(new MeltingEdges(tableView, Color.Lerp(Palette.Paper, Palette.Cream, 0.4f), Palette.Cream));
        AddPanel("Team Info", 10, teamInfoHolder, tableView, memberBtnGroup, notMemberBtnGroup).RowSpacing = 0.2f;
        leaderMenu = new(this);
        Object.Add(leaderMenu.Object);
    }

    protected override void OnEnable() => TeamDBController.OnMyDataValueChanged.AddListener(OnMyDataChanged);

    protected override void OnDisable() => TeamDBController.OnMyDataValueChanged.RemoveListener(OnMyDataChanged);

    // While it shows, the bubble is not among the popup's children.
    protected override void OnDestroy()
    {
        base.OnDestroy();
        leaderMenu.Object.Destroy();
    }

    SceneObject MakeRow(int index)
    {
        var row = Take<TeamMemberListItem>(TeamMemberListItem.Name, tableView.Content);
        row.SetData(index, members[index]);
        return row.Object;
    }

    // A leader may accept, promote or kick the player while they are looking.
    void OnMyDataChanged(User me, Team team)
    {
        var newer = team.UId == teamId ? team : teamInfo;
        if (!IsActivePopup() || tableView.IsTouched || (newer == teamInfo && shown == (IsMyTeam, Teams.IsPendingTeamId(teamId))))
        {
            return;
        }

        teamInfo = newer;
        UpdatePopup();
        if (!IsMyTeam && teamInfo.Members?.ContainsKey(me.UId ?? "") == true)
        {
            UpdateTeamDataAndUpdateUI().Forget();
        }
    }

    void ShowNewer(Team newer)
    {
        if (IsActivePopup() && newer.UId == teamId)
        {
            teamInfo = newer;
            UpdateTeamInfo();
        }
    }

    /// <param name="teamInfo">With its members.</param>
    /// <param name="zone">Where it was opened: "ByTeams", "BySearch" or "ByLeaderboard".</param>
    public sealed record Param(Team teamInfo, string zone);
}
