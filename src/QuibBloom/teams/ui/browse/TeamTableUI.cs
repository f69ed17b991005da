using static QorvPlatform.Tessar.Ui.TeamKit;

namespace QorvPlatform.Tessar.Ui;

/// <summary>A tab that lists teams and opens their popups.</summary>
/// <param name="above">The room between the tabs and the list.</param>
/// <param name="below">The room under the list.</param>
public abstract class TeamTableUI(float above, float below) : TeamUIBase, ITeamButtonListener
{
    protected const int MostTeams = 100;

    protected readonly TableView tableView = SocialPanel.Table(TeamTopNodeHandler.Height + above, below);

    protected List<Team> teams = [];

    IReadOnlyList<string> shownPending = [];

    public abstract void OnClickTeamButton(string teamId);

    // Not at every reading: a row that is exchanged under a finger loses its tap.
    public override void RedrawRows()
    {
        if (shownPending != Teams.PendingTeams && !tableView.IsTouched)
        {
            tableView.RefreshAll();
        }
    }

    protected override void Build()
    {
        tableView.OnGetTotalCellItemCount += () => teams.Count;
        tableView.OnGetCellItemSize += _ => TeamListItem.Size;
        tableView.OnGetCellItem += MakeRow;
        tableView.OnReleaseCellItem += Pool.AbandonImmediate;
        Object.Add(tableView);
    }

    /// <summary>Shows the teams that it has, waits for a server to ask, and then shows those that it suggests.</summary>
    protected IEnumerator ListSuggested(Action<DBErrorCode> listed)
    {
        tableView.RefreshAll();
        yield return Wait.Until(() => Teams.IsTeamDBValid);
        var request = Teams.GetTeamListAsync(null, MostTeams);
        yield return request;
        teams = [.. request.Result.data.Teams.Take(MostTeams)];
        tableView.RefreshAll();
        listed(request.Result.error);
    }

    protected void OpenInfo(string teamId, string whereOpen) => TeamInfoPopup.OpenPopup(teamId, whereOpen, result =>
    {
        if (IsRunning)
        {
            tableView.RefreshAll();
        }

        if (result is JOIN_TYPE.PENDING)
        {
            MessageBoxAnim.Show(Literals.Messages.pending);
        }
    });

    SceneObject MakeRow(int index)
    {
        var row = Take<TeamListItem>(TeamListItem.Name, tableView.Content);
        row.SetData(teams[index]);
        shownPending = Teams.PendingTeams;
        return row.Object;
    }
}
