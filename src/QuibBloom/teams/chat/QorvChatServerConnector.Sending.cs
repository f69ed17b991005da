using System.Runtime.CompilerServices;
using static QorvPlatform.Tessar.Database.MarqelServer.QorvChatConstants;
using static QorvPlatform.Tessar.Database.MarqelServer.QorvChatDataConverter;

namespace QorvPlatform.Tessar.Database.MarqelServer;

// True means that the event was handed to the socket, not that the server took it.
static partial class QorvChatServerConnector
{
    public static async Task<bool> EnterTeamChatAsync(string? teamId)
    {
        if (string.IsNullOrEmpty(teamId))
        {
            Debugger.Warning($"{Tag}EnterTeamChatAsync Rejected, teamId is null or empty");
            return false;
        }

        if (EnteredTeamList.Contains(teamId))
        {
            Debugger.Verbose($"{Tag}EnterTeamChatAsync already entered");
            return true;
        }

        var isSent = HasTessar() && await EmitStringAsJsonAsync(
            EnterTeamChatEvent, new EnterTeamChatRequestData(teamId, tessar?.MyUserId, tessar?.MyUserName));
        if (isSent && !EnteredTeamList.Contains(teamId))
        {
            EnteredTeamList.Add(teamId);
        }

        return isSent;
    }

    public static async Task<bool> LeaveTeamChatAsync(string teamId)
    {
        Require(teamId);
        if (!EnteredTeamList.Contains(teamId))
        {
            return true;
        }

        var isSent = await EmitStringAsJsonAsync(
            LeaveTeamChatEvent, new LeaveTeamChatRequestData(teamId, tessar?.MyUserId, tessar?.MyUserName));
        if (isSent)
        {
            EnteredTeamList.Remove(teamId);
        }

        return isSent;
    }

    /// <summary>Once for a team and a connection; false after that.</summary>
    public static async Task<bool> RequestAllChatLogAsync(string? teamId)
    {
        Require(teamId);
        if (cachedChatLogTeamId == teamId || !await EmitStringAsJsonAsync(ChatLogEvent, new ChatLogRequestData(teamId)))
        {
            return false;
        }

        cachedChatLogTeamId = teamId;
        return true;
    }

    public static Task<bool> SendChatAsync(string? teamId, string? userId, string? userName, ChatType chatType, string? message)
    {
        RequireAll(teamId, userId, userName, message);
        Debugger.Assert(chatType != ChatType.None, $"{Tag}SendChatAsync : chatType is None");
        return EmitStringAsJsonAsync(
            ChatEvent, new ChatRequestData(teamId, ConvertChatTypeToChatTypeString(chatType), userId, userName, message));
    }

    public static Task<bool> RequestHeartAsync(
        string? teamId, string? userId, string? userName, ChatType chatType, string? message)
    {
        RequireAll(teamId, userId, userName, message);
        Debugger.Assert(chatType == ChatType.HeartRequest, $"{Tag}RequestHeartAsync : chatType is not HeartRequest");
        var type = ConvertChatTypeToChatTypeString(chatType);
        return EmitStringAsJsonAsync(RequestHeartEvent, new RequestHeartData(teamId, type, userId, userName, message));
    }

    public static Task<bool> DeleteChatAsync(string? teamId, string? chatId)
    {
        Require(teamId);
        Require(chatId);
        return EmitStringAsJsonAsync(DeleteChatEvent, new DeleteChatRequestData(teamId, chatId));
    }

    public static Task<bool> KickAsync(string? teamId, string? kickedUserId)
    {
        Require(teamId);
        Require(kickedUserId);
        return EmitStringAsJsonAsync(KickEvent, new KickRequestData(teamId, kickedUserId));
    }

    public static Task<bool> CheckHeartMessageAsync(string? userId)
    {
        Require(userId);
        return EmitStringAsJsonAsync(CheckHeartMessageEvent, new HeartListRequestData(userId));
    }

    public static Task<bool> HeartMessageReceiveOk(string? userId)
    {
        Require(userId);
        var payload = new HeartMessageReceivedData(userId);
        Debugger.Verbose($"{Tag}HeartMessageReceiveOk request only : {payload}");
        return EmitStringAsJsonAsync(HeartMessageReceiveEvent, payload);
    }

    /// <summary>The request is named by its author, not by its message.</summary>
    public static Task<bool> SendHeartAsync(string? teamId, string? requestUserId)
    {
        Require(teamId);
        Require(requestUserId);
        return EmitStringAsJsonAsync(
            SendHeartEvent, new HeartSendData(teamId, requestUserId, tessar?.MyUserId, tessar?.MyUserName, chatId: null));
    }

    public static Task<bool> ResponsePrivateTeamEnterAsync(string? teamId, string? requestUserId, bool result)
    {
        Require(teamId);
        Require(requestUserId);
        return EmitStringAsJsonAsync(JoinPrivateTeamResultEvent, new JoinPrivateTeamResultRequest(teamId, result, requestUserId));
    }

    /// <summary>Waits a while for a connection on which the server knows the player. Nothing is kept for later.</summary>
    public static async Task<bool> EmitStringAsJsonAsync(string eventType, object objectData)
    {
        if (socketManager is not { } manager)
        {
            return false;
        }

        Debugger.Verbose($"{Tag}EmitStringAsJSONAsync eventType:{eventType}");
        try
        {
            await WaitUntil(() => manager != socketManager || (registered && manager.TryEmit(eventType, objectData)));
            return manager == socketManager;
        }
        catch (Exception error)
        {
            Debugger.Error($"{Tag}EmitStringAsJSONAsync eventType:{eventType}, error:{error.Message}");
            return false;
        }
    }

    /// <summary>
    /// Waits for the server's echo of what was just sent, since a dead line takes an event as readily as a live one.
    /// Without the echo the line is replaced, which also brings a fresh log that shows what really happened.
    /// </summary>
    public static async Task<bool> WaitForEchoAsync(Func<bool> hasCome)
    {
        try
        {
            await WaitUntil(() => hasCome() || !Connected);
        }
        catch (TimeoutException error)
        {
            Debugger.Warning($"{Tag}WaitForEchoAsync : {error.Message}");
            socketManager?.Drop();
        }

        return hasCome();
    }

    static void Require(
        string? value, [CallerMemberName] string operation = "", [CallerArgumentExpression(nameof(value))] string name = "") =>
        Debugger.Assert(!string.IsNullOrEmpty(value), $"{Tag}{operation} : {name} is null or empty");

    static void RequireAll(
        string? teamId, string? userId, string? userName, string? message, [CallerMemberName] string operation = "")
    {
        Require(teamId, operation);
        Require(userId, operation);
        Require(userName, operation);
        Require(message, operation);
    }

    static bool HasTessar([CallerMemberName] string operation = "")
    {
        Debugger.Assert(tessar != null, $"{Tag}{operation} : tessar is null");
        return tessar != null;
    }
}
