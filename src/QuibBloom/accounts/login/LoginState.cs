namespace QorvPlatform.Aurik;

/// <summary>Where the account stands with its server.</summary>
public enum LoginState
{
    Connected,

    /// <summary>The social login belongs to another account, and one of the two is being chosen.</summary>
    DuplicateLogin,

    /// <summary>The start-up login has failed; nothing tries again in this run.</summary>
    Disconnected,

    TryConnect,
    SessionExpired,
}
