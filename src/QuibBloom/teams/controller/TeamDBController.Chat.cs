using QorvPlatform.Tessar.Database.MarqelServer;
using QorvPlatform.Tessar.TeamLog;

namespace QorvPlatform.Tessar;

// The list of messages changes only by what the server says, also for the player's own.
public sealed partial class TeamDBController
{
    int drafts;

    /// <summary>Ends when the message has come back from the server, however long the line is down.</summary>
    public async Task<DBResult> SendNormalChatMessageAsync(string message)
    {
        if (RefusalWithoutTeam() is { } refusal)
        {
            return refusal;
        }

        var draft = new ChatMessage
        {
            UId = $"draft {++drafts}",
            SenderId = Me.MyUserId,
            Sender = Me.MyUserName,
            Type = ChatType.Normal,
            Message = message,
            TeamId = Me.MyTeamId,
        };
        var result = await Post(new(draft.TeamId, Send) { Draft = draft, IsEcho = IsEcho });
        if (result.error == DBErrorCode.None)
        {
            Log(TeamLogAction.Chat);
        }

        return result;

        Task Send() => QorvChatServerConnector.SendChatAsync(draft.TeamId, draft.SenderId, draft.Sender, draft.Type, message);

        bool IsEcho(ChatMessage echo) => (echo.Type, echo.SenderId, echo.Message) == (draft.Type, draft.SenderId, message);
    }

    public async Task<DBResult> SendChatMessageAsync(
        string teamId, string userId, string userName, ChatType chatType, string message) => IsTeamDBValid
        ? ResultOf(await QorvChatServerConnector.SendChatAsync(teamId, userId, userName, chatType, message))
        : new(DBErrorCode.NoInternetConnection);

    public async Task<DBResult> DeleteChatMessageAsync(string teamId, string chatId) => IsTeamDBValid
        ? ResultOf(await QorvChatServerConnector.DeleteChatAsync(teamId, chatId))
        : new(DBErrorCode.NoInternetConnection);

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
            Chats.FindAll(IsGiver).ForEach(request => RewardGift(request.SenderId));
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
}
