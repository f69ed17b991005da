using QorvPlatform.Tessar.Database.MarqelServer;
using QorvPlatform.Tessar.TeamLog;

namespace QorvPlatform.Tessar;

/// <summary>Founding a team. The game's hook, which takes the price, runs once for it, also when the server's answer is lost.</summary>
/// <param name="me">The founder.</param>
/// <param name="readings">They tell whether there is a new team.</param>
/// <param name="tellTeam">Greets it.</param>
sealed class Founding(Func<Tessar> me, Readings readings, Action tellTeam)
{
    /// <summary>The names of the teams that the server was asked for, until it is known what came of that.</summary>
    readonly OpenMatters unpaid = new("QorvTessar_UnpaidTeams_Key_");

    /// <summary>A team that is paid for but could not be read looks like none, and the player may ask for it again.</summary>
    readonly OpenMatters paid = new("QorvTessar_PaidTeams_Key_");

    /// <summary>The name of the team that the server is being asked for.</summary>
    string? underWay;

    Tessar Me => me();

    Team Team => Me.Membership.Team;

    public async Task<DBErrorCode> Found(TeamCreateRequest request)
    {
        var wasOpen = unpaid.Contains(request.name);
        unpaid.Add(request.name);
        underWay = request.name;
        var result = await readings.Change(QorvTeamServerConnector.CreateTeamAsync(Me.SessionKey, request));
        if (result.error == DBErrorCode.None)
        {
            await readings.Refresh();
            Pay(request.name);
        }
        else if (result.error.IsUnanswered())
        {
            HoldPrice();
        }
        else if (!wasOpen)
        {
            unpaid.Remove(request.name);
        }

        underWay = null;
        return result.error;
    }

    /// <summary>The first team in which the player is found tells whether an unanswered founding took place.</summary>
    public void Settle()
    {
        if (underWay != null)
        {
            return;
        }

        // The price may have been held on another device.
        if (Me.Rank == MemberRank.Leader && !paid.Contains(Team.Name) && (unpaid.Contains(Team.Name) || Me.IsTeamPriceHeld))
        {
            Pay(Team.Name!);
        }
        else
        {
            unpaid.Clear();
            ReleasePrice();
        }
    }

    /// <summary>The window closes, maybe before the answer has come.</summary>
    public void Leave()
    {
        if (underWay != null)
        {
            HoldPrice();
        }
    }

    public void ReleasePrice()
    {
        if (Me.IsTeamPriceHeld)
        {
            Me.ReturnTeamPrice();
        }
    }

    /// <summary>The player is in no team. The next of that name is another one.</summary>
    public void Forget() => paid.Clear();

    void Pay(string teamName)
    {
        tellTeam();
        TeamLogHelper.SendTeamLog(TeamLogAction.Create, Team);
        unpaid.Clear();
        paid.Add(teamName);
        ReleasePrice();
        Me.AfterCreateMyTeam(Team);
    }

    void HoldPrice()
    {
        if (!Me.IsTeamPriceHeld)
        {
            Me.HoldTeamPrice();
        }
    }
}
