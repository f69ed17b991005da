using QorvPlatform.Tessar.Database.MarqelServer;
using QorvPlatform.Tessar.TeamLog;

namespace QorvPlatform.Tessar;

// Founding a team. The game's hook, which takes the price, runs once for it, also when the server's answer is lost.
public sealed partial class TeamDBController
{
    /// <summary>The names of the teams that the server was asked for, until it is known what came of that.</summary>
    readonly OpenMatters unpaidTeams = new("QorvTessar_UnpaidTeams_Key_");

    /// <summary>A team that is paid for but could not be read looks like none, and the player may ask for it again.</summary>
    readonly OpenMatters paidTeams = new("QorvTessar_PaidTeams_Key_");

    /// <summary>The name of the team for which the price is held.</summary>
    readonly OpenMatters heldPrices = new("QorvTessar_HeldPrices_Key_");

    /// <summary>The name of the team that the server is being asked for.</summary>
    string? teamUnderWay;

    /// <summary>A founding got no answer, and the price is held until a reading tells what came of it.</summary>
    public bool IsTeamPriceHeld => heldPrices.IsAny;

    /// <summary>Does not ask <see cref="Tessar.BeforeCreateMyTeam"/>; the caller does.</summary>
    public async Task<DBResult<Team>> CreateMyTeamAsync(
        string teamName, string teamDesc, int badgeIndex, int minLevel, bool isClosed)
    {
        if (!IsTeamDBValid || HasTeam())
        {
            return new(IsTeamDBValid ? DBErrorCode.AlreadyHasJoinedTeam : DBErrorCode.NoInternetConnection, default);
        }

        var request = new TeamCreateRequest(Me, teamName, teamDesc, isClosed, minLevel, Me.GetTeamMetaData(Text(badgeIndex)));
        var wasOpen = unpaidTeams.Contains(teamName);
        unpaidTeams.Add(teamName);
        teamUnderWay = teamName;
        var code = (await Change(QorvTeamServerConnector.CreateTeamAsync(Me.SessionKey, request))).error;
        if (code == DBErrorCode.None)
        {
            await UpdateMyInfoAsync();
            TellOfArrival();
            Log(TeamLogAction.Create);
            unpaidTeams.Clear();
            paidTeams.Add(teamName);
            ReleaseTeamPrice();
            Me.AfterCreateMyTeam(TeamData);
        }
        else if (IsUnanswered(code))
        {
            HoldTeamPrice(teamName);
        }
        else if (!wasOpen)
        {
            unpaidTeams.Remove(teamName);
        }

        teamUnderWay = null;
        return new(code, code == DBErrorCode.None ? TeamData : default);
    }

    /// <summary>The first team in which the player is found tells whether an unanswered founding took place.</summary>
    void SettleFounding()
    {
        if (teamUnderWay != null)
        {
            return;
        }

        var isFounded = Me.Rank == MemberRank.Leader && unpaidTeams.Contains(TeamData.Name) && !paidTeams.Contains(TeamData.Name);
        unpaidTeams.Clear();
        ReleaseTeamPrice();
        if (isFounded)
        {
            paidTeams.Add(TeamData.Name!);
            Log(TeamLogAction.Create);
            Me.AfterCreateMyTeam(TeamData);
        }
    }

    void HoldTeamPrice(string teamName)
    {
        if (!IsTeamPriceHeld)
        {
            Me.HoldTeamPrice();
            heldPrices.Add(teamName);
        }
    }

    void ReleaseTeamPrice()
    {
        if (IsTeamPriceHeld)
        {
            Me.ReturnTeamPrice();
            heldPrices.Clear();
        }
    }
}
