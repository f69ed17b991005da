/*
 * Carries a match over a Google Play Games room and is itself the listener for that room's events.
 * Opening requests a quick game, and OnRoomConnected then sets up the players, chooses the master
 * and reports through OnOpenInternal. Outgoing messages are packed by ObjectToByteArray, incoming
 * ones unpacked and passed to OnRecvInternal. Departures from the room end in Close.
 */
using QorvPlatform.Social;

namespace Zintra.MultiPlayer.GPGS;

/// <summary>A quick match with one opponent in a room of the Google Play Games client.</summary>
public sealed class MatchGPGS101 : MatchImplBase, IRealTimeListener
{
    const string Tag = "MatchGPGS101.";

    public int gameVariant;

    static IRealTimeClient? Rooms => PlayGames.Client.RealTime;

    public void OnAuthenticated(bool success)
    {
        Debugger.Verbose($"{Tag}OnAuthenticated : {success}");
        Debugger.Assert(State == STATE.OPEN, $"{Tag}OnAuthenticated state:{State}");
        if (success)
        {
            CreateQuickGame(gameVariant);
        }
        else
        {
            // Without a sign-in no room can be requested, so the opening ends here.
            OnOpenInternal(false);
        }
    }

    public void OnRoomSetupProgress(float percent) => Debugger.Verbose($"{Tag}OnRoomSetupProgress : {percent}");

    public void OnRoomConnected(bool success)
    {
        Debugger.Verbose($"{Tag}OnRoomConnected : {success}");
        // A connection that comes when no opening is pending must not replace the players or the
        // master.
        if (State != STATE.OPEN)
        {
            return;
        }

        if (success)
        {
            Match.Me = new();
            Match.Opponent = new();
            ChooseMaster(Rooms!);
        }

        // Comes last, so that the players and the master role are in place when the opening is
        // reported.
        OnOpenInternal(success);
    }

    public void OnLeftRoom()
    {
        Debugger.Verbose($"{Tag}OnLeftRoom");
        // CloseImpl leaves the room itself; once the match is closed, the resulting event must not
        // close it again.
        if (State != STATE.NONE)
        {
            Close(opponent: false);
        }
    }

    public void OnParticipantLeft(Participant participant)
    {
        Debugger.Verbose($"{Tag}OnParticipantLeft : {participant.DisplayName}");
        Close(opponent: true);
    }

    public void OnPeersConnected(string[] participantIds) => Debugger.Verbose($"{Tag}OnPeersConnected : {participantIds.Length}");

    public void OnPeersDisconnected(string[] participantIds)
    {
        Debugger.Verbose($"{Tag}OnPeersDisconnected : {participantIds.Length}");
        Close(opponent: true);
    }

    public void OnRealTimeMessageReceived(bool isReliable, string senderId, byte[]? data)
    {
        // Offset 1 skips the command byte. A packet of one byte or none is refused here, so
        // data[0] exists below.
        if (data == null || !ByteArrayToObject(data, 1, out var message))
        {
            Debugger.Verbose($"{Tag}OnRealTimeMessageReceived : dropped {data?.Length ?? 0} bytes from {senderId}");
            return;
        }

        Debugger.Verbose($"{Tag}OnRealTimeMessageReceived : cmd({data[0]}) isReliable({isReliable}) "
            + $"senderId({senderId}) dateLen({data.Length})");
        // The cast accepts any byte; a value that is no command ends in the default case of
        // OnRecvInternal.
        OnRecvInternal((PACKET)data[0], message);
    }

    /// <summary>
    /// The callback is not used here, as the outcome is reported through OnOpenInternal.
    /// </summary>
    protected override void OpenImpl(int gameVariant, Action<bool>? callback)
    {
        if (Rooms is { IsRoomConnected: true })
        {
            Rooms.LeaveRoom();
        }

        CreateQuickGame(gameVariant);
    }

    protected override void CloseImpl(bool opponent)
    {
        Debugger.Verbose($"{Tag}CloseImpl called");
        Rooms?.LeaveRoom();
    }

    protected override void SendInternalImpl(PACKET cmd, object? msg)
    {
        // A message that is refused as too large or not allowed gives null, and nothing is sent.
        if (ObjectToByteArray(cmd, msg) is { } packet)
        {
            Rooms?.SendMessageToAll(reliable: true, packet);
        }
    }

    /// <summary>
    /// Lets both devices settle the role without a message: the first in the list is master. For
    /// ids a and b, the device of a finds place 0 and becomes master, that of b finds 1 and does
    /// not. This relies on both clients listing the participants in the same order.
    /// </summary>
    static void ChooseMaster(IRealTimeClient room)
    {
        List<string> ids = [.. room.ConnectedParticipants.Select(participant => participant.ParticipantId)];
        var own = room.Self.ParticipantId;
        var place = ids.IndexOf(own);
        Debugger.Assert(ids.Count == 2, $"{Tag}OnRoomConencted participant length not 2: {ids.Count}");
        Debugger.Assert(place is 0 or 1, $"{Tag}OnRoomConencted any match {own},{string.Join(',', ids.Take(2))}");
        // If the own id is not among the first two, the role stays as it was.
        Match.IsMaster = place is 0 or 1 ? place == 0 : Match.IsMaster;
        Debugger.Verbose($"{Tag}OnRoomConencted IsMaster set : {Match.IsMaster}");
    }

    void CreateQuickGame(int variant)
    {
        // With no client the opening fails at once, and the conditional call below does nothing.
        if (Rooms == null)
        {
            OnOpenInternal(false);
        }

        Rooms?.CreateQuickGame(minOpponents: 1, maxOpponents: 1, variant, this);
    }
}
