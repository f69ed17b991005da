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

static class DBErrorCodes
{
    /// <summary>No usable answer came, so the server may or may not have done the work.</summary>
    public static bool IsUnanswered(this DBErrorCode code) => code is DBErrorCode.UnknownError or DBErrorCode.ServerError;
}
