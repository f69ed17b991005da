using System.Net.WebSockets;
using IWebSocketClient = SocketIOClient.Protocol.WebSocket.IWebSocketClient;

namespace QorvPlatform.Tessar.Database.MarqelServer;

/// <summary>
/// The line under the Socket.IO client, which would neither notice a server that closes it in good order nor ever tire of a
/// message without end.
/// </summary>
sealed class WatchedWebSocket(Action onClosed) : IWebSocketClient, IDisposable
{
    // A chat and its members are a few hundred short entries.
    const int LongestMessage = 16 << 20;

    readonly ClientWebSocket socket = new() { Options = { Proxy = null } };
    int length;

    public WebSocketState State => socket.State;

    public void SetDefaultHeader(string name, string value) => socket.Options.SetRequestHeader(name, value);

    public Task ConnectAsync(Uri uri, CancellationToken cancel) => socket.ConnectAsync(uri, cancel);

    public Task SendAsync(ArraySegment<byte> data, WebSocketMessageType type, bool isLast, CancellationToken cancel) =>
        socket.SendAsync(data, type, isLast, cancel);

    public async Task<WebSocketReceiveResult> ReceiveAsync(ArraySegment<byte> buffer, CancellationToken cancel)
    {
        var result = await socket.ReceiveAsync(buffer, cancel);
        if (result.MessageType == WebSocketMessageType.Close)
        {
            onClosed();
        }

        length = result.EndOfMessage ? 0 : length + result.Count;
        if (length > LongestMessage)
        {
            onClosed();
            throw new InvalidDataException($"A message is too long: more than {LongestMessage} bytes.");
        }

        return result;
    }

    public Task CloseAsync(WebSocketCloseStatus status, string description, CancellationToken cancel) =>
        socket.CloseAsync(status, description, cancel);

    public void Dispose() => socket.Dispose();
}
