namespace QorvPlatform.Mirrowen;

// Bringing device and account together after a login. The order is what keeps progress safe:
// close the gate, claim the account, let the player choose, write, and only then store the stamp and open.
public static partial class MirrowenHelper
{
    const string FirstSync = "firstSync";

    static Task syncing = Task.CompletedTask;

    // By the sync under way, or the latest.
    static bool isQuestionPutOff;

    public static event Action? OnSuccessDataSync;

    /// <summary>The player can do nothing until the sync under way has ended.</summary>
    public static bool IsSyncAwaited { get; private set; }

    /// <summary>
    /// Device and account differ. As soon as the player stands on the bare map, they have to choose, or what was won elsewhere comes.
    /// </summary>
    public static bool IsQuestionOwed
    {
        get => field && IsAllowed && Gate == UploadGate.NotSynced;
        private set;
    }

    public static Task<SyncResult> SyncWithInitLoginResult(LoginResult result, LoginBridge.TYPE type) =>
        SyncAfterLogin(result, type, "Mirrowen :: SyncWithInitLoginResult : invoke callback with ", SyncUnderLock);

    public static Task<SyncResult> SyncWithSocialLoginResult(LoginResult result, LoginBridge.TYPE type) =>
        SyncAfterLogin(result, type, "Mirrowen :: SyncWithSocialLoginResult : ", SyncUnderLock);

