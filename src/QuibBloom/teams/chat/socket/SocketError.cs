namespace QorvPlatform.Tessar.Database.MarqelServer;

enum SocketIOErrors
{
    /// <summary>The server was not reached, or the line broke.</summary>
    UnknownTransport,
    UnknownSid,
    BadHandshakeMethod,
    BadRequest,
    Forbidden,
    Internal,
    User,

    /// <summary>The server refused the connection with words of its own.</summary>
    Custom,
}

sealed record SocketError(SocketIOErrors Code, string Message);
