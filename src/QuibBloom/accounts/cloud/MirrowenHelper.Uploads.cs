namespace QorvPlatform.Mirrowen;

// Sending the device's data. Nobody waits for it; one request is under way at a time, so that none overtakes another.
public static partial class MirrowenHelper
{
    public static event Action<UploadFailReason>? OnFailUploadData;

    /// <summary>Ends when all that is marked has been answered, or a request has failed.</summary>
    public static Task Sending { get; private set; } = Task.CompletedTask;

    // Nothing waits for a write that is still on the wire: it is sent again once that has ended.
    static bool CanSend => Gate == UploadGate.Open && !Backend.Line.IsBusy && IsReadyToSync && CheckAllowed();

    /// <inheritdoc cref="UploadClientDatas"/>
    public static bool UploadClientData(string dataConverterKey, int index)
    {
        AssertGiven(dataConverterKey);
        return UploadClientDataInternal(dataConverterKey, index);
    }

    /// <inheritdoc cref="UploadClientDatas"/>
    public static bool UploadClientData(UploadClientDataParam param) => UploadClientData(param.dataConverterKey, param.index);

    /// <summary>Marks the records and sends them now, whether or not they have changed.</summary>
    /// <returns>False when they stay marked until the cloud can be reached.</returns>
    public static bool UploadClientDatas(params IReadOnlyList<UploadClientDataParam> paramArr) =>
        UploadClientDatasInternal(paramArr, nameof(UploadClientDatasInternal));

    /// <param name="ignoreReadyToSync">For a duplicate login, during which the account does not count as connected.</param>
    /// <returns>Whether the account now holds the device's data, and no other.</returns>
    public static async Task<bool> ReplaceDataIfNotEqual(bool ignoreReadyToSync)
    {
        Debugger.Verbose("MirrowenHelper :: ReplaceDataIfNotEqual");
        if (!ignoreReadyToSync && !await WaitUntilReadyToSync())
        {
            Debugger.Verbose("MirrowenHelper :: ReplaceDataIfNotEqual Fail. IsReady is false");
            return false;
        }

        // The server drops whatever the set does not name, so every episode must be in it.
        markedAgain.Clear();
        var texts = SerializeAllClientData();
        foreach (var record in AllRecords?.Invoke() ?? [])
        {
            texts.TryAdd(record.DataKey, Load(record).ToJsonStr());
        }

        var account = AurikHelper.UserId;
        var progress = ReadProgress();
        var request = new ReplaceDataIfNotEqualParam(DeviceId, LastUpdatedAt, texts);
        var reply = await Backend.ReplaceDataIfNotEqual(AurikHelper.SessionKey, request, late => IsReplaced(late, account, progress));
        Debugger.Assert(reply != null, "MirrowenHelper.ReplaceDataIfNotEqual replaceDataResult is null");
        return reply != null && IsReplaced(reply, account, progress);
    }

    /// <summary>Sends all that is marked, if anything may be sent.</summary>
    public static void SendUnsent()
    {
        if (IsUploadOwed)
        {
            PlayerWait.Behind(SendWhileAllowed).Forget();
        }
    }

    static bool UploadClientDataInternal(string dataConverterKey, int index) =>
        UploadClientDatasInternal([new(dataConverterKey, index)], nameof(UploadClientDataInternal));

    static bool UploadClientDatasInternal(IReadOnlyList<UploadClientDataParam> paramArr, string logName)
    {
        Debugger.Verbose($"MirrowenHelper :: {logName}");
        Mark(paramArr);
        SendUnsent();
        if (!CanSend)
        {
            Debugger.Verbose($"MirrowenHelper :: {logName} : not ready : {Gate} / {IsReadyToSync}");
        }

        return CanSend;
    }

    /// <summary>Takes note of the answer. A late one counts as well, since nothing has been sent in between.</summary>
    static bool IsReplaced(ReplaceDataIfNotEqualResult reply, string? account, string progress)
    {
        Debugger.Verbose($"MirrowenHelper :: ReplaceDataIfNotEqual : replace response : {reply.result} / {reply.reason}");
        if (account != AurikHelper.UserId)
        {
            // The player has signed in to another meanwhile, whose stamp and marks must stay.
            return false;
        }

        switch (reply.result)
        {
            case RestReply.Success:
                Confirm(reply.lastUpdatedAt, progress);
                return true;
            case "No Need for Data Sync":
                Debugger.Verbose($"MirrowenHelper :: {reply.result} , {reply.reason}");
                Confirm(LastUpdatedAt, progress);
                return true;
            default:
                return false;
        }
    }

    static async Task SendWhileAllowed()
    {
        var done = new TaskCompletionSource();
        Sending = done.Task;
        try
        {
            // Whatever else changes in this frame belongs to the same request, and to the same transaction on the disk.
            do
            {
                await Frame.Next();
            }
            while (CanSend && Unsent.Count > 0 && await Send());
        }
        finally
        {
            done.SetResult();
        }
    }

    static async Task<bool> Send()
    {
        markedAgain.Clear();
        var maps = Serialize([.. Unsent.ToArray().Select(LoadOrForget).OfType<DataObjectBase>()]);
        var request = new UpdateDataParam(DeviceId, maps);
        var account = AurikHelper.UserId;
        var progress = ReadProgress();
        var reply = await Backend.UpdateData(AurikHelper.SessionKey, request, late => IsUpdated(late, account, progress));
        Debugger.Assert(reply != null, "MirrowenHelper.UploadClientDataInternal result is null");
        return reply != null && IsUpdated(reply, account, progress);
    }

    /// <inheritdoc cref="IsReplaced"/>
    static bool IsUpdated(UpdateDataResult reply, string? account, string progress)
    {
        Debugger.Verbose($"MirrowenHelper :: UploadClientDatasInternal : UpdateData response : {reply.result} / {reply.reason}");
        if (account != AurikHelper.UserId)
        {
            return false;
        }

        if (reply.result == RestReply.Success)
        {
            Confirm(reply.lastUpdatedAt, progress);
        }
        else if (reply.result == RestReply.Failure)
        {
            EngineLog.Guard(OnFailUploadData, QorvPlatform.Mirrowen.Constants.ReasonStrToUploadFailReason(reply.reason));
        }

        return reply.result == RestReply.Success;
    }

    static DataObjectBase Load(UploadClientDataParam item)
    {
        Debugger.Verbose($"MirrowenHelper :: converter_key : {item.dataConverterKey} / idx : {item.index}");
        return dataConverters[item.dataConverterKey].LoadFromClientWithSetAdditionalInfo(item.index);
    }

    // One record that cannot be read, such as an episode of another set of levels, must not keep the rest from being saved.
    static DataObjectBase? LoadOrForget(UploadClientDataParam item)
    {
        try
        {
            return Load(item);
        }
        catch (Exception error)
        {
            EngineLog.Exception(error);
            Unsent.Remove(item);
            return null;
        }
    }
}
