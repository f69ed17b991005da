namespace QorvPlatform.Tessar.Database.MarqelServer;

/// <summary>One try at a connection, from the handshake to its end. The main thread looks at it step by step.</summary>
interface ISocketLink
{
    /// <summary>Null until the server has accepted the connection.</summary>
    string? Sid { get; }

    bool HasEnded { get; }

    SocketError? Error { get; }

    /// <summary>Rises with every ping and event from the server.</summary>
    int SignsOfLife { get; }

    /// <param name="arrived">The event's name, and the JSON array of that and its arguments.</param>
    bool TryReceive(out (string Name, string Packet) arrived);

    /// <summary>Events leave in the order of these calls. False once the link is over.</summary>
    bool Send(string name, object payload);

    /// <summary>What waits to be sent gets a moment to leave.</summary>
    void Close();
}
