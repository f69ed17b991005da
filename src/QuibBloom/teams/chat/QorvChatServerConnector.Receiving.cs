/*
 * Turns the server's packets into the events that the game listens to. InitSocketIO calls
 * Subscribe on a new manager before opening it; from then on a packet is parsed, handed to its
 * handler, checked against the player's present team and passed on through a public event. The
 * handlers share the player's data in tessar and the record of which room and log belong to this
 * connection, which the sending methods also read and change.
 */
using System.Text.Json;
using static QorvPlatform.Tessar.Database.MarqelServer.QorvChatConstants;

namespace QorvPlatform.Tessar.Database.MarqelServer;

static partial class QorvChatServerConnector
{
    /// <summary>
    /// The public events are static, so subscribers stay attached when the socket manager is
    /// replaced and must detach themselves when they are done.
    /// </summary>
    public static event ChatMessageChangedEventHandler? ChatMessageAdded;

    public static event ChatMessageListChangedEventHandler? ChatMessageListUpdated;

    /// <summary>With the id of the team that has accepted the player.</summary>
    public static event SimpleEventHandler? TeamInvited;

    /// <summary>With the id of the team in whose chat the player's request to join now stands.</summary>
    public static event SimpleEventHandler? JoinRequestAdded;

    public static event OnlineHeartReceivedEventHandler? OnlineHeartReceived;

    /// <summary>
    /// Gives the author of the request first, then the one who sent the heart.
    /// </summary>
    public static event HeartCountRaisedEventHandler? HeartCountRaised;

    public static event OfflineHeartReceivedEventHandler? OfflineHeartReceived;

    /// <summary>With the message's id.</summary>
    public static event SimpleEventHandler? ChatMessageDeleted;

    /// <summary>With the player's own id; the kicks of others are not passed on.</summary>
    public static event SimpleEventHandler? KickedRequested;

    /// <summary>
    /// A team id of nothing but spaces counts as no team, as does a missing tessar.
    /// </summary>
    static bool IsInTeam => !string.IsNullOrWhiteSpace(tessar?.MyTeamId);

    static void Subscribe(SocketManager manager)
    {
        On<RequestInfoResponseData>(RequestInfoEvent, OnRequestInfoEvent);
        On<EnterTeamResultResponseData>(EnterTeamResultEvent, OnEnterTeamResultEvent);
        On<ChatLogData>(ChatEvent, OnChatEvent);
        On<List<JsonElement>>(ChatLogEvent, OnChatLogEvent);
        On<HeartReceivedData>(HeartReceiveEvent, OnHeartReceived);
        On<RaiseHeartCountReceivedData>(RaiseHeartCountEvent, OnRaiseHeartCountEvent);
        On<List<HeartData>>(HeartMessageEvent, OnHeartMessageEvent);
        On<DeleteChatResponseData>(DeleteChatEvent, OnDeleteChatEvent);
        On<KickData>(KickEvent, OnKickEvent);
        On<LeaveTeamResultResponseData>(LeaveTeamResultEvent, OnLeaveTeamResultEvent);
        manager.Connected += OnConnected;
        manager.Disconnected += OnDisconnected;
        manager.Failed += OnError;

        // Parsing and handling share one try block, so an exception from either, including one
        // thrown by a subscriber of a public event, is logged here and does not reach the socket
        // manager. For the record structs T? is the plain struct, while for lists it can be null.
        void On<T>(string eventName, Action<T?> handler) => manager.On(eventName, packet =>
        {
            // Handlers are passed as method groups, so this yields the method's own name for the
            // log; a lambda would give a generated one.
            var name = handler.Method.Name;
            try
            {
                Debugger.Verbose($"{Tag}{(eventName == ChatEvent ? "OnChatReceived" : name)} response");
                handler(JsonDotNetParser.ReadArgument<T>(packet));
            }
            catch (Exception error)
            {
                Debugger.Error($"{Tag}{name} error : {error.Message}");
            }
        });
    }

    static void OnEnterTeamResultEvent(EnterTeamResultResponseData data) =>
        Debugger.Verbose($"{Tag}OnEnterTeamResultEvent result: {data.result}");

