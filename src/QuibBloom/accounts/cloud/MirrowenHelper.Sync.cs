namespace QorvPlatform.Mirrowen;

// Bringing device and account together after a login. The order is what keeps progress safe:
// hold the uploads, claim the account, let the player choose, write, and only then store the stamp and let go.
public static partial class MirrowenHelper
{
    const string FirstSync = "firstSync";

    public static event Action? OnSuccessDataSync;

    public static Task<SyncResult> SyncWithInitLoginResult(LoginResult result, LoginBridge.TYPE type) =>
        SyncAfterLogin(result, type, "Mirrowen :: SyncWithInitLoginResult : invoke callback with ");

    public static Task<SyncResult> SyncWithSocialLoginResult(LoginResult result, LoginBridge.TYPE type) =>
        SyncAfterLogin(result, type, "Mirrowen :: SyncWithSocialLoginResult : ");

    public static async Task<SyncResult> Sync()
    {
        Debugger.Verbose("MirrowenHelper :: Sync");
        if (!await WaitUntilReadyToSync())
        {
            Debugger.Verbose("MirrowenHelper :: Sync Fail. IsReady is false");
            return SyncResult.Fail;
        }

        await Sending;
        if (await LoadDataIfNotEqual(AurikHelper.SessionKey, LastUpdatedAt) is not { } reply)
        {
            return SyncResult.Fail;
        }

        Debugger.Verbose($"MirrowenHelper :: LoadDataIfNotEqual. result : {reply.result} / reason : {reply.reason}");
        Debugger.Verbose($"local saved LastUpdatedAt : {LastUpdatedAt}");
        Debugger.Assert(
            reply.result is RestReply.Success or FirstSync or RestReply.Failure, $"not supported sync result : {reply.result}");
        if (reply.result is not (RestReply.Success or FirstSync))
        {
            return SyncResult.Fail;
        }

        AreUploadsHeld = reply is { result: RestReply.Success, isEqual: false };
        var isSynced = reply.result == FirstSync ? await ReplaceDataIfNotEqual(false) : reply.isEqual || await Reconcile(reply);
        return isSynced ? SyncResult.Success : SyncResult.Fail;
    }

    static async Task<SyncResult> SyncAfterLogin(LoginResult result, LoginBridge.TYPE type, string outcomeLine)
    {
        if (!CheckAllowed())
        {
            return SyncResult.NotAllowed;
        }

        var outcome = SyncResult.Fail;
        if (result == LoginResult.Success)
        {
            outcome = await SyncUnderLock();
            Debugger.Verbose($"{outcomeLine}{outcome}, {type}");
        }
        else if (result == LoginResult.SuccessWithResolveDuplicateLogin)
        {
            Debugger.Verbose($"MirrowenHelper :: Login callback result is {result}. already synced when resolve duplicate login");
            outcome = SyncResult.Success;
        }
        else
        {
            Debugger.Verbose($"MirrowenHelper :: Login callback result is .. {result}");
        }

        IsSyncInitialized = true;
        if (outcome == SyncResult.Success)
        {
            CatchUp();
            EngineLog.Guard(OnSuccessDataSync);
        }
        else if (LastUpdatedAt == None)
        {
            // The account may be empty still. A single upload would leave half a set there that passes for current.
            SetBehind(true);
        }

        return outcome;
    }

    static async Task<SyncResult> SyncUnderLock()
    {
        using var hold = ScreenLock.Hold(ScreenLock.DefaultMessage);
        try
        {
            return await Sync();
        }
        catch (Exception error)
        {
            EngineLog.Exception(error);
            return SyncResult.Fail;
        }
    }

    static async Task<bool> Reconcile(LoadDataIfNotEqualResult reply)
    {
        Debugger.Assert(reply.serverData != null, "Mirrowen :: Sync :: serverDatas is null !!");
        Debugger.Assert(DataConflictResolver != null, "Mirrowen :: Sync :: dataconflictResolver is null !!");
        if (reply.serverData is not { } texts || DataConflictResolver == null || !await ClaimAccount())
        {
            return false;
        }

        var serverObjects = DeserializeWithDataObjects(texts);
        switch (await WaitUntilReadyToResolveConflict() ? await Choose(reply, serverObjects) : ResolveDataConflictResult.None)
        {
            case ResolveDataConflictResult.SelectClient:
                return await ReplaceDataIfNotEqual(false);
            case ResolveDataConflictResult.SelectServer:
                SaveToClient(serverObjects);
                FinishTaking(reply.lastUpdatedAt);
                return true;
            case ResolveDataConflictResult.Error when !dataConverters.Keys.All(texts.ContainsKey):
                // Half a set can never be chosen, so only uploads can make this account whole again.
                AreUploadsHeld = false;
                return false;
            default:
                return false;
        }
    }

    static Task<ResolveDataConflictResult> Choose(
        LoadDataIfNotEqualResult reply, IReadOnlyDictionary<string, DataObjectBase> serverObjects) =>
        DataConflictResolver!.Execute(LastUpdatedAt, GetAllClientDataObjects(), reply.lastUpdatedAt ?? "", serverObjects);

    static async Task<bool> ClaimAccount()
    {
        var reply = await UpdateDeviceId();
        Debugger.Assert(reply != null, "Mirrowen :: UpdateDeviceId fail !! response is null");
        if (reply is { result: not RestReply.Success })
        {
            Debugger.Verbose($"Mirrowen :: UpdateDeviceId fail !! : result : {reply.result} / reason : {reply.reason}");
        }

        return reply?.result == RestReply.Success;
    }

    /// <summary>Only once the server's data is written, or the next sync would find the device current without it.</summary>
    static void FinishTaking(string? lastUpdatedAt)
    {
        StoreStamp(lastUpdatedAt);
        AreUploadsHeld = false;
        SetBehind(false);
    }
}

/// <summary>How a sync with the cloud ended.</summary>
public enum SyncResult
{
    Success,
    Fail,
    NotAllowed,
}
