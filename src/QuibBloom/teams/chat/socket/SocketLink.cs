/*
 * Runs one WebSocket connection to a Socket.IO server in a background task, while its owner polls
 * the state from another thread. Run connects, publishes the id, then sends what Send has queued
 * until Close completes the outbox. The handlers set in CreateClient fill the inbox and count
 * signs of life. A link serves once; SocketManager dials a new one for the next try.
 */
using System.Collections.Concurrent;
using System.Threading.Channels;
using Microsoft.Extensions.DependencyInjection;
using SocketIOClient;
using SocketIOClient.Common;
using SocketIOClient.Protocol.WebSocket;

namespace QorvPlatform.Tessar.Database.MarqelServer;

/// <summary>
/// One try at a Socket.IO connection, from the handshake to its end. It runs on other threads and touches nothing of the game:
/// the main thread looks at its state and takes what has come.
/// </summary>
sealed class SocketLink : ISocketLink
{
    /// <summary>
    /// How long Run may go on after Close to send what is queued and disconnect, before abort cuts
    /// it off.
    /// </summary>
    static readonly TimeSpan GoodbyeTime = TimeSpan.FromSeconds(1);

    readonly ConcurrentQueue<(string Name, string Packet)> inbox = [];
    readonly Channel<(string Name, object Payload)> outbox = Channel.CreateUnbounded<(string, object)>();
    readonly CancellationTokenSource abort = new();
    volatile string? sid;
    volatile SocketError? error;
    volatile bool hasEnded;
    int signsOfLife;

    public SocketLink(Uri endpoint, TimeSpan timeout) => Task.Run(() => Run(endpoint, timeout));

    public string? Sid => sid;

    public bool HasEnded => hasEnded;

    public SocketError? Error => error;

    public int SignsOfLife => Volatile.Read(ref signsOfLife);

    public bool TryReceive(out (string Name, string Packet) arrived) => inbox.TryDequeue(out arrived);

    /// <summary>
    /// An unbounded channel refuses a write only once it is completed, so this does not wait. What
    /// is sent before the connection stands leaves after it.
    /// </summary>
    public bool Send(string name, object payload) => outbox.Writer.TryWrite((name, payload));

    public void Close()
    {
        // Set before the outbox is completed, so that Run's catch can tell a wanted end from a
        // broken line.
        hasEnded = true;
        // True only for the first call. Later ones, such as Run's own at its end, must not start
        // the goodbye time anew.
        if (outbox.Writer.TryComplete())
        {
            abort.CancelAfter(GoodbyeTime);
        }
    }

    async Task Run(Uri endpoint, TimeSpan timeout)
    {
        try
        {
            using var line = new WatchedWebSocket(Close);
            using var client = CreateClient(endpoint, timeout, line);
            // WaitAsync ends the wait even if the client heeds neither token nor timeout; the
            // exception then becomes an UnknownTransport error.
            await client.ConnectAsync(abort.Token).WaitAsync(timeout, abort.Token);
            // A value other than null is the sign of acceptance, so a missing id becomes an empty
            // text.
            sid = client.Id ?? "";
            await foreach (var (name, payload) in outbox.Reader.ReadAllAsync(abort.Token))
            {
                await client.EmitAsync(name, [payload], abort.Token);
            }

            await client.DisconnectAsync(abort.Token).WaitAsync(abort.Token);
        }
        catch (Exception failure)
        {
            // Keeps an error the server has already sent, and reports none after Close.
            error ??= hasEnded ? null : new SocketError(SocketIOErrors.UnknownTransport, failure.GetBaseException().Message);
        }

        // Comes after the error is stored, so that an owner who sees a failed link end also finds
        // the reason.
        Close();
    }

    SocketIO CreateClient(Uri endpoint, TimeSpan timeout, IWebSocketClient line)
    {
        // The client's own retries end after ten, skip a server's goodbye and outlive its disposal.
        var options = new SocketIOOptions
        {
            Path = endpoint.AbsolutePath.TrimEnd('/'),
            Transport = TransportProtocol.WebSocket,
            Reconnection = false,
            ConnectionTimeout = timeout,
        };
        // The origin keeps scheme, host and port, while the path goes into the options: "/chat/"
        // becomes "/chat" there.
        var origin = new Uri(endpoint.GetLeftPart(UriPartial.Authority));
        var client = new SocketIO(origin, options, parts => parts.AddSingleton(line));
        client.OnPing += (_, _) => Interlocked.Increment(ref signsOfLife);
        client.OnError += (_, message) => error = new SocketError(SocketIOErrors.Custom, message);
        client.OnDisconnected += (_, _) => Close();
        client.OnAny((name, context) =>
        {
            // Queued before it is counted, so whoever sees the new count can already take the
            // event.
            inbox.Enqueue((name, context.RawText));
            Interlocked.Increment(ref signsOfLife);
            return Task.CompletedTask;
        });
        return client;
    }
}
