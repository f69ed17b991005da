using QorvPlatform.Tessar.Database.MarqelServer;
using QorvPlatform.Tessar.TeamLog;

namespace QorvPlatform.Tessar;

/// <summary>
/// Who comes in and who goes is the leaders' decision. The team hears of it in the chat, also when the server's answer was lost.
/// </summary>
/// <param name="me">The player, who is one of them.</param>
/// <param name="readings">They show what has become of somebody.</param>
/// <param name="outbox">On its way to the team.</param>
/// <param name="chat">It shows what the team has read already.</param>
sealed class Decisions(Func<Tessar> me, Readings readings, Outbox outbox, TeamChat chat)
{
    /// <summary>Those of which it is not known whether the server has carried them out, or not told yet.</summary>
    readonly OpenMatters open = new("QorvTessar_OpenDecisions_Key_");

    enum Verdict
    {
        Accept,
        Decline,
        Kick,
    }

    Tessar Me => me();

    public Task<DBResult> Kick(string memberId, string? memberName) => Decide(
        new(Verdict.Kick, Me.MyTeamId, memberId, memberName, default),
        QorvTeamServerConnector.DeleteTeamMemberAsync(Me.SessionKey, new(Me, memberId, kicked: true)));

    /// <summary>The request leaves the chat unless it can still be answered.</summary>
    public async Task<DBResult> Accept(ChatMessage request)
    {
        var result = await Decide(DecisionOn(request, Verdict.Accept), QorvTeamServerConnector.UpdateTeamMemberRankAsync(
            Me.SessionKey, new(Me, request.SenderId, MemberRank.Member)));
        if (result.error is DBErrorCode.NotExistUserID or DBErrorCode.AlreadyHasJoinedTeam)
        {
            Answer(request, isAccepted: false);
        }

        return result;
    }

    /// <inheritdoc cref="Accept"/>
    /// <returns><c>AlreadyHasJoinedTeam</c> for somebody who has been accepted meanwhile.</returns>
    public async Task<DBResult> Decline(ChatMessage request)
    {
        var mayHaveAccepted = open.All.Any(note => Read(note) is { Verdict: Verdict.Accept } one && one.UserId == request.SenderId);
        var note = Note(DecisionOn(request, Verdict.Decline));
        var result = await readings.Change(Refuse());
        if (result.error.IsUnanswered() && !QorvTeamServerConnector.Line.IsBusy)
        {
            // Only this tells what came of it, and to refuse somebody twice does no harm.
            result = await readings.Change(Refuse());
        }

        if (result.error.IsUnanswered())
        {
            return result;
        }

        open.Remove(note);
        if (result.error == DBErrorCode.NotAwaitingUser)
        {
            await readings.Refresh();
            result = new(
                !readings.IsCurrent ? DBErrorCode.UnknownError
                : IsMember(request.SenderId) ? DBErrorCode.AlreadyHasJoinedTeam
                : DBErrorCode.None);
        }

        if (result.error == DBErrorCode.AlreadyHasJoinedTeam && mayHaveAccepted)
        {
            Welcome(request);
        }
        else if (result.error == DBErrorCode.AlreadyHasJoinedTeam)
        {
            // The leader who has let them in tells the team so.
            Answer(request, isAccepted: true);
        }
        else if (result.error == DBErrorCode.None)
        {
            Answer(request, isAccepted: false);
            TeamLogHelper.SendTeamLog(TeamLogAction.Decline, Me.Membership.Team);
        }

        return result;

        Task<DBResult> Refuse() => QorvTeamServerConnector.RefuseJoinAsync(Me.SessionKey, new(Me.MyTeamId, request.SenderId));
    }

    /// <summary>The team shows what has become of them, and the chat what others have told already.</summary>
    public void Settle()
    {
        if (readings.IsChanging || !readings.IsCurrent || !QorvChatServerConnector.HasChatLog(Me.MyTeamId))
        {
            return;
        }

        foreach (var note in open.All)
        {
            open.Remove(note);
            if (Read(note) is { } decision && IsCarriedOut(decision))
            {
                Tell(decision);
            }
        }
    }

    static Decision? Read(string note) => SimpleJsonConverter.Deserialize<Decision>(note);

    Decision DecisionOn(ChatMessage request, Verdict verdict) =>
        new(verdict, Me.MyTeamId, request.SenderId ?? "", request.Sender, request.SendTime);

