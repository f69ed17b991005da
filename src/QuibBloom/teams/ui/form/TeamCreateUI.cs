/*
 * Takes a new team from the typed form to the server. Redraw binds the edit form to this tab and
 * puts the current price on the button. A tap runs OnClickCreate, which checks the name's length,
 * then the controller's own conditions, then that the player has a user name, before CreateTeam
 * filters the words and sends the request. Whether it worked is judged by Teams.HasTeam() and not
 * by the returned code, because an answer can get lost after the team was made.
 */
using static QorvPlatform.Tessar.Ui.TeamKit;

namespace QorvPlatform.Tessar.Ui;

/// <summary>The create tab. What is typed stays while the player looks at the other tabs.</summary>
public sealed class TeamCreateUI : TeamUIBase, ITeamEditListener
{
    const int StartingBadges = 45;

    readonly TeamEditHolder teamEditHolder = new(canRename: true);
    readonly TextButton createButton = TeamButton("", ButtonColor.Orange, 6.4f, ButtonSize.Large);
    readonly IconText createButtonTM = new(Lettering.Outlined(0.8f, Palette.Rust), 5.4f) { Y = 0.13f };

    public override void Redraw()
    {
        Activate();
        teamEditHolder.Setup(this);
        createButtonTM.Text = Teams.GetTeamCreatePriceText();
    }

    public override void Abandon()
    {
    }

    public void OnChangedTeamName(string str)
    {
    }

    public void OnChangedDescription(string str)
    {
    }

    public async Task OnClickCreate()
    {
        if (PlayerText.IsTooShort(teamEditHolder.teamData.Name))
        {
            MessageBoxAnim.Show(Literals.Messages.name_too_short);
        }
        else if (!Teams.GetTessar().BeforeCreateMyTeam(out var failMessage))
        {
            TeamCalls.ReportRefusal(failMessage);
        }
        else if (Teams.IsMyUserExist() || await InputNamePopup.ShowAsync() is { Length: > 0 })
        {
            await CreateTeam(teamEditHolder.teamData);
        }
    }

    public async Task CreateTeam(Team teamData)
    {
        if (!TeamEditHolder.PassesFilter(teamData))
        {
            return;
        }

        var code = await TeamCalls.Locked(() => Found(teamData));
        if (Teams.HasTeam())
        {
            // Clears the typed name and texts, so that the tab does not offer the team just
            // founded when it is opened again.
            teamEditHolder.UpdateInfoToDefault();
            Deactivate();
            return;
        }

        // Whether the server has the player in another team or only waiting for one, a reading has to tell.
        var isKnown = code != DBErrorCode.None && (code != DBErrorCode.AlreadyHasJoinedTeam || Teams.IsMyInfoCurrent);
        // A code of None without a team, or AlreadyHasJoinedTeam on stale information, is reported
        // as UnknownError. AlreadyHasJoinedTeam on current information that shows no team leaves a
        // waiting request as the reason, and gets that message.
        TeamCalls.Report(
            isKnown ? code : DBErrorCode.UnknownError,
            isKnown && code == DBErrorCode.AlreadyHasJoinedTeam ? Literals.Messages.pending_request : null);
    }

    static async Task<DBErrorCode> Found(Team team)
    {
        var name = (team.Name ?? "").Trim();
        var result = await Teams.CreateMyTeamAsync(
            name, team.Description ?? "", team.BadgeIndex, team.MinLevel, team.IsClosed);

        // Only the answer may have been lost, now or at an earlier try, or the new team could not be read back.
        if (!Teams.HasTeam())
        {
            await Teams.UpdateMyInfoAsync();
        }

        return result.error;
    }

    protected override void Build()
    {
        createButton.Name = "Create";
        createButton.Clicked = () => OnClickCreate().Forget();
        createButton.Add(createButtonTM);
        Object.Add(new Stack(Axis.Vertical, 0.6f) { Y = -1.3f, Children = { teamEditHolder, createButton } });
    }

    protected override void Awake()
    {
        // The badge has to be picked before Redraw, which paints whatever teamData holds at that
        // moment.
        teamEditHolder.teamData.BadgeIndex = Chance.Source.Next(StartingBadges);
        Redraw();
    }
}
