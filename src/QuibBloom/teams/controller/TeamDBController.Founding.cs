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
    bool isFounding;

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
        isFounding = true;
        var code = (await Change(QorvTeamServerConnector.CreateTeamAsync(Me.SessionKey, request))).error;
        if (code == DBErrorCode.None)
        {
            await Arrive(TeamLogAction.Create, source: null);
            unpaidTeams.Clear();
            paidTeams.Add(teamName);
            Me.AfterCreateMyTeam(TeamData);
        }
        else if (!wasOpen && code is not (DBErrorCode.UnknownError or DBErrorCode.ServerError))
        {
            unpaidTeams.Remove(teamName);
        }

        isFounding = false;
        return new(code, code == DBErrorCode.None ? TeamData : default);
    }

    /// <summary>The first team in which the player is found tells whether an unanswered founding took place.</summary>
    void SettleFounding()
    {
        if (isFounding)
        {
            return;
        }

        var isFounded = Me.Rank == MemberRank.Leader && unpaidTeams.Contains(TeamData.Name) && !paidTeams.Contains(TeamData.Name);
        unpaidTeams.Clear();
        if (isFounded)
        {
            paidTeams.Add(TeamData.Name!);
            Log(TeamLogAction.Create);
            Me.AfterCreateMyTeam(TeamData);
        }
    }
}