    /// <summary>The latest about somebody is the one that counts.</summary>
    string Note(Decision decision)
    {
        var note = SimpleJsonConverter.Serialize(decision);
        foreach (var older in open.All.Where(older => older != note && Read(older)?.UserId == decision.UserId))
        {
            open.Remove(older);
        }

        open.Add(note);
        return note;
    }

    /// <summary>Awaits what the server does about somebody, and tells the team.</summary>
    async Task<DBResult> Decide(Decision decision, Task<DBResult> call)
    {
        var isSecondTry = open.Contains(SimpleJsonConverter.Serialize(decision));
        var note = Note(decision);
        var result = await readings.Change(call);
        if (result.error == DBErrorCode.None)
        {
            open.Remove(note);
            Tell(decision);
            return result;
        }

        // An earlier try may have done it, or another leader.
        var isOpen = result.error.IsUnanswered()
            || result.error == DBErrorCode.AlreadyHasJoinedTeam
            || (isSecondTry && result.error == DBErrorCode.NotExistUserID);
        if (!isOpen)
        {
            open.Remove(note);
            return result;
        }

        await readings.Refresh();
        return !readings.IsCurrent ? new(DBErrorCode.UnknownError)
            : IsCarriedOut(decision) ? new(DBErrorCode.None)
            : result;
    }

    bool IsMember(string? userId) => Me.Membership.Team.Members?.ContainsKey(userId ?? "") == true;

    bool IsCarriedOut(Decision decision) => Me.Membership.HasTeam
        && decision.TeamId == Me.MyTeamId
        && IsMember(decision.UserId) == (decision.Verdict == Verdict.Accept);

    void Tell(Decision decision)
    {
        var request = new ChatMessage { SenderId = decision.UserId, Sender = decision.Name, SendTime = decision.AskedAt };
        switch (decision.Verdict)
        {
            case Verdict.Accept:
                Welcome(request);
                break;
            case Verdict.Decline when chat.LatestJoinRequestOf(decision.UserId).SendTime > decision.AskedAt:
                // Whoever has asked again waits for another decision.
                break;
            case Verdict.Decline:
                // Somebody who is no member may be waiting still.
                Decline(request).Forget();
                break;
            default:
                TellOfKick(decision);
                break;
        }
    }

    void TellOfKick(Decision kick)
    {
        outbox.PostNotice(Me.GetMemberKickedOutSystemMessage(kick.Name, Me.MyUserName), before: Announce).Forget();

        async Task Announce()
        {
            await QorvChatServerConnector.KickAsync(kick.TeamId, kick.UserId);
            if (chat.HeartRequestOf(kick.UserId).UId is { Length: > 0 } requestId)
            {
                await QorvChatServerConnector.DeleteChatAsync(kick.TeamId, requestId);
            }
        }
    }

    void Welcome(ChatMessage request)
    {
        var accepted = Me.GetMemberAcceptedSystemMessage(request.Sender, Me.MyUserName);
        var notice = new ChatMessage { Type = ChatType.System, SenderId = request.SenderId, Message = accepted };

        // By this player at an earlier tap, or by another leader.
        var isWelcomed = outbox.Holds(notice) || chat.Messages.Exists(message =>
            (message.Type, message.SenderId) == (notice.Type, notice.SenderId) && message.SendTime >= request.SendTime);
        Answer(request, isAccepted: true);
        if (!isWelcomed)
        {
            // Under the newcomer's id, which is how their game learns of it.
            outbox.PostNotice(accepted, (request.SenderId, request.Sender)).Forget();
            outbox.PostNotice(Me.GetMemberJoinedSystemMessage(request.Sender)).Forget();
        }
    }

    void Answer(ChatMessage request, bool isAccepted)
    {
        var teamId = Me.MyTeamId;
        var isTheirs = TeamChat.IsJoinRequestOf(request.SenderId);
        outbox.Post(new(teamId, Send) { HasEffect = () => !chat.Messages.Exists(IsAnswered) }).Forget();

        async Task Send()
        {
            await QorvChatServerConnector.ResponsePrivateTeamEnterAsync(teamId, request.SenderId, isAccepted);
            foreach (var asked in chat.Messages.FindAll(IsAnswered))
            {
                await QorvChatServerConnector.DeleteChatAsync(teamId, asked.UId);
            }
        }

        // One that was lost on its way may have been sent again. But whoever was declined may ask anew before this gets through.
        bool IsAnswered(ChatMessage message) => isTheirs(message) && (isAccepted || message.SendTime <= request.SendTime);
    }

    sealed record Decision(Verdict Verdict, string TeamId, string UserId, string? Name, DateTime AskedAt);
}
