using System.Net.WebSockets;
using System.Text;
using System.Text.Json;
using System.Threading.Channels;
using Microsoft.AspNetCore.Http;

namespace StandIn;

/// <summary>As much of a Socket.IO server as the chat needs: WebSockets only, one namespace, no acknowledgements.</summary>
sealed class SocketIOConnection(HttpContext context) : IChatConnection
{
    // Often, because the time of a game under test runs ahead, and a line that is silent for a minute counts as dead.
    const int PingInterval = 5_000;

    const int MaxPayload = 1_000_000;

    readonly Channel<string> outbox = Channel.CreateUnbounded<string>();

    public string Id { get; } = Tokens.New(20);

    public void Emit(string name, object payload) => Send("42" + Json(new[] { name, payload }));

    public void Send(string packet) => outbox.Writer.TryWrite(packet);

    public void Mute() => outbox.Writer.TryComplete();

    public void Abort() => context.Abort();

    /// <summary>Ends with the connection. Events are handed on one at a time, in their order.</summary>
    public async Task Run(Action connected, Func<string, JsonElement, Task> received)
    {
        if (!context.WebSockets.IsWebSocketRequest)
        {
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
            return;
        }

        using var socket = await context.WebSockets.AcceptWebSocketAsync();
        using var pings = new Timer(_ => Send("2"), null, PingInterval, PingInterval);
        string[] upgrades = [];
        Send("0" + Json(new { sid = Id, upgrades, pingInterval = PingInterval, pingTimeout = 20_000, maxPayload = MaxPayload }));
        _ = Write(socket);
        try
        {
            while (await Read(socket) is { } packet && packet is not ("1" or "41"))
            {
                if (packet.StartsWith("40", StringComparison.Ordinal))
                {
                    Send("40" + Json(new { sid = Id }));
                    connected();
                }
                else if (packet.StartsWith("42[", StringComparison.Ordinal)
                    && JsonSerializer.Deserialize<JsonElement[]>(packet[2..]) is [var name, var payload])
                {
                    await received(name.ToString(), payload);
                }
            }

            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, context.RequestAborted);
        }
        catch (Exception error) when (error is WebSocketException or OperationCanceledException or JsonException)
        {
            // The client has gone, or does not speak the protocol.
        }
        finally
        {
            Mute();
        }
    }

    static string Json(object value) => JsonSerializer.Serialize(value, Wire.Options);

    async Task Write(WebSocket socket)
    {
        await foreach (var packet in outbox.Reader.ReadAllAsync())
        {
            await socket.SendAsync(Encoding.UTF8.GetBytes(packet), WebSocketMessageType.Text, true, CancellationToken.None);
        }
    }

    async Task<string?> Read(WebSocket socket)
    {
        var whole = new MemoryStream();
        var buffer = new byte[4096];
        while (whole.Length <= MaxPayload
            && await socket.ReceiveAsync(buffer, context.RequestAborted) is { CloseStatus: null } part)
        {
            whole.Write(buffer, 0, part.Count);
            if (part.EndOfMessage)
            {
                return Encoding.UTF8.GetString(whole.ToArray());
            }
        }

        return null;
    }
}
