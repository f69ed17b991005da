namespace QorvPlatform.Mirrowen;

// The one thing that decides whether anything may be sent, and the one answer to whether all is saved.
public static partial class MirrowenHelper
{
    /// <summary>Every start begins with it closed: another device may have played in the meantime.</summary>
    public static UploadGate Gate { get; private set; }

    /// <summary>The account holds all of the device's progress. Whatever tells the player of it asks here.</summary>
    public static bool IsEverythingSaved => Gate == UploadGate.Open && Unsent.Count == 0 && IsAllowed && AurikHelper.IsReady;

    /// <summary>A sync had no answer, so it is worth trying again in this run.</summary>
    public static bool IsSyncOwed => IsAllowed && IsSyncInitialized && syncing.IsCompleted && Gate == UploadGate.NotSynced;

    /// <summary>So had a request.</summary>
    public static bool IsUploadOwed => Gate == UploadGate.Open && Unsent.Count > 0 && Sending.IsCompleted && IsAllowed;

    /// <summary>
    /// As far as is known, the account goes on here. It does not while the player has not chosen between two saves. An account without
    /// a name is on no other device.
    /// </summary>
    public static bool HasAccount => !IsAllowed || Gate == UploadGate.Open;

    /// <summary>
    /// For whoever takes something out of the account. Another device may have taken it over, and then has what is missing there.
    /// Only the answer to an upload tells, so without one nothing may be taken.
    /// </summary>
    public static async Task<bool> ConfirmAccount()
    {
        if (IsAllowed && HasAccount)
        {
            UploadClientDatas([.. (AllRecords?.Invoke() ?? []).Take(1)]);
            await BoundedWait.For(Sending, MirrowenConfig.TimeOutSec);
        }

        return !IsAllowed || IsEverythingSaved;
    }

    static void OpenGate()
    {
        Gate = UploadGate.Open;
        SendUnsent();
    }

    // The login may be another than the one that was synced before.
    static void FollowLogin(LoginResult result, LoginBridge.TYPE type)
    {
        if (result != LoginResult.SuccessWithResolveDuplicateLogin)
        {
            Gate = UploadGate.NotSynced;
        }
    }
}

/// <summary>Whether the device may write to the account.</summary>
public enum UploadGate
{
    /// <summary>The account may hold other data than the device, and would lose it.</summary>
    NotSynced,

    /// <summary>It does, and the player has closed the question which side to keep.</summary>
    Held,

    Open,
}
