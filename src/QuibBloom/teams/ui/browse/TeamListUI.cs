using static QorvPlatform.Tessar.Ui.TeamKit;

namespace QorvPlatform.Tessar.Ui;

/// <summary>The join tab: the teams that the service suggests for the player's country.</summary>
public sealed class TeamListUI() : TeamTableUI(above: 0, below: 0)
{
    readonly Notice empty = new("quib-wave", "No teams yet", "Be the first, and create one!") { Active = false };
    readonly Notice failure = new("no-connection", "No connection", Literals.Messages.network_is_unstable) { Active = false };

    readonly Waiting waiting = new();
    bool isListing;

    public override void Redraw()
    {
        Activate();
        Reload();
    }

    // A reading that has got through means that the list can be had as well.
    public override void RedrawRows()
    {
        base.RedrawRows();
        if (failure.Active && Teams.IsMyInfoCurrent && !isListing)
        {
            Reload();
        }
    }

    public override void Abandon()
    {
        StopAllRoutines();
        tableView.ClearAllCells();
    }

    public override void OnClickTeamButton(string teamId)
    {
        if (Teams.IsPendingTeamId(teamId))
        {
            MessageBoxAnim.Show(Literals.Messages.pending);
        }
        else
        {
            OpenInfo(teamId, "ByTeams");
        }
    }

    protected override void Build()
    {
        base.Build();
        Object.Children.Add([empty, failure, waiting]);
        failure.Add(TeamButton("Try again", ButtonColor.Green, 4)).Clicked = () => TryAgain().Forget();
    }

    protected override void OnEnable() => Reload();

    protected override void Update() => waiting.Show(isListing && teams.Count == 0 && !failure.Active && !empty.Active);

    // The player may well have a team, and the same fault has hidden it: then this tab goes.
    async Task TryAgain()
    {
        using (ScreenLock.Hold(ScreenLock.DefaultMessage))
        {
            // The call before may still wait for an answer that never comes.
            StopAllRoutines();
            isListing = false;
            await Teams.UpdateMyInfoAsync();
        }

        // Who has waited for one answer in vain need not wait for a second.
        if (Teams.IsMyInfoCurrent && Object.ActiveInHierarchy)
        {
            if (!isListing)
            {
                Reload();
            }

            failure.Active = false;
            await Frame.Until(() => !isListing || !Object.ActiveInHierarchy);
        }

        if (Object.ActiveInHierarchy && failure.Active)
        {
            MessageBoxAnim.Show(Literals.Messages.network_is_unstable);
        }
    }

    void Reload()
    {
        StopAllRoutines();
        isListing = true;
        StartRoutine(ListSuggested(code =>
        {
            isListing = false;
            failure.Active = code != DBErrorCode.None;
            empty.Active = !failure.Active && teams.Count == 0;
        }));
    }
}
