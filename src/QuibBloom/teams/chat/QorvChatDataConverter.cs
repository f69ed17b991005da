/*
 * Turns a server record into the ChatMessage that the game shows, and translates type letters both
 * ways. Live messages and log entries take the same path through ConvertChatLogDataToChatMessage,
 * and the sending methods use the reverse mapping. The two switches must mirror each other, so a
 * new type needs a case in both.
 */
using static QorvPlatform.Tessar.Database.MarqelServer.QorvChatConstants;

namespace QorvPlatform.Tessar.Database.MarqelServer;

/// <summary>Between the chat server's records and letters and the game's.</summary>
static class QorvChatDataConverter
{
    public static ChatMessage ConvertChatLogDataToChatMessage(ChatLogData chatLogData)
    {
        // Null and unknown letters both come out as None, which the assertion then reports.
        var type = ConvertChatTypeStringToChatType(chatLogData.type);
        Debugger.Assert(
            type != ChatType.None, "QorvChatDataConverter :: ConvertChatLogDataToChatMessage : ChatType is not expected type");
        // The extra text is not looked at here; ReadLogEntry merges it into senders beforehand.
        // Repeated senders are dropped, so a, a, b counts as two hearts, and a null list becomes
        // an empty one.
        return new ChatMessage
        {
            SendTime = chatLogData.createdAt,
            UId = chatLogData._id,
            SenderId = chatLogData.userId,
            TeamId = chatLogData.teamId,
            Sender = chatLogData.userName,
            Message = chatLogData.context,
            Type = type,
            HeartSenderIdList = [.. chatLogData.senders?.Distinct() ?? []],
        };
    }

    public static ChatType ConvertChatTypeStringToChatType(string? letter) => letter switch
    {
        NormalMessageType => ChatType.Normal,
        HeartMessageType => ChatType.HeartRequest,
        SystemMessageType => ChatType.System,
        JoinMessageType => ChatType.JoinRequest,
        KickMessageType => ChatType.Kicked,
        EventMessageType => ChatType.Event,
        _ => ChatType.None,
    };

    /// <summary>
    /// A value without a case gives the unknown letter instead of an exception.
    /// </summary>
    public static string ConvertChatTypeToChatTypeString(ChatType chatType) => chatType switch
    {
        ChatType.Normal => NormalMessageType,
        ChatType.System => SystemMessageType,
        ChatType.HeartRequest => HeartMessageType,
        ChatType.JoinRequest => JoinMessageType,
        ChatType.Kicked => KickMessageType,
        ChatType.Event => EventMessageType,
        _ => UnknownMessageType,
    };
}
