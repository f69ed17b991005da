/*
 * Joins the game's end of a chat, which sends by name and polls TryReceive, to the service's end,
 * which emits packets. What the game sends goes through the memory line, which may give it a
 * fault, and reaches the service in Hear; what the service emits goes straight into the inbox. A
 * guest exists only between a successful Open and Leave.
 */
using System.Text.Json;
using QorvPlatform.Tessar.Database.MarqelServer;
using StandIn;

namespace Tests;

/// <summary>Both ends of one chat connection in memory.</summary>
sealed class ChatLine : ISocketLink, IChatConnection
{
    readonly Queue<(string Name, string Packet)> inbox = [];
    readonly ChatService chat;
    readonly MemoryLine line;
    ChatService.Guest? guest;
    bool isMute;
    long latest;

    public ChatLine(ChatService chat, MemoryLine line)
    {
        this.chat = chat;
        this.line = line;
        // Open uses both fields above, so they are set first.
        latest = line.Send("/chat/socket/", Open);
    }

    public string Id { get; } = Tokens.New(20);

    public string? Sid { get; private set; }

    public bool HasEnded { get; private set; }

    public SocketError? Error { get; private set; }

    public int SignsOfLife { get; private set; }

    public bool TryReceive(out (string Name, string Packet) arrived) => inbox.TryDequeue(out arrived);

    public bool Send(string name, object payload)
    {
        if (!HasEnded)
        {
            // The payload has to be a boxed JsonElement, and the cast runs only when the line
            // delivers it.
            latest = line.Send($"/chat/{name}", fault => Hear(name, (JsonElement)payload, fault), latest);
        }

        return !HasEnded;
    }

    public void Close()
    {
        // Nothing more passes either way from now on, but the guest stays until Leave runs, so
        // Hear can still pass on what was sent before.
        HasEnded = true;
        line.Do(Leave, latest);
    }

    /// <summary>
    /// In Socket.IO, 42 marks an event, whose body is an array of name and payload:
    /// 42["name",{...}].
    /// </summary>
    public void Emit(string name, object payload) => Send($"42{JsonSerializer.Serialize(new[] { name, payload }, Wire.Options)}");

    public void Send(string packet)
    {
        if (isMute || HasEnded)
        {
            return;
        }

        // Packets other than events count here too, though they never reach the inbox.
        SignsOfLife++;
        if (packet.StartsWith("42", StringComparison.Ordinal))
        {
            Receive(packet[2..]);
        }
    }

    public void Mute() => isMute = true;

    public void Abort()
    {
        // Unlike Close, this leaves at once, without the line.
        HasEnded = true;
        Leave();
    }

    void Open(Fault? fault)
    {
        line.Note($"chat connects {fault}");
        if (fault != null)
        {
            HasEnded = true;
            Error = new(SocketIOErrors.UnknownTransport, $"{fault}");
        }
        else if (!HasEnded)
        {
            Sid = Id;
            // Set before the greeting, so that a hang-up during it finds a guest to take out.
            guest = chat.Welcome(this);
            guest.Greet();
        }
    }

    void Hear(string name, JsonElement payload, Fault? fault)
    {
        line.Note($"chat > {name} {fault}");
        if (guest != null)
        {
            chat.Hear(guest, name, payload, fault);
        }
    }

    void Leave()
    {
        if (guest != null)
        {
            chat.Leave(guest);
            // Close and Abort may both lead here, and the second finds nothing left to do.
            guest = null;
        }
    }

    // A client that cannot read what has come hangs up.
    void Receive(string json)
    {
        try
        {
            var name = JsonSerializer.Deserialize<JsonElement[]>(json)![0].GetString()!;
            line.Note($"chat < {name}");
            inbox.Enqueue((name, json));
        }
        catch (JsonException)
        {
            Abort();
        }
    }
}
