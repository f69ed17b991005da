using QorvPlatform.Tessar.Database.MarqelServer;
using QorvPlatform.Tessar.TeamLog;

namespace QorvPlatform.Tessar;

// The list of messages changes only by what the server says, also for the player's own.
public sealed partial class TeamDBController
{
    /// <returns><c>TransactionFail</c> unless the message has come back from the server.</returns>
    public async Task<DBResult> SendNormalChatMessageAsync(string message)
    {
        var result = RefusalWithoutTeam() ?? await PostAndSee(
            ChatType.Normal,
            () => QorvChatServerConnector.SendChatAsync(Me.MyTeamId, Me.MyUserId, Me.MyUserName, ChatType.Normal, message));
        if (result.error == DBErrorCode.None)
        {
            Log(TeamLogAction.Chat);
        }

        return result;
    }

    public async Task<DBResult> SendChatMessageAsync(
        string teamId, string userId, string userName, ChatType chatType, string message) => IsTeamDBValid
        ? ResultOf(await QorvChatServerConnector.SendChatAsync(teamId, userId, userName, chatType, message))
        : new(DBErrorCode.NoInternetConnection);

    public async Task<DBResult> DeleteChatMessageAsync(string teamId, string chatId) => IsTeamDBValid
        ? ResultOf(await QorvChatServerConnector.DeleteChatAsync(teamId, chatId))
        : new(DBErrorCode.NoInternetConnection);

    static DBResult ResultOf(bool isSent) => new(isSent ? DBErrorCode.None : DBErrorCode.TransactionFail);

    async Task<DBResult> PostAndSee(ChatType type, Func<Task<bool>> send)
    {
        var hasCome = false;
        QorvChatServerConnector.ChatMessageAdded += See;
        var isSeen = await EnterMyRoom() && await send() && await QorvChatServerConnector.WaitForEchoAsync(() => hasCome);
        QorvChatServerConnector.ChatMessageAdded -= See;
        return ResultOf(isSeen);

        void See(ChatMessage message) => hasCome |= message.Type == type && message.SenderId == Me.MyUserId;
    }

    async Task PostNotice(string teamId, string text)
    {
        if (!string.IsNullOrEmpty(teamId) && await QorvChatServerConnector.EnterTeamChatAsync(teamId))
        {
            await QorvChatServerConnector.SendChatAsync(teamId, Me.MyUserId, Me.MyUserName, ChatType.System, text);
        }
    }

    void OnChatMessageAdded(ChatMessage chatMessage)
    {
        if (Accepts(chatMessage.UId, "OnChatMessageAdded chatMessage.UId can't be null"))
        {
            Debugger.Verbose($"{Tag}OnChatMessageAdded message: {chatMessage.Message}");
            Chats.Add(chatMessage);
            OnMyChatValueChanged.ThrottleInvoke(Chats);
        }
    }

    void OnChatMessageListUpdated(List<ChatMessage>? chatMessages)
    {
        if (Accepts(chatMessages, "OnChatMessageListUpdated : chatMessages can't be null"))
        {
            Debugger.Verbose($"{Tag}OnChatMessageListUpdated count: {chatMessages.Count}");
            Chats = chatMessages;
            Chats.FindAll(HasHelped).ForEach(request => RewardGift(request.UId));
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
