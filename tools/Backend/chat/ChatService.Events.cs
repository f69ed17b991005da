using System.Collections.Concurrent;
using System.Text.Json;
using Microsoft.AspNetCore.Http;

namespace StandIn;

// What connected games send. Each event can be given a fault like a call, under the path "/chat/" and its name.
public sealed partial class ChatService
{
    readonly ConcurrentQueue<(string UserId, string Name, string Payload)> heard = [];

    /// <summary>Every event so far in the order of arrival, if the options ask for calls to be recorded.</summary>
    public IReadOnlyList<(string UserId, string Name, string Payload)> Heard => [.. heard];

    async Task Serve(HttpContext context)
    {
        var socket = new SocketIOConnection(context);
        var guest = Welcome(socket);
        try
        {
            await socket.Run(guest.Greet, (name, data) => Receive(guest, name, data));
        }
        finally
        {
            Leave(guest);
        }
    }

    /// <summary>Somebody has connected. Whoever runs the connection hands on what the game sends, and its end.</summary>
    public Guest Welcome(IChatConnection connection) => Server.Change(() =>
    {
        var guest = new Guest(connection);
        guests.Add(guest);
        return guest;
    });

    public void Leave(Guest guest) => Server.Change(() => guests.Remove(guest));

    /// <summary>An event from the game.</summary>
    /// <param name="order">What befalls it.</param>
    public void Hear(Guest guest, string name, JsonElement payload, Fault? order)
    {
        if (order is Fault.CutAfter)
        {
            guest.Socket.Mute();
        }

        if (order is null or Fault.CutAfter && (guest.UserId != "" || name == "responseInfo"))
        {
            Server.Change(() => Handle(guest, name, payload));
        }

        if (order is Fault.CutBefore or Fault.CutAfter)
        {
            guest.Socket.Abort();
        }
        else if (order is Fault.Garbage)
        {
            guest.Socket.Send("42[\"chat\",{\u0001");
        }
    }

    async Task Receive(Guest guest, string name, JsonElement payload)
    {
        var order = Server.Faults.Take($"{Prefix}/{name}");
        if (Server.Options.RecordsCalls)
        {
            heard.Enqueue((guest.UserId, name, payload.GetRawText()));
        }

        Hear(guest, name, payload, order is HeldCall held ? await held.Wait(Server.Stopping) : order as Fault?);
    }

    void Handle(Guest guest, string name, JsonElement payload)
    {
        On<ChatWire.Player>("responseInfo", player => guest.UserId = player.userId);
        On<ChatWire.Visit>("enterTeamChat", visit => Enter(guest, visit.teamId));
        On<ChatWire.Visit>("leaveTeamChat", room => Answer("leaveTeamResult", new { result = guest.Rooms.Remove(room.teamId) }));
        On<ChatWire.Room>("chatlog", room => AsMember(room.teamId, _ => Answer("chatlog", Log(room.teamId))));
        On<ChatWire.Message>("chat", message => Chat(guest, message));
        On<ChatWire.Asking>("requestHeart", asking => AsMember(asking.teamId, member => Ask(member, asking.message)));
        On<ChatWire.Gift>("sendHeart", gift => AsMember(gift.teamId, member => GiveLife(member, gift.requestUserId)));
        On<ChatWire.Kick>("kick", kick => AsMember(kick.teamId, _ => AnnounceKick(kick.teamId, kick.userId)));
        On<ChatWire.Deletion>("deleteChat", deletion => DeleteFor(guest, deletion));
        On<ChatWire.Player>("checkHeartMessage", _ => ListHearts(guest));
        On<ChatWire.Player>("heartMessageReceive", _ => ForgetListed(guest));

        // Only checked for its form: the game has no handler for an answer, and learns of an acceptance by the notice.
        On<ChatWire.Answer>("joinPrivateTeamResult", _ => { });

        void On<T>(string expected, Action<T> handler)
        {
            if (name == expected)
            {
                handler(payload.Deserialize<T>(Wire.Options) ?? throw new JsonException("The payload is empty."));
            }
        }

        void Answer(string answer, object data) => guest.Socket.Emit(answer, data);

        void AsMember(string teamId, Action<StoredPlayer> work)
        {
            if (guest.Rooms.Contains(teamId) && Roster.Member(teamId, guest.UserId) is { } member)
            {
                work(member);
            }
        }
    }

    void Enter(Guest guest, string teamId)
    {
        var player = Roster.Member(teamId, guest.UserId) ?? Roster.Applicant(teamId, guest.UserId);
        guest.Socket.Emit("enterTeamResult", new { result = player != null });
        if (player != null && guest.Rooms.Add(teamId))
        {
            MadeUp.Notice(Roster.Teams[teamId], player);
        }
    }

    // By room and not by membership: those who leave say so once they are out, and applicants ask before they are in.
    void Chat(Guest guest, ChatWire.Message message)
    {
        var isMember = Roster.Member(message.teamId, guest.UserId) != null;
        var isOwn = message.userId == guest.UserId;
        var isAllowed = message.type switch
        {
            ChatEntry.Notice => isMember || isOwn,
            ChatEntry.JoinRequest => isOwn && Roster.Applicant(message.teamId, guest.UserId) != null,
            _ => isMember && isOwn,
        };
        if (isAllowed && guest.Rooms.Contains(message.teamId))
        {
            Post(message.teamId, message.type, message.userId, message.userName, message.message);
            MadeUp.Hear(guest.UserId, message.teamId, message.type);
        }
    }

    void Ask(StoredPlayer member, string text)
    {
        Say(member, text, ChatEntry.HeartRequest);
        MadeUp.Hear(member.UserId, member.TeamId, ChatEntry.HeartRequest);
    }

    void DeleteFor(Guest guest, ChatWire.Deletion deletion)
    {
        if (guest.Rooms.Contains(deletion.teamId))
        {
            Delete(deletion.teamId, deletion.chatId);
        }
    }

    // The team service has the say; this only passes on what has happened there.
    internal void AnnounceKick(string teamId, string userId)
    {
        if (Roster.Member(teamId, userId) == null)
        {
            foreach (var guest in GuestsOf(userId).Where(guest => guest.Rooms.Remove(teamId)))
            {
                guest.Socket.Emit("kick", new { userId });
            }
        }
    }

    void ListHearts(Guest guest)
    {
        var hearts = HeartsFor(guest.UserId);
        guest.Listed.Enqueue(hearts);
        guest.Socket.Emit("heartMessage", hearts);
    }

    void ForgetListed(Guest guest)
    {
        if (guest.Listed.TryDequeue(out var listed))
        {
            kept.Hearts.GetValueOrDefault(guest.UserId)?.RemoveAll(listed.Contains);
        }
    }
}
