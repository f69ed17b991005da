namespace QorvPlatform.Tessar;

/// <summary>How a team operation ended; <see cref="None"/> is success.</summary>
public enum DBErrorCode
{
    None,
    NotInitialized,
    InvalidInput,
    NotImplemented,
    AlreadyExistUID,
    NotExistChatID,
    NotExistChatMessageID,
    NoChatMessageProvided,
    NotExistTeamID,
    TeamIsFull,
    NotExistUserID,
    PendingJoinRequest,
    AlreadyHasJoinedTeam,
    ChatTypeMismatch,
    AlreadySendHeart,
    ReachMaxHeartSendCount,
    NoAuthority,
    NotExistMemberID,
    UserNotJoinTeam,
    LevelIsNotEnough,
    NoInternetConnection,
    NotAwaitingUser,

    /// <summary>The chat server did not get, or did not confirm, what was sent.</summary>
    TransactionFail,
    InappropriateParameter,
    KickedMemberID,
    ServerError,

    /// <summary>Also every call to the team service that brought no usable reply.</summary>
    UnknownError,
}
