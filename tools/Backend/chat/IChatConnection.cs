namespace StandIn;

/// <summary>The server's end of a connection to one game. Nothing here waits, so it may be called under the lock.</summary>
public interface IChatConnection
{
    string Id { get; }

    void Emit(string name, object payload);

    /// <summary>Sends a packet just as it is given.</summary>
    void Send(string packet);

    /// <summary>Nothing more reaches the client, which has not noticed yet.</summary>
    void Mute();

    void Abort();
}
