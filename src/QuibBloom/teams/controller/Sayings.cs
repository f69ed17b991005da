using QorvPlatform.Tessar.Database.MarqelServer;

namespace QorvPlatform.Tessar;

/// <summary>What the player says in the team's chat, however long the line is down.</summary>
/// <param name="me">The speaker.</param>
/// <param name="outbox">On its way to the team.</param>
sealed class Sayings(Func<Tessar> me, Outbox outbox)
{
    /// <summary>What was said and has not come back. The next start goes on with it.</summary>
    readonly OpenMatters unsent = new("QorvTessar_UnsentWords_Key_");

    int sayingsOfThisRun;

    /// <summary>Ends when the message has come back from the server.</summary>
    public Task<DBResult> Say(string text)
    {
        var saying = new Saying(me().MyTeamId, text, ServerTime.Instance.GetServerTime(), sayingsOfThisRun++);
        var note = SimpleJsonConverter.Serialize(saying);
        return unsent.Pursue(note, () => Send(saying, note, isFromEarlierRun: false));
    }

    /// <summary>Before the log is asked for, which tells what has arrived after all.</summary>
    public void GoOn()
    {
        foreach (var note in unsent.Unattended)
        {
            if (SimpleJsonConverter.Deserialize<Saying>(note) is { } saying && saying.TeamId == me().MyTeamId)
            {
                unsent.Pursue(note, () => Send(saying, note, isFromEarlierRun: true)).Forget();
            }
            else
            {
                unsent.Remove(note);
            }
        }
    }

    async Task<DBResult> Send(Saying saying, string note, bool isFromEarlierRun)
    {
        var draft = new ChatMessage
        {
            UId = note,
            SenderId = me().MyUserId,
            Sender = me().MyUserName,
            Type = ChatType.Normal,
            Message = saying.Text,
            TeamId = saying.TeamId,
        };
        var result = await outbox.Post(new(saying.TeamId, Emit) { Draft = draft, IsEcho = IsEcho, Copies = isFromEarlierRun ? 1 : 0 });
        if (result.error == DBErrorCode.None)
        {
            TeamLog.TeamLogHelper.SendTeamLog(TeamLog.TeamLogAction.Chat, me().Membership.Team);
        }

        return result;

        Task Emit() => QorvChatServerConnector.SendChatAsync(
            draft.TeamId, draft.SenderId, draft.Sender, draft.Type, draft.Message);

        // The whole log is new to a new run, and the same may have been said before.
        bool IsEcho(ChatMessage echo) => (echo.Type, echo.SenderId, echo.Message) == (draft.Type, draft.SenderId, draft.Message)
            && (!isFromEarlierRun || echo.SendTime > saying.Time - Outbox.EchoSpan);
    }

    /// <param name="Place">Among those of its run, since the same may be said twice in a moment.</param>
    sealed record Saying(string TeamId, string Text, DateTime Time, int Place);
}
