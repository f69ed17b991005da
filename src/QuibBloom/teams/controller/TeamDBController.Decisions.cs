using QorvPlatform.Tessar.Database.MarqelServer;

namespace QorvPlatform.Tessar;

// Who comes in and who goes is the leaders' decision. The team hears of it in the chat, also when the server's answer was lost.
public sealed partial class TeamDBController
{
    /// <summary>Those of which it is not known whether the server has carried them out, or not told yet.</summary>
    readonly OpenMatters openDecisions = new("QorvTessar_OpenDecisions_Key_");

    enum Verdict
    {
        Accept,
        Decline,
        Kick,
    }

    Decision DecisionOn(ChatMessage request, Verdict verdict) =>
        new(verdict, Me.MyTeamId, request.SenderId ?? "", request.Sender, request.SendTime);

    static Decision? Read(string note) => SimpleJsonConverter.Deserialize<Decision>(note);

    /// <summary>The latest about somebody is the one that counts.</summary>
    string Note(Decision decision)
    {
        var note = SimpleJsonConverter.Serialize(decision);
        foreach (var older in openDecisions.All.Where(older => older != note && Read(older)?.UserId == decision.UserId))
        {
            openDecisions.Remove(older);
        }

        openDecisions.Add(note);
        return note;
    }

    /// <summary>Awaits what the server does about somebody, and tells the team.</summary>
    async Task<DBResult> Decide(Decision decision, Task<DBResult> call)
    {
        var isSecondTry = openDecisions.Contains(SimpleJsonConverter.Serialize(decision));
        var note = Note(decision);
        var result = await Change(call);
        if (result.error == DBErrorCode.None)
        {
            openDecisions.Remove(note);
            Tell(decision);
            return result;
        }

        // An earlier try may have done it, or another leader.
        var isOpen = IsUnanswered(result.error)
            || result.error == DBErrorCode.AlreadyHasJoinedTeam
            || (isSecondTry && result.error == DBErrorCode.NotExistUserID);
        if (!isOpen)
        {
            openDecisions.Remove(note);
            return result;
        }

        await UpdateMyInfoAsync();
        return !IsMyInfoCurrent ? new(DBErrorCode.UnknownError)
            : IsCarriedOut(decision) ? new(DBErrorCode.None)
            : result;
    }

    bool IsMember(string? userId) => TeamData.Members?.ContainsKey(userId ?? "") == true;

    bool IsCarriedOut(Decision decision) =>
        HasTeam() && decision.TeamId == Me.MyTeamId && IsMember(decision.UserId) == (decision.Verdict == Verdict.Accept);

    /// <summary>The team shows what has become of them, and the chat what others have told already.</summary>
    void SettleDecisions()
    {
        if (changesUnderWay > 0 || !IsMyInfoCurrent || !HasChatLog)
        {
            return;
        }

        foreach (var note in openDecisions.All)
        {
            openDecisions.Remove(note);
            if (Read(note) is { } decision && IsCarriedOut(decision))
            {
                Tell(decision);
            }
        }
    }

    void Tell(Decision decision)
    {
        var request = new ChatMessage { SenderId = decision.UserId, Sender = decision.Name, SendTime = decision.AskedAt };
        switch (decision.Verdict)
        {
            case Verdict.Accept:
                Welcome(request);
                break;
            case Verdict.Decline:
                // Somebody who is no member may be waiting still.
                DeclineJoinRequestAsync(request).Forget();
                break;
            default:
                TellOfKick(decision);
                break;
        }
    }

    void TellOfKick(Decision kick)
    {
        PostNotice(Me.GetMemberKickedOutSystemMessage(kick.Name, Me.MyUserName), before: Announce).Forget();

        async Task Announce()
        {
            await QorvChatServerConnector.KickAsync(kick.TeamId, kick.UserId);
            if (GetHeartMessage(kick.UserId).UId is { Length: > 0 } requestId)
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
        var isWelcomed = outbox.Exists(letter => letter.IsEcho(notice)) || Chats.Exists(message =>
            (message.Type, message.SenderId) == (notice.Type, notice.SenderId) && message.SendTime >= request.SendTime);
        Answer(request, isAccepted: true);
        if (!isWelcomed)
        {
            // Under the newcomer's id, which is how their game learns of it.
            PostNotice(accepted, (request.SenderId, request.Sender)).Forget();
            PostNotice(Me.GetMemberJoinedSystemMessage(request.Sender)).Forget();
        }
    }

    void Answer(ChatMessage request, bool isAccepted) => Post(new(Me.MyTeamId, () => AnswerJoinRequest(request, isAccepted))
    {
        HasEffect = () => !Chats.Exists(IsJoinRequestOf(request.SenderId)),
    }).Forget();

    // One that was lost on its way may have been sent again.
    async Task AnswerJoinRequest(ChatMessage request, bool isAccepted)
    {
        var teamId = Me.MyTeamId;
        await QorvChatServerConnector.ResponsePrivateTeamEnterAsync(teamId, request.SenderId, isAccepted);
        foreach (var asked in Chats.FindAll(IsJoinRequestOf(request.SenderId)))
        {
            await QorvChatServerConnector.DeleteChatAsync(teamId, asked.UId);
        }
    }

    static Predicate<ChatMessage> IsJoinRequestOf(string? userId) =>
        message => message.Type == ChatType.JoinRequest && message.SenderId == userId;

    sealed record Decision(Verdict Verdict, string TeamId, string UserId, string? Name, DateTime AskedAt);
}
