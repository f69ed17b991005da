/*
 * Keeps the chat line in step with the player's membership. A connection leads through
 * OnSocketStatusChanged to CatchUp, which asks for stored lives, enters the rooms again and, after
 * a loss, has the membership read anew. Events in a room do not alter the standing here: a kick or
 * an acceptance only starts UpdateMyInfoAsync, whose reading ends in TakeOver and calls
 * ConnectChatRoom again. The handlers are attached by Initialize and detached by Clear.
 */
using System.Diagnostics.CodeAnalysis;
using QorvPlatform.Tessar.Database.MarqelServer;

namespace QorvPlatform.Tessar;

// The chat's connection and rooms, and the changes of membership that are announced there.
public sealed partial class TeamDBController
{
    /// <summary>
    /// True only while ConnectAsync is awaited, so that a second call cannot start another
    /// connection beside it.
    /// </summary>
    bool socketConnecting;
    /// <summary>
    /// Set by a disconnection and cleared by the next CatchUp. The first connection finds it false
    /// and so causes no extra reading of the membership.
    /// </summary>
    bool hasLostSocket;

    public static event Action? OnSocketConnectedAction;

    public static event Action? OnSocketDisconnectedAction;

    public bool IsSocketConnected => QorvChatServerConnector.Connected;

    /// <summary>Until then <see cref="Chats"/> may lack anything.</summary>
    public bool HasChatLog => QorvChatServerConnector.HasChatLog(Standing.TeamId);

    /// <summary>
    /// False means either that the attempt failed or that it was refused, because one is under way
    /// or the controller is not initialised.
    /// </summary>
    public async Task<bool> ManuallyConnectSocketAsync()
    {
        if (socketConnecting || !Initialized)
        {
            Debugger.Warning(
                $"{Tag}ManuallyConnectSocketAsync rejected, {(socketConnecting ? "already called" : "Initialized false")}");
            return false;
        }

        Debugger.Verbose($"{Tag}ManuallyConnectSocketAsync connecting...");
        socketConnecting = true;
        var isConnected = await QorvChatServerConnector.ConnectAsync();
        socketConnecting = false;
        Debugger.Verbose($"{Tag}ManuallyConnectSocketAsync connecting result:{isConnected}");
        return isConnected;
    }

    /// <summary>Leaves the socket open, so that lives arrive while the player is elsewhere.</summary>
    public Task<bool> ManuallyDisconnectSocketAsync()
    {
        if (socketConnecting)
        {
            Debugger.Verbose($"{Tag}ManuallyDisconnectSocketAsync");
        }

        return Task.FromResult(false);
    }

    /// <inheritdoc cref="ManuallyDisconnectSocketAsync"/>
    public bool ManuallyAbortSocket() => false;

    /// <summary>Enters the rooms of the teams that were asked and of the player's own, and fetches the log of that one.</summary>
    public void ConnectChatRoom()
    {
        foreach (var teamId in Standing.Pending)
        {
            joinRequests.Announce(teamId).Forget();
        }

        FetchLog().Forget();
    }

    /// <summary>
    /// Null and the empty string are refused with an assertion, and the caller then skips the
    /// event. After true the compiler takes the argument as not null.
    /// </summary>
    static bool Accepts([NotNullWhen(true)] object? argument, string complaint)
    {
        var isUsable = argument is not (null or "");
        Debugger.Assert(isUsable, Tag + complaint);
        return isUsable;
    }

    /// <summary>Without an answer the line is replaced.</summary>
    /// <param name="isAgain">Also when this connection has brought the log before.</param>
    async Task FetchLog(bool isAgain = false)
    {
        // Held from before the awaits, since the player may change teams during any of them.
        var teamId = Standing.TeamId;
        if (isAgain && QorvChatServerConnector.HasChatLog(teamId))
        {
            // With the old log still there, HasCome would be true at once and the wait would end
            // before the new log arrived.
            QorvChatServerConnector.ForgetChatLog();
        }

        // Each step runs only if the one before succeeded. So the line is replaced only when the
        // log was requested and the wait for it failed, not when there is no team, the room was
        // not entered or the team has changed.
        if (teamId.Length > 0
            && await QorvChatServerConnector.EnterTeamChatAsync(teamId)
            && teamId == Standing.TeamId
            && await QorvChatServerConnector.RequestAllChatLogAsync(teamId)
            && !await QorvChatServerConnector.WaitForAnswerAsync(HasCome))
        {
            QorvChatServerConnector.ReplaceLine();
        }

        // A change of team also ends the wait, as nobody needs this log any more and the line is
        // not to blame.
        bool HasCome() => QorvChatServerConnector.HasChatLog(teamId) || teamId != Standing.TeamId;
    }

