using System.Runtime.CompilerServices;
using static QorvPlatform.Tessar.Database.MarqelServer.QorvChatConstants;
using static QorvPlatform.Tessar.Database.MarqelServer.QorvChatDataConverter;

namespace QorvPlatform.Tessar.Database.MarqelServer;

// True means that the event was handed to the socket, not that the server took it.
static partial class QorvChatServerConnector
{
    /// <summary>Once for a team and a connection. Whoever comes while it is under way shares it.</summary>
    public static Task<bool> EnterTeamChatAsync(string? teamId)
    {
        if (string.IsNullOrEmpty(teamId))
        {
            Debugger.Warning($"{Tag}EnterTeamChatAsync Rejected, teamId is null or empty");
            return Task.FromResult(false);
        }

        if (EnteredTeamList.TryGetValue(teamId, out var entry))
        {
            Debugger.Verbose($"{Tag}EnterTeamChatAsync already entered");
            return entry;
        }

        var entered = new TaskCompletionSource<bool>();
        EnteredTeamList[teamId] = entered.Task;
        Enter(teamId, entered).Forget();
        return entered.Task;
    }

    /// <summary>A room that is still to be entered then no longer is.</summary>
    public static async Task<bool> LeaveTeamChatAsync(string teamId)
    {
        Require(teamId);
        var hasEntered = HasEntered(teamId);
        ForgetTeamChat(teamId);
        return !hasEntered || await EmitStringAsJsonAsync(
            LeaveTeamChatEvent, new LeaveTeamChatRequestData(teamId, tessar?.MyUserId, tessar?.MyUserName));
    }

    /// <summary>For a team that the player is no longer in, so that its room and its log count as new the next time.</summary>
    public static void ForgetTeamChat(string teamId)
    {
        EnteredTeamList.Remove(teamId);
        if (cachedChatLogTeamId == teamId)
        {
            ForgetChatLog();
        }
    }

    /// <summary>Once for a team and a connection; false after that.</summary>
    public static async Task<bool> RequestAllChatLogAsync(string? teamId)
    {
        Require(teamId);
        if (cachedChatLogTeamId == teamId)
        {
            return false;
        }

        cachedChatLogTeamId = teamId;
        if (await EmitStringAsJsonAsync(ChatLogEvent, new ChatLogRequestData(teamId), () => cachedChatLogTeamId == teamId))
        {
            return true;
        }

        cachedChatLogTeamId = cachedChatLogTeamId == teamId ? "" : cachedChatLogTeamId;
        return false;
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
    /// <param name="eventType">The event's name.</param>
    /// <param name="objectData">Its argument.</param>
    /// <param name="isWanted">Asked until it leaves; false gives it up.</param>
    public static async Task<bool> EmitStringAsJsonAsync(string eventType, object objectData, Func<bool>? isWanted = null)
    {
        if (socketManager is not { } manager)
        {
            return false;
        }

        Debugger.Verbose($"{Tag}EmitStringAsJSONAsync eventType:{eventType}");
        var isSent = false;
        try
        {
            await WaitUntil(() => IsGivenUp() || (isSent = registered && manager.TryEmit(eventType, objectData)));
        }
        catch (Exception error)
        {
            Debugger.Error($"{Tag}EmitStringAsJSONAsync eventType:{eventType}, error:{error.Message}");
        }

        return isSent;

        bool IsGivenUp() => manager != socketManager || isWanted?.Invoke() == false;
    }

    /// <summary>Waits for what the server does in answer to an event, or for the line's end. False when neither comes.</summary>
    public static async Task<bool> WaitForAnswerAsync(Func<bool> hasCome)
    {
        try
        {
            await WaitUntil(() => hasCome() || !Connected);
            return true;
        }
        catch (TimeoutException error)
        {
            Debugger.Warning($"{Tag}WaitForAnswerAsync : {error.Message}");
            return false;
        }
    }

    /// <summary>Gives up a line over which no answer comes. A new one follows.</summary>
    public static void ReplaceLine() => socketManager?.Drop();

    static async Task Enter(string teamId, TaskCompletionSource<bool> entered)
    {
        var isSent = HasTessar() && await EmitStringAsJsonAsync(
            EnterTeamChatEvent, new EnterTeamChatRequestData(teamId, tessar?.MyUserId, tessar?.MyUserName), IsWanted);
        if (!isSent && IsWanted())
        {
            EnteredTeamList.Remove(teamId);
        }

        entered.SetResult(isSent);

        bool IsWanted() => EnteredTeamList.GetValueOrDefault(teamId) == entered.Task;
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
