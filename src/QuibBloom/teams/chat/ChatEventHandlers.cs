/*
 * Declares the signatures of the events through which QorvChatServerConnector reports socket
 * status, messages, the log and hearts to the rest of the game.
 */
namespace QorvPlatform.Tessar.Database.MarqelServer;

enum SocketStatusEvent
{
    Connected,
    Disconnected,
    Reconnected,
}

delegate void SocketStatusEventHandler(SocketStatusEvent value);

delegate void SimpleEventHandler(string? value);

delegate void ChatMessageChangedEventHandler(ChatMessage chatMessage);

delegate void ChatMessageListChangedEventHandler(List<ChatMessage>? chatMessageList);

delegate void OnlineHeartReceivedEventHandler(HeartData heartData);

/// <summary>
/// The connector turns a missing list into an empty one before it calls this.
/// </summary>
delegate void OfflineHeartReceivedEventHandler(List<HeartData>? heartDataList);

delegate void HeartCountRaisedEventHandler(string? requestUserId, string? senderUserId);
