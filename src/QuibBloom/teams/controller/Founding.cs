using QorvPlatform.Tessar.Database.MarqelServer;
using QorvPlatform.Tessar.TeamLog;

namespace QorvPlatform.Tessar;

/// <summary>
/// Founding a team. Its price is held in the wallet from the moment that the server is asked until a reading shows what came of it.
/// So it is settled once, by whichever device of the player's reads first, also when an answer is lost or the game ends.
/// </summary>
/// <param name="me">The founder.</param>
/// <param name="readings">They tell whether there is a new team.</param>
/// <param name="greet">Tells the team.</param>
sealed class Founding(Func<Tessar> me, Readings readings, Func<Task> greet)
{
    bool isUnderWay;

    Tessar Me => me();

    public async Task<DBErrorCode> Found(TeamCreateRequest request)
    {
        var wasHeld = Me.IsTeamPriceHeld;
        if (!wasHeld)
        {
            Me.HoldTeamPrice();
        }

        isUnderWay = true;
        var account = Me.MyUserId;
        var result = await readings.Change(QorvTeamServerConnector.CreateTeamAsync(Me.SessionKey, request));
        if (result.error == DBErrorCode.None)
        {
            await readings.Refresh();
        }

        isUnderWay = false;
        if (result.error == DBErrorCode.None)
        {
            // The player may have gone on with another account, whose team is another.
            if (Me.Membership.HasTeam && account == Me.MyUserId)
            {
                Complete();
            }
        }
        else if (!wasHeld && !result.error.IsUnanswered())
        {
            ReleasePrice();
        }

        return result.error;
    }

    /// <summary>The player is in a team.</summary>
    public void Settle()
    {
        if (isUnderWay || !Me.IsTeamPriceHeld)
        {
            return;
        }

        if (Me.Rank == MemberRank.Leader)
        {
            Complete();
        }
        else
        {
            ReleasePrice();
        }
    }

    public void ReleasePrice()
    {
        if (Me.IsTeamPriceHeld)
        {
            Me.ReturnTeamPrice();
        }
    }

    void Complete()
    {
        greet().Forget();
        TeamLogHelper.SendTeamLog(TeamLogAction.Create, Me.Membership.Team);
        Me.AfterCreateMyTeam(Me.Membership.Team);
    }
}