    public static async Task<SyncResult> Sync()
    {
        // Two at a time would put the same question twice.
        while (!syncing.IsCompleted)
        {
            var earlier = syncing;
            await BoundedWait.For(earlier, MirrowenConfig.TimeOutSec);
            if (!earlier.IsCompleted)
            {
                return SyncResult.Fail;
            }
        }

        var done = new TaskCompletionSource();
        syncing = done.Task;
        isQuestionPutOff = false;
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
            IsQuestionOwed = isQuestionPutOff;
            done.SetResult();
        }
    }

    /// <summary>The same for a login that ends while the player is at play, who must not be held up.</summary>
    public static Task<SyncResult> SyncBesidePlay(LoginResult result, LoginBridge.TYPE type) =>
        SyncAfterLogin(result, type, "Mirrowen :: SyncBesidePlay : ", Sync);

    static async Task<SyncResult> SyncAfterLogin(
        LoginResult result, LoginBridge.TYPE type, string outcomeLine, Func<Task<SyncResult>> sync)
    {
        if (!CheckAllowed())
        {
            return SyncResult.NotAllowed;
        }

        var outcome = SyncResult.Fail;
        if (result == LoginResult.Success)
        {
            outcome = await Guard(sync);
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

    static async Task<SyncResult> Guard(Func<Task<SyncResult>> sync)
    {
        try
        {
            return await sync();
        }
        catch (Exception error)
        {
            EngineLog.Exception(error);
            return SyncResult.Fail;
        }
    }

    static async Task<SyncResult> SyncUnderLock()
    {
        using var hold = ScreenLock.Hold(ScreenLock.DefaultMessage);
        IsSyncAwaited = true;
        try
        {
            return await Sync();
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
        await BoundedWait.For(Sending, MirrowenConfig.TimeOutSec);
        if (Backend.Line.IsBusy || !Sending.IsCompleted)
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
        if (reply.serverData == null || DataConflictResolver == null)
        {
            return false;
        }

        // Until the player can be asked, the account is left to the other device, which may be at play.
        if (!await CanAsk(AccountData.Of(reply)) || await ClaimAndRead(AurikHelper.SessionKey) is not { } claimed)
        {
            return false;
        }

        var (choice, latest) = await Choose(AurikHelper.SessionKey, claimed, isClaimed: true);
        switch (choice)
        {
            case ResolveDataConflictResult.SelectClient:
                DataConflictResolver.KeepClient(GetAllClientDataObjects(), latest!.Objects, latest.IsOwnOlderSave);
                return await ReplaceDataIfNotEqual(false);
            case ResolveDataConflictResult.SelectServer:
                Take(latest);
                return true;
            case ResolveDataConflictResult.Error when latest?.IsWhole == false:
                // Half a set can never be chosen, so only the device's data can make this account whole again.
                return await ReplaceDataIfNotEqual(false);
            case ResolveDataConflictResult.None:
                Gate = UploadGate.Held;
                return false;
            default:
                return false;
        }
    }

    /// <summary>
    /// Which side goes on, and the account's data as it was read in this very frame: a question may have stood for hours, while another
    /// device played on. So the account is read again after each answer, which stands only if it is still about the same.
    /// </summary>
    /// <param name="reply">What has just been read.</param>
    /// <returns>The server's side without any data is what the device has already.</returns>
    static async Task<(ResolveDataConflictResult Choice, AccountData? Latest)> Choose(
        string? sessionKey, LoadDataIfNotEqualResult? reply, bool isClaimed)
    {
        var account = AurikHelper.UserId;
        while (reply is { result: RestReply.Success, isEqual: false, serverData: not null } && account == AurikHelper.UserId)
        {
            var latest = AccountData.Of(reply);
            if (latest.IsOwnOlderSave)
            {
                return (ResolveDataConflictResult.SelectClient, latest);
            }

            var asking = CanAsk(latest);
            var isFresh = asking.IsCompleted;
            if (!await asking || IsSignedOut)
            {
                break;
            }

            var choosing = DataConflictResolver!.Execute(
                LastUpdatedAt, GetAllClientDataObjects(), latest.Stamp ?? "", latest.Objects);
            var isAnsweredNow = !choosing.IsCompleted;
            isFresh &= !isAnsweredNow;
            var choice = await choosing;

            // An account that the player gives up with its name is left as it is.
            var isWritten = choice == ResolveDataConflictResult.SelectServer
                || (choice == ResolveDataConflictResult.SelectClient && AurikHelper.CurrentState != LoginState.DuplicateLogin);
            if (choice is not (ResolveDataConflictResult.SelectClient or ResolveDataConflictResult.SelectServer)
                || (isFresh && (isClaimed || !isWritten)))
            {
                return (choice, latest);
            }

            // What the player won until the answer comes would make another question of it. But an answer of theirs that had no time
            // to be carried out is not waited for again.
            using var hold = isAnsweredNow ? ScreenLock.Hold(ScreenLock.DefaultMessage) : null;
            reply = await (isWritten ? ClaimAndRead(sessionKey) : LoadDataIfNotEqual(sessionKey, LastUpdatedAt));
            isClaimed = isWritten;
        }

        return (reply is { isEqual: true } ? ResolveDataConflictResult.SelectServer : ResolveDataConflictResult.Error, null);
    }

    // On the way to the bare map, say.
    static bool IsSignedOut =>
        AurikHelper.CurrentState == LoginState.DuplicateLogin ? AurikHelper.IsChoiceObsolete : !CheckAllowed();

    static async Task<bool> CanAsk(AccountData account)
    {
        if (account.IsOwnOlderSave || !DataConflictResolver!.NeedsBareMap(GetAllClientDataObjects(), account.Objects))
        {
            return true;
        }

        IsQuestionOwed = true;
        isQuestionPutOff = !await WaitUntilReadyToResolveConflict();
        return !isQuestionPutOff;
    }

    /// <summary>From the claim on, no other device writes there unless it claims the account in its turn.</summary>
    static async Task<LoadDataIfNotEqualResult?> ClaimAndRead(string? sessionKey) =>
        await ClaimAccount(sessionKey) ? await LoadDataIfNotEqual(sessionKey, LastUpdatedAt) : null;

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

    /// <summary>Writes the account's data into the game. Its stamp is stored in the same transaction, and not before.</summary>
    static void Take(AccountData? account)
    {
        if (account == null)
        {
            return;
        }

        SaveToClient(account.Objects);

        // Every record has just been saved, but only what a partial set lacked, or what has become another, is news to the account.
        markedAgain.Clear();
        markedAgain.UnionWith((AllRecords?.Invoke() ?? []).Where(
            record => account.Objects.GetValueOrDefault(record.DataKey)?.HoldsTheSameAs(Load(record)) != true));
        if (markedAgain.Count > 0)
        {
            // By the origin of what the account holds, another device has to see that this one has written there.
            markedAgain.UnionWith(account.Objects.Values.Where(data => data.GetOrigin() != null)
                .Select(data => new UploadClientDataParam(data.ConverterKey, data.Index)));
        }

        Unsent.UnionWith(markedAgain);
        Confirm(account.Stamp, ReadProgress());
    }

    /// <summary>What an account holds, as it was read.</summary>
    sealed record AccountData(
        IReadOnlyDictionary<string, DataObjectBase> Objects, string? Stamp, bool IsWhole, bool IsOwnOlderSave)
    {
        public static AccountData Of(LoadDataIfNotEqualResult reply)
        {
            var texts = reply.serverData ?? [];
            var objects = DeserializeWithDataObjects(texts);

            // During a duplicate login it is another account, whatever this device has once sent there.
            var isOwnOlderSave = AurikHelper.CurrentState != LoginState.DuplicateLogin && IsOwnSave(reply, objects);
            return new(objects, reply.lastUpdatedAt, dataConverters.Keys.All(texts.ContainsKey), isOwnOlderSave);
        }
    }
}

/// <summary>How a sync with the cloud ended.</summary>
public enum SyncResult
{
    Success,
    Fail,
    NotAllowed,
}
