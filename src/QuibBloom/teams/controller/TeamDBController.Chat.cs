/*
 * Sends and deletes chat messages, and takes in what the chat server reports. Sending and deleting
 * leave the local list alone; the handlers change it once a message is reported as added or
 * removed, or a whole list arrives. Each handler checks its input with Accepts, updates the list,
 * passes the news to the outbox or to the keepers of lives, gifts and decisions, and has the list
 * reported.
 */
using QorvPlatform.Tessar.Database.MarqelServer;
using QorvPlatform.Tessar.TeamLog;

namespace QorvPlatform.Tessar;

// The list of messages changes only by what the server says, also for the player's own.
public sealed partial class TeamDBController
{
    /// <inheritdoc cref="Outbox.Drafts"/>
    public IEnumerable<ChatMessage> Unsent => outbox.Drafts;

    /// <inheritdoc cref="Sayings.Say"/>
    public async Task<DBResult> SendNormalChatMessageAsync(string message) => RefusalWithoutTeam() ?? await sayings.Say(message);

    /// <summary>
    /// Goes straight to the server with the ids it is given, past the outbox and without asking
    /// whether the player has a team.
    /// </summary>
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
            // Added before the outbox looks at it, so that code run from Recognise finds the
            // message in the list.
            Chats.Add(chatMessage);
            outbox.Recognise(chatMessage);
            chat.Report();
        }
    }

    void OnChatMessageListUpdated(List<ChatMessage>? chatMessages)
    {
        if (Accepts(chatMessages, "OnChatMessageListUpdated : chatMessages can't be null"))
        {
            TakeOverChat(chatMessages);
            receivedLives.Compare();
        }
    }

    void TakeOverChat(List<ChatMessage> messages)
    {
        Debugger.Verbose($"{Tag}OnChatMessageListUpdated count: {messages.Count}");
        // Taken before the list is replaced, or no message would look new. With a and b known and
        // b and c arriving, the outbox gets c alone. OnHeartCountRaised passes the present list
        // itself: nothing is new then, and the settling and the report remain.
        var known = Chats.Select(message => message.UId).ToHashSet();
        chat.Messages = messages;
        Chats.FindAll(message => !known.Contains(message.UId)).ForEach(outbox.Recognise);
        gifts.Settle();
        decisions.Settle();
        chat.Report();
    }

    void OnChatMessageRemoved(string? chatId)
    {
        if (Accepts(chatId, "OnChatMessageRemoved : chatId can't be null or empty"))
        {
            // An unknown id removes nothing, yet ForgetDeleted and the report still run.
            var removeCount = Chats.RemoveAll(message => message.UId == chatId);
            Debugger.Verbose($"{Tag}OnChatMessageRemoved chatId: {chatId}, removeCount:{removeCount}");
            receivedLives.ForgetDeleted(chatId);
            chat.Report();
        }
    }
}
