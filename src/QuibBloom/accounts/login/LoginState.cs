namespace QorvPlatform.Aurik;

/// <summary>Where the account stands with its server.</summary>
public enum LoginState
{
    Connected,

    /// <summary>The social login belongs to another account, and one of the two is being chosen.</summary>
    DuplicateLogin,

    /// <summary>The login has failed, and is tried again later.</summary>
    Disconnected,

    TryConnect,
    SessionExpired,
}
