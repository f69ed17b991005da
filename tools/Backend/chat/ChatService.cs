namespace StandIn;

/// <summary>
/// The teams' chat rooms and the lives given in them. The public members act for any player, connected or not, which is how
/// made-up players and a test's bystanders take part.
/// </summary>
public sealed partial class ChatService(Server server) : Service(server, "/chat")
{
    public const int LogLength = 100;
    public const int GiversOfARequest = 5;

    readonly Kept kept = server.State.Keep<Kept>("chat");
    readonly List<Guest> guests = [];

    /// <summary>With the ids of giver and asker, under the server's lock and before either is told.</summary>
    public event Action<string, string>? LifeGiven;

    public MadeUpPlayers MadeUp { get; } = new(server);

    Roster Roster => Server.Get<TeamService>().Roster;

    public override void Map(Routes routes) => routes.Socket("/socket/", Serve);

    /// <summary>The game has one section for teams and chat, which the team service writes.</summary>
    public override void Configure(GameConfiguration game)
    {
    }

    public override void OnAccountDeleted(string userId) => kept.Hearts.Remove(userId);

    public ChatEntry[] LogOf(string teamId) => Server.Change(() => Log(teamId).ToArray());

    public StoredHeart[] HeartsFor(string userId) => Server.Change(() => kept.Hearts.GetValueOrDefault(userId, []).ToArray());

    public bool IsInRoom(string teamId, string userId) =>
        Server.Change(() => GuestsOf(userId).Any(guest => guest.Rooms.Contains(teamId)));

    /// <summary>Sends the player's connections a packet just as it is given, such as <c>42["kick",{}]</c>.</summary>
    public void SendPacket(string userId, string packet) =>
        Server.Change(() => GuestsOf(userId).ForEach(guest => guest.Socket.Send(packet)));

    /// <summary>The player's line dies and neither side has noticed: what is sent to them is lost.</summary>
    public void Deafen(string userId) => Server.Change(() => GuestsOf(userId).ForEach(guest => guest.Socket.Mute()));

    /// <summary>A message from a member to their team.</summary>
    public ChatEntry Say(StoredPlayer member, string text, string type = ChatEntry.Normal, TimeSpan ago = default) =>
        Post(member.TeamId, type, member.UserId, member.Name, text, ago);

    public ChatEntry AskForLives(StoredPlayer member) => Say(member, $"{member.Name} asking for lives!", ChatEntry.HeartRequest);

    /// <summary>Makes the player an applicant, and tells the team.</summary>
    public ChatEntry AskToJoin(StoredTeam team, StoredPlayer player) => Server.Change(() =>
    {
        Roster.Apply(team, player);
        return Post(team.Id, ChatEntry.JoinRequest, player.UserId, player.Name, $"{player.Name} wants to join the guild!");
    });

    public ChatEntry Post(string teamId, string type, string userId, string userName, string text, TimeSpan ago = default) =>
        Server.Change(() =>
        {
            var entry = new ChatEntry(Tokens.New(), teamId, type, userId, userName, text, [], (Server.Now - ago).UtcDateTime);
            var log = Log(teamId);
            log.Add(entry);
            log.RemoveRange(0, Math.Max(0, log.Count - LogLength));

            // A notice under a newcomer's id is their acceptance, which they must hear wherever they are. An applicant hears
            // nothing else of the room but the request itself.
            var isWelcome = type == ChatEntry.Notice && Roster.Member(teamId, userId) != null;
            var alsoTo = isWelcome || type == ChatEntry.JoinRequest ? GuestsOf(userId) : [];
            foreach (var guest in Audience(teamId).Union(alsoTo))
            {
                guest.Socket.Emit("chat", entry);
            }

            return entry;
        });

    public void Delete(string teamId, string chatId) => Server.Change(() =>
    {
        if (Log(teamId).RemoveAll(entry => entry._id == chatId) > 0)
        {
            Audience(teamId).ForEach(guest => guest.Socket.Emit("deleteChat", new { chatId }));
        }
    });

    /// <summary>Answers a teammate's newest request. False when there is none, or the giver has answered it already.</summary>
    public bool GiveLife(StoredPlayer giver, string askerId) => Server.Change(() =>
    {
        var log = Log(giver.TeamId);
        var request = log.FindLast(entry => entry.type == ChatEntry.HeartRequest && entry.userId == askerId);
        if (request == null || giver.UserId == askerId || request.senders.Contains(giver.UserId))
        {
            return false;
        }

        LifeGiven?.Invoke(giver.UserId, askerId);
        request.senders.Add(giver.UserId);
        if (request.senders.Count >= GiversOfARequest)
        {
            log.Remove(request);
        }

        var count = new { request.teamId, requestUserId = askerId, senderUserId = giver.UserId, request.type };
        Audience(giver.TeamId).ForEach(guest => guest.Socket.Emit("raiseHeartCount", count));
        Deliver(giver, askerId);
        return true;
    });

    void Deliver(StoredPlayer giver, string askerId)
    {
        // A game that is not in the room yet does not know its team, and would drop the announcement.
        if (Audience(giver.TeamId).FindLast(guest => guest.UserId == askerId) is { } asker)
        {
            asker.Socket.Emit("heartReceive", new { userName = giver.Name });
        }
        else if (Roster.Players.GetValueOrDefault(askerId) is not { IsMadeUp: true })
        {
            kept.Hearts[askerId] = [.. HeartsFor(askerId), new StoredHeart(Tokens.New(), askerId, giver.Name)];
            GuestsOf(askerId).ForEach(ListHearts);
        }
    }

    List<ChatEntry> Log(string teamId) => kept.Logs.TryGetValue(teamId, out var log) ? log : kept.Logs[teamId] = [];

    List<Guest> GuestsOf(string userId) => guests.FindAll(guest => guest.UserId == userId);

    /// <summary>Applicants wait in the room too, but hear nothing of it.</summary>
    List<Guest> Audience(string teamId) =>
        guests.FindAll(guest => guest.Rooms.Contains(teamId) && Roster.Member(teamId, guest.UserId) != null);

    /// <summary>A connected game.</summary>
    public sealed class Guest(IChatConnection socket)
    {
        internal IChatConnection Socket => socket;

        /// <summary>Empty until the game has said who it is. The protocol has no proof for that.</summary>
        internal string UserId { get; set; } = "";

        internal HashSet<string> Rooms { get; } = [];

        /// <summary>The lists of stored lives that were sent and are not acknowledged yet.</summary>
        internal Queue<StoredHeart[]> Listed { get; } = [];

        /// <summary>Asks the game who it is.</summary>
        public void Greet() => socket.Emit("requestInfo", new { cid = socket.Id });
    }

    sealed class Kept
    {
        public Dictionary<string, List<ChatEntry>> Logs = [];
        public Dictionary<string, List<StoredHeart>> Hearts = [];
    }
}
