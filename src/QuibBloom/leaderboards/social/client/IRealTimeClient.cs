/*
 * Describes real-time play as a pair of interfaces: a game calls IRealTimeClient to open a room,
 * send and leave, and passes in an IRealTimeListener that is told what happens there.
 */
namespace QorvPlatform.Social;

/// <summary>The real-time rooms of the Google Play Games client.</summary>
public interface IRealTimeClient
{
    bool IsRoomConnected { get; }

    /// <summary>In the same order for everybody in the room.</summary>
    IReadOnlyList<Participant> ConnectedParticipants { get; }

    Participant Self { get; }

    void CreateQuickGame(int minOpponents, int maxOpponents, int variant, IRealTimeListener listener);

    void SendMessageToAll(bool reliable, byte[] data);

    void LeaveRoom();
}

public interface IRealTimeListener
{
    void OnRoomSetupProgress(float percent);

    void OnRoomConnected(bool success);

    void OnLeftRoom();

    void OnParticipantLeft(Participant participant);

    /// <summary>
    /// Peers come as ids, unlike in OnParticipantLeft, which hands over the whole participant.
    /// </summary>
    void OnPeersConnected(string[] participantIds);

    void OnPeersDisconnected(string[] participantIds);

    /// <summary>
    /// The data may be null, so an implementation has to check it before reading.
    /// </summary>
    void OnRealTimeMessageReceived(bool isReliable, string senderId, byte[]? data);
}

public sealed record Participant(string ParticipantId, string DisplayName);
