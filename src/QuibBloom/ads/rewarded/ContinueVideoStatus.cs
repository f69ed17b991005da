namespace QuibBloom;

/// <summary>Whether the Continue popup may offer a video, or the first reason why not.</summary>
public enum ContinueVideoStatus
{
    CanShow,
    NotInitialized,
    BeforeUnlockLevel,
    IsPurchasedUser,
    ContinuedWithCoin,
    ContinuedWithVideo,
    PassThisTry,
    LastContinuedIn5Minute,
}