    // The room was forgotten when it was left; by now the player may be in another.
    static void OnLeaveTeamResultEvent(LeaveTeamResultResponseData data) =>
        Debugger.Verbose($"{Tag}OnLeaveTeamResultEvent result: {data.result}");

    /// <summary>
    /// Inside a team, a message for that team is added and one for another team is dropped. Outside
    /// a team, two kinds get through, both needing the player as sender: a system message means
    /// acceptance, a join request means that the request now stands. Anything else is ignored.
    /// </summary>
    static void OnChatEvent(ChatLogData data)
    {
        var message = QorvChatDataConverter.ConvertChatLogDataToChatMessage(data);
        if (IsInTeam && message.TeamId == tessar?.MyTeamId)
        {
            ChatMessageAdded?.Invoke(message);
        }
        else if (!IsInTeam && message.Type == ChatType.System && message.SenderId == tessar?.MyUserId)
        {
            TeamInvited?.Invoke(message.TeamId);
        }
        else if (!IsInTeam && message.Type == ChatType.JoinRequest && message.SenderId == tessar?.MyUserId)
        {
            JoinRequestAdded?.Invoke(message.TeamId);
        }
    }

    static void OnChatLogEvent(List<JsonElement>? chatLogDataList)
    {
        Debugger.Assert(chatLogDataList != null, $"{Tag}OnChatLogEvent : chatLogDataList is null");
        if (chatLogDataList != null)
        {
            // Set before the event, so that a subscriber asking HasChatLog already finds the log
            // credited to the team last asked for.
            loggedTeamId = cachedChatLogTeamId;
            // OfType drops the nulls that unreadable entries leave behind; the event is raised
            // even if no entry remains.
            ChatMessageListUpdated?.Invoke([.. chatLogDataList.Select(ReadLogEntry).OfType<ChatMessage>()]);
        }
    }

    // The log is asked for only once, so a bad entry must not cost the others, nor a bad "extra" its entry.
    static ChatMessage? ReadLogEntry(JsonElement json)
    {
        // Stays null if the entry itself can't be read. If just its extra text fails, the
        // assignment below doesn't happen and the entry keeps the senders it was read with.
        ChatLogData? entry = null;
        try
        {
            entry = JsonDotNetParser.Read<ChatLogData>(json);
            if (entry is { extra: { Length: > 0 } extra } read)
            {
                entry = read with { senders = SimpleJsonConverter.Deserialize<ChatExtraData>(extra).sender ?? read.senders };
            }
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            Debugger.Warning($"{Tag}OnChatLogEvent error : {error.Message}");
        }

        return entry == null ? null : QorvChatDataConverter.ConvertChatLogDataToChatMessage(entry.Value);
    }

    static void OnDeleteChatEvent(DeleteChatResponseData data)
    {
        if (IsInTeam)
        {
            ChatMessageDeleted?.Invoke(data.chatId);
        }
    }

    static void OnKickEvent(KickData data)
    {
        if (IsInTeam && data.userId == tessar?.MyUserId)
        {
            // Forgetting comes before the event, so subscribers find the room no longer entered
            // and its log open to a new request. IsInTeam has already shown that tessar is not
            // null.
            ForgetTeamChat(tessar!.MyTeamId);
            KickedRequested?.Invoke(data.userId);
        }
    }

    static void OnHeartReceived(HeartReceivedData data)
    {
        if (IsInTeam)
        {
            // The server names the sender and nothing more, so subscribers can rely on senderName
            // alone.
            OnlineHeartReceived?.Invoke(new HeartData(_id: "", userId: "", data.userName));
        }
    }

    static void OnRaiseHeartCountEvent(RaiseHeartCountReceivedData data)
    {
        if (IsInTeam)
        {
            HeartCountRaised?.Invoke(data.requestUserId, data.senderUserId);
        }
    }

    /// <summary>
    /// Unlike the other heart handlers, this one passes its data on outside a team too.
    /// </summary>
    static void OnHeartMessageEvent(List<HeartData>? heartDataList) => OfflineHeartReceived?.Invoke(heartDataList ?? []);
}
