namespace QorvPlatform.Mirrowen;

// Bringing device and account together after a login. The order is what keeps progress safe:
// close the gate, claim the account, let the player choose, write, and only then store the stamp and open.
public static partial class MirrowenHelper
{
    const string FirstSync = "firstSync";

    static Task syncing = Task.CompletedTask;

    // The player's latest, and the stamp of the data that it was about.
    static (ResolveDataConflictResult Result, string? Over) choice;

    public static event Action? OnSuccessDataSync;

    /// <summary>The player can do nothing until the sync under way has ended.</summary>
    public static bool IsSyncAwaited { get; private set; }

    public static Task<SyncResult> SyncWithInitLoginResult(LoginResult result, LoginBridge.TYPE type) =>
        SyncAfterLogin(result, type, "Mirrowen :: SyncWithInitLoginResult : invoke callback with ");

    public static Task<SyncResult> SyncWithSocialLoginResult(LoginResult result, LoginBridge.TYPE type) =>
        SyncAfterLogin(result, type, "Mirrowen :: SyncWithSocialLoginResult : ");

    public static async Task<SyncResult> Sync()
    {
        // Two at a time would put the same question twice.
        while (!syncing.IsCompleted)
        {
            await syncing;
        }

        var done = new TaskCompletionSource();
        syncing = done.Task;
        try
        {
            if (!await BringTogether())
            {
                return SyncResult.Fail;
            }

            OpenGate();
            return SyncResult.Success;
        }
        finally
        {
            done.SetResult();
        }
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
            OpenGate();
            outcome = SyncResult.Success;
        }
        else
        {
            Debugger.Verbose($"MirrowenHelper :: Login callback result is .. {result}");
        }

        IsSyncInitialized = true;
        if (outcome == SyncResult.Success)
        {
            EngineLog.Guard(OnSuccessDataSync);
        }

