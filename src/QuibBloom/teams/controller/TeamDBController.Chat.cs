using QorvPlatform.Tessar.Database.MarqelServer;
using QorvPlatform.Tessar.TeamLog;

namespace QorvPlatform.Tessar;

// The list of messages changes only by what the server says, also for the player's own.
public sealed partial class TeamDBController
{
    /// <summary>What was said and has not come back. The next start goes on with it.</summary>
    readonly OpenMatters unsentWords = new("QorvTessar_UnsentWords_Key_");

    int wordsOfThisRun;

    /// <summary>Ends when the message has come back from the server, however long the line is down.</summary>
    public async Task<DBResult> SendNormalChatMessageAsync(string message)
    {
        if (RefusalWithoutTeam() is { } refusal)
        {
            return refusal;
        }

        var saying = new Saying(Me.MyTeamId, message, ServerTime.Instance.GetServerTime(), wordsOfThisRun++);
        var note = SimpleJsonConverter.Serialize(saying);
        return await unsentWords.Pursue(note, () => Say(saying, note, isFromEarlierRun: false));
    }

    public async Task<DBResult> SendChatMessageAsync(
        string teamId, string userId, string userName, ChatType chatType, string message) => IsTeamDBValid
        ? ResultOf(await QorvChatServerConnector.SendChatAsync(teamId, userId, userName, chatType, message))
        : new(DBErrorCode.NoInternetConnection);

    public async Task<DBResult> DeleteChatMessageAsync(string teamId, string chatId) => IsTeamDBValid
        ? ResultOf(await QorvChatServerConnector.DeleteChatAsync(teamId, chatId))
        : new(DBErrorCode.NoInternetConnection);

    async Task<DBResult> Say(Saying saying, string note, bool isFromEarlierRun)
    {
        var draft = new ChatMessage
        {
            UId = note,
            SenderId = Me.MyUserId,
            Sender = Me.MyUserName,
            Type = ChatType.Normal,
            Message = saying.Text,
            TeamId = saying.TeamId,
        };
        var result = await Post(new(saying.TeamId, Send) { Draft = draft, IsEcho = IsEcho, Copies = isFromEarlierRun ? 1 : 0 });
        if (result.error == DBErrorCode.None)
        {
            Log(TeamLogAction.Chat);
        }

        return result;

        Task Send() => QorvChatServerConnector.SendChatAsync(
            draft.TeamId, draft.SenderId, draft.Sender, draft.Type, draft.Message);

        // The whole log is new to a new run, and the same may have been said before.
        bool IsEcho(ChatMessage echo) => (echo.Type, echo.SenderId, echo.Message) == (draft.Type, draft.SenderId, draft.Message)
            && (!isFromEarlierRun || echo.SendTime > saying.Time - EchoSpan);
    }

    /// <summary>Before the log is asked for, which tells what has arrived after all.</summary>
    void TakeUpUnsentWords()
    {
        foreach (var note in unsentWords.Unattended)
        {
            if (SimpleJsonConverter.Deserialize<Saying>(note) is { } saying && saying.TeamId == Me.MyTeamId)
            {
                unsentWords.Pursue(note, () => Say(saying, note, isFromEarlierRun: true)).Forget();
            }
            else
            {
                unsentWords.Remove(note);
            }
        }
    }

    static DBResult ResultOf(bool isSent) => new(isSent ? DBErrorCode.None : DBErrorCode.TransactionFail);

    void OnChatMessageAdded(ChatMessage chatMessage)
    {
        if (Accepts(chatMessage.UId, "OnChatMessageAdded chatMessage.UId can't be null"))
        {
            Debugger.Verbose($"{Tag}OnChatMessageAdded message: {chatMessage.Message}");
            Chats.Add(chatMessage);
            Recognise(chatMessage);
            OnMyChatValueChanged.ThrottleInvoke(Chats);
        }
    }

    void OnChatMessageListUpdated(List<ChatMessage>? chatMessages)
    {
        if (Accepts(chatMessages, "OnChatMessageListUpdated : chatMessages can't be null"))
        {
            Debugger.Verbose($"{Tag}OnChatMessageListUpdated count: {chatMessages.Count}");
            var known = Chats.Select(message => message.UId).ToHashSet();
            Chats = chatMessages;
            Chats.FindAll(message => !known.Contains(message.UId)).ForEach(Recognise);

            // An asker's older request may still be listed, and says nothing about a gift that answers the new one.
            Chats.FindAll(message => IsGiver(message) && message.UId == Chats.FindLast(HeartRequestOf(message.SenderId)).UId)
                .ForEach(request => RewardGift(request.SenderId));
            TakeUpUnsentGifts();
            SettleDecisions();
            OnMyChatValueChanged.ThrottleInvoke(Chats);
        }
    }

    void OnChatMessageRemoved(string? chatId)
    {
        if (Accepts(chatId, "OnChatMessageRemoved : chatId can't be null or empty"))
        {
            var removeCount = Chats.RemoveAll(message => message.UId == chatId);
            Debugger.Verbose($"{Tag}OnChatMessageRemoved chatId: {chatId}, removeCount:{removeCount}");
            OnMyChatValueChanged.ThrottleInvoke(Chats);
        }
    }

    /// <param name="Place">Among those of its run, since the same may be said twice in a moment.</param>
    sealed record Saying(string TeamId, string Text, DateTime Time, int Place);
}
