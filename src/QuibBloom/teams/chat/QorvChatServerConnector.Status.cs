namespace QorvPlatform.Tessar.Database.MarqelServer;

static partial class QorvChatServerConnector
{
    // The answer goes straight to the socket: it is what all other sends are waiting for.
    static void OnRequestInfoEvent(RequestInfoResponseData data)
    {
        Debugger.Verbose($"{Tag}OnRequestInfoEvent cid : {data.cid}");
        Debugger.Assert(!string.IsNullOrEmpty(data.cid), $"{Tag}OnRequestInfoEvent : cid is null");
        registered = socketManager!.TryEmit(QorvChatConstants.ResponseInfoEvent, new SendInfo(tessar?.MyUserId));
    }

    static void OnConnected(string sid)
    {
        Debugger.Assert(sid.Length > 0, $"{Tag}OnConnected : sid is null");
        Debugger.Verbose($"{Tag}OnConnected sid : {sid}");
        SocketStatusChanged?.Invoke(SocketStatusEvent.Connected);
    }

    static void OnDisconnected()
    {
        Debugger.Verbose($"{Tag}OnDisconnected");
        SocketStatusChanged?.Invoke(SocketStatusEvent.Disconnected);
    }

    static void OnError(SocketError error)
    {
        if (error.Code == SocketIOErrors.UnknownTransport)
        {
            Debugger.Warning($"{Tag}OnError, Not Critical error : {error}");
        }
        else
        {
            Debugger.Error($"{Tag}OnError, error : {error}");
        }
    }

    // These two are not subscribed: every new line is announced as a plain connection, and the tries never end.
    internal static void OnReconnected(int attempts)
    {
        Debugger.Verbose($"{Tag}OnReconnected, attempts : {attempts}");
        SocketStatusChanged?.Invoke(SocketStatusEvent.Reconnected);
    }

    internal static void OnReconnectFailed(string reason) => Debugger.Error($"{Tag}OnReconnectFailed, reason : {reason}");
}