        return outcome;
    }

    static async Task<SyncResult> SyncUnderLock()
    {
        using var hold = ScreenLock.Hold(ScreenLock.DefaultMessage);
        IsSyncAwaited = true;
        try
        {
            return await Sync();
        }
        catch (Exception error)
        {
            EngineLog.Exception(error);
            return SyncResult.Fail;
        }
        finally
        {
            IsSyncAwaited = false;
        }
    }

    /// <returns>Whether device and account now hold the same, apart from what is marked as unsent.</returns>
    static async Task<bool> BringTogether()
    {
        Debugger.Verbose("MirrowenHelper :: Sync");
        if (!await WaitUntilReadyToSync())
        {
            Debugger.Verbose("MirrowenHelper :: Sync Fail. IsReady is false");
            return false;
        }

        Gate = UploadGate.NotSynced;
        await Sending;
        if (Backend.Line.IsBusy)
        {
            // What a write that is still on the wire will change is asked for after its end, and the player need not wait for that.
            return false;
        }

        var account = AurikHelper.UserId;
        if (await LoadDataIfNotEqual(AurikHelper.SessionKey, LastUpdatedAt) is not { } reply || account != AurikHelper.UserId)
        {
            // No answer, or none about the account that the player has signed in to meanwhile.
            return false;
        }

        Debugger.Verbose($"MirrowenHelper :: LoadDataIfNotEqual. result : {reply.result} / reason : {reply.reason}");
        Debugger.Verbose($"local saved LastUpdatedAt : {LastUpdatedAt}");
        Debugger.Assert(
            reply.result is RestReply.Success or FirstSync or RestReply.Failure, $"not supported sync result : {reply.result}");
        return reply switch
        {
            { result: FirstSync } => await ReplaceDataIfNotEqual(false),
            { result: RestReply.Success } => reply.isEqual || await Reconcile(reply),
            _ => false,
        };
    }

    static async Task<bool> Reconcile(LoadDataIfNotEqualResult reply)
    {
        Debugger.Assert(reply.serverData != null, "Mirrowen :: Sync :: serverDatas is null !!");
        Debugger.Assert(DataConflictResolver != null, "Mirrowen :: Sync :: dataconflictResolver is null !!");
        if (reply.serverData is not { } texts || DataConflictResolver == null || !await ClaimAccount(AurikHelper.SessionKey))
        {
            return false;
        }

        // The player may sign out on the way to the bare map.
        var serverObjects = DeserializeWithDataObjects(texts);
        if (!await WaitUntilReadyToResolveConflict() || !CheckAllowed())
        {
            return false;
        }

        switch (IsOwnSave(texts) ? ResolveDataConflictResult.SelectClient : await Choose(reply, serverObjects))
        {
            case ResolveDataConflictResult.SelectClient:
                return await ReplaceDataIfNotEqual(false);
            case ResolveDataConflictResult.SelectServer:
                var (latest, stamp) = await ReadLatest(AurikHelper.SessionKey, serverObjects, reply.lastUpdatedAt);
                Take(latest, stamp);
                return true;
            case ResolveDataConflictResult.Error when !dataConverters.Keys.All(texts.ContainsKey):
                // Half a set can never be chosen, so only the device's data can make this account whole again.
                return await ReplaceDataIfNotEqual(false);
            case ResolveDataConflictResult.None:
                Gate = UploadGate.Held;
                return false;
            default:
                return false;
        }
    }

    static async Task<ResolveDataConflictResult> Choose(
        LoadDataIfNotEqualResult reply, IReadOnlyDictionary<string, DataObjectBase> serverObjects)
    {
        // A choice stands until it is carried out: a lost answer must not put the same question again.
        if (choice.Result == ResolveDataConflictResult.None || choice.Over != reply.lastUpdatedAt)
        {
            var result = await DataConflictResolver!.Execute(
                LastUpdatedAt, GetAllClientDataObjects(), reply.lastUpdatedAt ?? "", serverObjects);
            choice = (result, reply.lastUpdatedAt);
        }

        return choice.Result;
    }

    static async Task<bool> ClaimAccount(string? sessionKey)
    {
        var reply = await UpdateDeviceId(sessionKey);
        Debugger.Assert(reply != null, "Mirrowen :: UpdateDeviceId fail !! response is null");
        if (reply is { result: not RestReply.Success })
        {
            Debugger.Verbose($"Mirrowen :: UpdateDeviceId fail !! : result : {reply.result} / reason : {reply.reason}");
        }

        return reply?.result == RestReply.Success;
    }

    /// <summary>
    /// What the claimed account holds by now: another device may have played on while the player chose, and what is taken will
    /// be written over it. Without an answer it is what is known.
    /// </summary>
    static async Task<(IReadOnlyDictionary<string, DataObjectBase> Objects, string? Stamp)> ReadLatest(
        string? sessionKey, IReadOnlyDictionary<string, DataObjectBase> known, string? stamp)
    {
        // What the player won or bought until the answer comes would be overwritten.
        using var hold = ScreenLock.Hold(ScreenLock.DefaultMessage);
        var reply = await LoadDataIfNotEqual(sessionKey, stamp ?? None);
        return reply is { result: RestReply.Success, isEqual: false, serverData: { } texts }
            && dataConverters.Keys.All(texts.ContainsKey)
            ? (DeserializeWithDataObjects(texts), reply.lastUpdatedAt)
            : (known, stamp);
    }

    /// <summary>Writes the account's data into the game. Its stamp is stored in the same transaction, and not before.</summary>
    static void Take(IReadOnlyDictionary<string, DataObjectBase> serverObjects, string? lastUpdatedAt)
    {
        SaveToClient(serverObjects);

        // Every record has just been saved, but only what a partial set lacked, or a broken one had, is news to the account.
        markedAgain.Clear();
        markedAgain.UnionWith((AllRecords?.Invoke() ?? []).Where(
            record => serverObjects.GetValueOrDefault(record.DataKey)?.HoldsTheSameAs(Load(record)) != true));
        Unsent.UnionWith(markedAgain);
        Confirm(lastUpdatedAt);
    }
}

/// <summary>How a sync with the cloud ended.</summary>
public enum SyncResult
{
    Success,
    Fail,
    NotAllowed,
}
