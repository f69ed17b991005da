/*
 * Holds the data that crosses the socket with each chat event. The sending methods of
 * QorvChatServerConnector fill a request record and pass it to EmitStringAsJsonAsync, while its
 * Subscribe names a response record, or a list, as the type into which a packet is read. Strings
 * are nullable because nothing here checks them: senders assert on theirs, and receivers compare
 * or pass them on as they came.
 */
namespace QorvPlatform.Tessar.Database.MarqelServer;

// The one argument of each chat event. The members' names and order are the wire format.

// To the server.
record struct SendInfo(string? userId);

record struct EnterTeamChatRequestData(string? teamId, string? userId, string? userName);

record struct LeaveTeamChatRequestData(string? teamId, string? userId, string? userName);

record struct ChatLogRequestData(string? teamId);

/// <summary>
/// The type is a letter made by ConvertChatTypeToChatTypeString, not the name of the enum value.
/// </summary>
record struct ChatRequestData(string? teamId, string type, string? userId, string? userName, string? message);

record struct RequestHeartData(string? teamId, string type, string? requestUserId, string? requestUserName, string? message);

record struct DeleteChatRequestData(string? teamId, string? chatId);

record struct KickRequestData(string? teamId, string? userId);

/// <summary>
/// SendHeartAsync leaves chatId null and identifies the request by requestUserId.
/// </summary>
record struct HeartSendData(string? teamId, string? requestUserId, string? senderUserId, string? senderUserName, string? chatId);

record struct HeartListRequestData(string? userId);

record struct HeartMessageReceivedData(string? userId);

record struct JoinPrivateTeamResultRequest(string? teamId, bool result, string? requestUserId);

// From the server.
record struct RequestInfoResponseData(string? cid);

record struct EnterTeamResultResponseData(bool result);

record struct LeaveTeamResultResponseData(bool result);

/// <param name="extra">Empty, or the JSON text of a <see cref="ChatExtraData"/>.</param>
record struct ChatLogData(
    string? _id,
    string? teamId,
    string? type,
    string? userId,
    string? userName,
    string? context,
    string? extra,
    List<string>? senders,
    DateTime createdAt,
    DateTime? updatedAt);

/// <summary>
/// In a log entry, a sender list found here replaces the entry's own senders; a null one leaves
/// them.
/// </summary>
record struct ChatExtraData(List<string>? sender);

record struct HeartReceivedData(string? userName);

record struct RaiseHeartCountReceivedData(string? teamId, string? requestUserId, string? senderUserId, string? type);

record struct HeartData(string? _id, string? userId, string? senderName);

record struct DeleteChatResponseData(string? chatId);

record struct KickData(string? userId);
