/*
 * Plays matches through the static Match class, once against the editor's echo and otherwise
 * through Room, a room in memory that stands in for the phone's real-time service. Room notes the
 * commands the game sends and hands it packets as if from the opponent; the place in the room
 * decides who is master, 0 being the master. Listen gathers the events in one list, so a test can
 * check their order along with their content.
 */
using System.Text;
using QorvPlatform.Social;
using Zintra.MultiPlayer;
using Zintra.MultiPlayer.Editor;
using Zintra.MultiPlayer.GPGS;
using static Zintra.MultiPlayer.MatchImplBase;

namespace Tests.Leaderboards;

public class MatchTests
{
    [Fact]
    public void TheEchoPlaysAWholeRoundAndFallsSilentAtTheClose() => Fresh.Run(host =>
    {
        var heard = Listen();
        Match.SetActive(new MatchEditor101());
        Action[] steps =
        [
            () => Match.Open(1, opened => heard.Add($"open {opened}")),
            () => Match.Ready("Ann", 7, (opponent, message) => heard.Add($"ready {opponent.userData} {message}")),
            () => Match.Send("shot"),
            () => Match.Fin("won"),
            () => Match.ReMatch(true, again => heard.Add($"again {again}")),
            () =>
            {
                // The answer to this Ready would come later, but the close in the same step must
                // silence it. The second Close must not raise another event.
                Match.Ready("Ann", 8, (_, _) => heard.Add("too late"));
                Match.Close(false);
                Match.Close(false);
            },
        ];
        foreach (var step in steps)
        {
            step();
            // The echo answers after a delay, so each step gets time before the next one needs its
            // result.
            host.Run(1.1);
        }

        Assert.Equal(["open True", "ready Ann 7", "recv shot", "fin won", "again True", "close False"], heard);
        Assert.Equal(STATE.NONE, State);
    });

    [Fact]
    public void TheSecondInTheRoomLeavesTheEndToTheMaster() => Fresh.Run(host =>
    {
        var heard = Listen();
        var room = Room.Open(ownPlace: 1);
        // Only types that are allowed by name can be read from a packet, so this comes before the
        // first Shot arrives.
        AllowMessage<Shot>("shot");
        room.Deliver(PACKET.READY, new ReadyPacket("Bob", new Shot(3)));
        Match.Ready("Ann", null, (opponent, message) => heard.Add($"ready {opponent.userData} {message}"));
        // With both sides ready the state changes at once, while the callback follows in a later
        // step.
        Assert.Equal((STATE.PLAY, 0), (State, heard.Count));
        host.Step(2);

        Match.Fin("mine");
        // The second player's Fin is a mere request. The round goes on until the master's FIN
        // arrives, and the master's message is the one that counts.
        Assert.Equal(STATE.PLAY, State);
        room.Deliver(PACKET.FIN, "theirs");
        // The opponent's no is there before the player's own yes and must be remembered until
        // then.
        room.Deliver(PACKET.REMATCH, Match.User.No);
        Match.ReMatch(true, again => heard.Add($"again {again}"));
        Assert.Equal((STATE.OPENED, false), (State, Match.Opponent!.ready));
        room.Listener.OnPeersDisconnected(["0"]);
        Assert.Equal(["ready Bob Shot { Angle = 3 }", "fin theirs", "again False", "close True"], heard);
        Assert.Equal([PACKET.READY, PACKET.REQFIN, PACKET.REMATCH], room.Sent);
        Assert.False(room.IsRoomConnected);
    });

    [Fact]
    public void TheMasterTakesTheFirstEndAndDropsForeignPackets() => Fresh.Run(host =>
    {
        var heard = Listen();
        var room = Room.Open(ownPlace: 0);
        Match.Ready("Ann", null, (_, _) => heard.Add("ready"));
        room.Deliver(PACKET.READY, new ReadyPacket(null, null));
        // Broken bodies, unknown or unlisted types and an oversized text. The leading space is a
        // placeholder that the loop replaces with the PLAY command.
        string[] foreign =
        [
            "", "\u0002", "\u0002null", "\u0002{", """ {"type":"int","value":"x"}""", """ {"type":"int"}""",
            """ {"type":"System.IO.FileInfo","value":{}}""", """ {"type":"ready","value":[null,null]}""",
            $$""" {"type":"text","value":"{{new string('x', LargestPacket)}}"}""",
        ];
        foreach (var packet in foreign)
        {
            room.Listener.OnRealTimeMessageReceived(true, "1", Encoding.UTF8.GetBytes(packet.Replace(' ', (char)PACKET.PLAY)));
        }

        // A proper packet still gets through, so the foreign ones were dropped without ending the
        // match.
        room.Deliver(PACKET.PLAY, 5L);
        room.Deliver(PACKET.REQFIN, "first");
        room.Deliver(PACKET.REQFIN, "second");
        // The opponent alone being ready does not start a new round, so the third request finds
        // nothing to end.
        room.Deliver(PACKET.READY, new ReadyPacket(null, null));
        room.Deliver(PACKET.REQFIN, "third");
        Assert.Single(host.TakeErrors());
        Assert.Equal(["ready", "recv 5", "fin first"], heard);
        Assert.Equal([PACKET.READY, PACKET.FIN], room.Sent);
    });

    [Fact]
    public void AServiceWithoutRoomsRefusesTheMatch() => Fresh.Run(_ =>
    {
        List<bool> answers = [];
        // No room client is set here, so Open must answer false within the call and leave no state
        // behind.
        Match.SetActive(new MatchGPGS101());
        Match.Open(1, answers.Add);
        Assert.Equal((false, STATE.NONE), (answers.Single(), State));
    });

    static List<string> Listen()
    {
        List<string> heard = [];
        Match.OnRecv += message => heard.Add($"recv {message}");
        Match.OnFin += message => heard.Add($"fin {message}");
        Match.OnClose += byOpponent => heard.Add($"close {byOpponent}");
        return heard;
    }

    sealed record Shot(int Angle);

    sealed class Room(int ownPlace) : IRealTimeClient
    {
        public IRealTimeListener Listener { get; private set; } = null!;
        public List<PACKET> Sent { get; } = [];
        public bool IsRoomConnected { get; private set; }
        public IReadOnlyList<Participant> ConnectedParticipants => [new("0", "First"), new("1", "Second")];
        public Participant Self => ConnectedParticipants[ownPlace];

        /// <summary>
        /// The client has to be in place before Match.Open, which reaches CreateQuickGame. That
        /// answers at once, so Listener is set when this returns.
        /// </summary>
        public static Room Open(int ownPlace)
        {
            var room = new Room(ownPlace);
            PlayGames.Client = new FakePlayGames { RealTime = room };
            Match.SetActive(new MatchGPGS101());
            Match.Open(1, Assert.True);
            return room;
        }

        public void CreateQuickGame(int minOpponents, int maxOpponents, int variant, IRealTimeListener listener)
        {
            Listener = listener;
            IsRoomConnected = true;
            listener.OnRoomConnected(true);
        }

        /// <summary>
        /// The first byte of a packet is its command; the rest is not kept.
        /// </summary>
        public void SendMessageToAll(bool reliable, byte[] data) => Sent.Add((PACKET)data[0]);

        public void LeaveRoom() => IsRoomConnected = false;

        /// <summary>
        /// The sender is the other place: from 0 it is "1", from 1 it is "0".
        /// </summary>
        public void Deliver(PACKET cmd, object? message) =>
            Listener.OnRealTimeMessageReceived(true, $"{1 - ownPlace}", ObjectToByteArray(cmd, message));
    }
}