    /// <summary>
    /// Each handler here needs its counterpart in UnsubscribeFromChat; otherwise it would outlive
    /// Clear and run twice after the next Initialize.
    /// </summary>
    void SubscribeToChat()
    {
        QorvChatServerConnector.OnlineHeartReceived += OnOnlineHeartReceived;
        QorvChatServerConnector.OfflineHeartReceived += OnOfflineHeartReceived;
        QorvChatServerConnector.KickedRequested += OnKickedRequested;
        QorvChatServerConnector.TeamInvited += OnTeamInvited;
        QorvChatServerConnector.JoinRequestAdded += OnJoinRequestAdded;
        QorvChatServerConnector.ChatMessageAdded += OnChatMessageAdded;
        QorvChatServerConnector.ChatMessageDeleted += OnChatMessageRemoved;
        QorvChatServerConnector.ChatMessageListUpdated += OnChatMessageListUpdated;
        QorvChatServerConnector.HeartCountRaised += OnHeartCountRaised;
        QorvChatServerConnector.SocketStatusChanged += OnSocketStatusChanged;
    }

    /// <summary>
    /// Clear calls this before it disconnects, so that closing the line on purpose is not handled
    /// as a loss.
    /// </summary>
    void UnsubscribeFromChat()
    {
        QorvChatServerConnector.OnlineHeartReceived -= OnOnlineHeartReceived;
        QorvChatServerConnector.OfflineHeartReceived -= OnOfflineHeartReceived;
        QorvChatServerConnector.KickedRequested -= OnKickedRequested;
        QorvChatServerConnector.TeamInvited -= OnTeamInvited;
        QorvChatServerConnector.JoinRequestAdded -= OnJoinRequestAdded;
        QorvChatServerConnector.ChatMessageAdded -= OnChatMessageAdded;
        QorvChatServerConnector.ChatMessageDeleted -= OnChatMessageRemoved;
        QorvChatServerConnector.ChatMessageListUpdated -= OnChatMessageListUpdated;
        QorvChatServerConnector.HeartCountRaised -= OnHeartCountRaised;
        QorvChatServerConnector.SocketStatusChanged -= OnSocketStatusChanged;
    }

    void OnSocketStatusChanged(SocketStatusEvent status)
    {
        Debugger.Verbose($"{Tag}OnSocketStatusChanged : {status}");
        if (status == SocketStatusEvent.Connected)
        {
            // Comes before the listeners are told, so the requests for lives and log have been
            // started by then.
            CatchUp();
            EngineLog.Guard(OnSocketConnectedAction);
        }
        else if (status == SocketStatusEvent.Disconnected)
        {
            hasLostSocket = true;
            joinRequests.ForgetLine();
            outbox.ForgetLine();
            QorvChatServerConnector.ClearAllCache();
            EngineLog.Guard(OnSocketDisconnectedAction);
        }
    }

    void CatchUp()
    {
        receivedLives.AskForStored();
        ConnectChatRoom();

        // A kick or an acceptance is announced once, and may have fallen into the gap.
        if (hasLostSocket && Standing.Rooms.Any())
        {
            // A reading also calls ConnectChatRoom when it finds a team or a pending request.
            UpdateMyInfoAsync().Forget();
        }

        hasLostSocket = false;
    }

    void OnKickedRequested(string? kickedUserId)
    {
        if (Accepts(kickedUserId, "OnKickedRequested : kickedUserId is null or empty"))
        {
            Debugger.Verbose($"{Tag}OnKickedRequested kickedUserId: {kickedUserId}");
            // The team id is taken before the reading starts, which may replace it.
            QorvChatServerConnector.LeaveTeamChatAsync(Me.MyTeamId).Forget();
            UpdateMyInfoAsync().Forget();
        }
    }

    void OnTeamInvited(string? teamId)
    {
        if (Accepts(teamId, "OnTeamInvited : teamId can't be null or empty"))
        {
            Debugger.Verbose($"{Tag}OnTeamInvited teamId: {teamId}");
            // The announced id is not adopted; the reading tells which team the player is in.
            UpdateMyInfoAsync().Forget();
        }
    }
}
