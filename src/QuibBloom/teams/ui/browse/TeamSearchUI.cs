/*
 * Lists teams that match a typed name, or suggested ones, in the table that it inherits from
 * TeamTableUI. A search goes through TeamCalls.Locked, while the suggestions run as a routine
 * through ListSuggested; both fill teams and end in ShowOutcome. The hint to find friends shows
 * whenever the list has nothing in it.
 */
using static QorvPlatform.Tessar.Ui.TeamKit;

namespace QorvPlatform.Tessar.Ui;

/// <summary>The search tab: teams by name, or the suggested ones.</summary>
public sealed class TeamSearchUI() : TeamTableUI(above: BarHeight, below: BarHeight)
{
    /// <summary>
    /// Used twice, as the room above the list for the search bar and below it for the button.
    /// </summary>
    const float BarHeight = 1.35f;

    /// <summary>Room for the id that a team's popup copies, which the server finds as well.</summary>
    const int LongestSearch = 64;

    readonly TextField searchText = new(8.05f, "Search by name") { Limit = LongestSearch };
    readonly IconButton searchButton = new("icon-search") { Name = "Search", Sound = ClickSound };
    readonly TextButton showButton = TeamButton("Suggested teams", ButtonColor.Blue, 6.4f);
    readonly Notice suggestion =
        new("quib-idle", "Find your friends", "Type part of their team's name,\nor see the suggested teams.");

    public override void Redraw() => Abandon();

    /// <summary>
    /// Redraw does just this, so the tab starts empty. The teams are emptied before RefreshAll,
    /// because the table takes its row count from them.
    /// </summary>
    public override void Abandon()
    {
        StopAllRoutines();
        teams = [];
        tableView.RefreshAll();
        suggestion.Active = true;
    }

    public override void OnClickTeamButton(string teamId) => OpenInfo(teamId, "BySearch");

    public void OnClickSearch()
    {
        if (PlayerText.IsTooShort(searchText.Text))
        {
            MessageBoxAnim.Show(Literals.Messages.three_characters_needed);
        }
        else
        {
            Search(searchText.Text.Trim()).Forget();
        }
    }

    public void OnClickShow()
    {
        // Stops a listing that is still under way, so that two of them do not both write teams.
        StopAllRoutines();
        StartRoutine(ListSuggested(ShowOutcome));
    }

    /// <summary>The server is asked only when the player says so, not at each letter.</summary>
    public void OnInputFieldChanged(string text)
    {
    }

    protected override void Build()
    {
        base.Build();
        searchText.Changed = OnInputFieldChanged;
        searchText.Submitted = _ => OnClickSearch();
        searchButton.Clicked = OnClickSearch;
        showButton.Clicked = OnClickShow;
        var bar = new Stack(Axis.Horizontal, 0.1f) { Children = { searchText, searchButton } };
        Object.Children.Add(
            [suggestion, SocialPanel.AtTop(TeamTopNodeHandler.Height + 0.62f, bar), SocialPanel.AtBottom(0.6f, showButton)]);
    }

    async Task Search(string name)
    {
        // A listing of suggestions that ended later would replace the teams found here, so it is
        // stopped first.
        StopAllRoutines();
        var found = await TeamCalls.Locked(() => Teams.SearchTeamAsync(name, null, MostTeams));
        teams = found.data.Teams;
        tableView.RefreshAll(resetPos: true);
        ShowOutcome(found.error);
        // A failed call may leave the list empty too, and ShowOutcome has already passed its code
        // on. Only a success can say that nothing matches.
        if (found.error == DBErrorCode.None && teams.Count == 0)
        {
            MessageBoxAnim.Show("No Results!");
        }
    }

    void ShowOutcome(DBErrorCode code)
    {
        suggestion.Active = teams.Count == 0;
        TeamCalls.Report(code, Literals.Messages.network_is_unstable);
    }
}
