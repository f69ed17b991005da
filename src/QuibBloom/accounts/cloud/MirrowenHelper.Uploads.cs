namespace QorvPlatform.Mirrowen;

// What the game sends as it changes. Nobody waits for it; one request is under way at a time, so that none overtakes another.
public static partial class MirrowenHelper
{
    // What has been accepted since the request under way left; a later text of an object replaces the earlier.
    static OrderedDictionary<string, string>? waiting;

    public static event Action<UploadFailReason>? OnFailUploadData;

    /// <summary>Ends when all that was accepted has been answered, or has failed.</summary>
    public static Task Sending { get; private set; } = Task.CompletedTask;

    /// <inheritdoc cref="UploadClientDatas"/>
    public static bool UploadClientData(string dataConverterKey, int index)
    {
        AssertGiven(dataConverterKey);
        return UploadClientDataInternal(dataConverterKey, index);
    }

    /// <inheritdoc cref="UploadClientDatas"/>
    public static bool UploadClientData(UploadClientDataParam param) => UploadClientData(param.dataConverterKey, param.index);

    /// <summary>Reads the records as they are at this moment.</summary>
    /// <returns>Whether they were accepted for sending.</returns>
    public static bool UploadClientDatas(params IReadOnlyList<UploadClientDataParam> paramArr) =>
        UploadClientDatasInternal(paramArr, nameof(UploadClientDatasInternal));

    static bool UploadClientDataInternal(string dataConverterKey, int index) =>
        UploadClientDatasInternal([new(dataConverterKey, index)], nameof(UploadClientDataInternal));

    static bool UploadClientDatasInternal(IReadOnlyList<UploadClientDataParam> paramArr, string logName)
    {
        Debugger.Verbose($"MirrowenHelper :: {logName}");
        if (!AreUploadsOpen(logName))
        {
            // A player who was signed in once may come back to the same account.
            SetBehind(isBehind || IsAllowed || LastUpdatedAt != None);
            return false;
        }

        try
        {
            Enqueue(Serialize([.. paramArr.Select(Load)]));
            return true;
        }
        catch (Exception error)
        {
            EngineLog.Exception(error);
            return false;
        }
    }

    static bool AreUploadsOpen(string logName)
    {
        var isReady = IsSyncInitialized && IsReadyToSync;
        if (!isReady)
        {
            Debugger.Verbose($"MirrowenHelper :: {logName} : not ready : {IsSyncInitialized} / {IsReadyToSync}");
        }

        return isReady && CheckAllowed() && !AreUploadsHeld;
    }

    static DataObjectBase Load(UploadClientDataParam item)
    {
        Debugger.Verbose($"MirrowenHelper :: converter_key : {item.dataConverterKey} / idx : {item.index}");
        return dataConverters[item.dataConverterKey].LoadFromClientWithSetAdditionalInfo(item.index);
    }

    static void Enqueue(OrderedDictionary<string, string> texts)
    {
        waiting ??= [];
        foreach (var (key, json) in texts)
        {
            Debugger.Verbose($"MirrowenHelper :: data json str ? : {json}");
            waiting[key] = json;
        }

        // Until the server has answered: the game may end first.
        HasUnsentData = true;
        if (Sending.IsCompleted)
        {
            SendWaiting().Forget();
        }
    }

    static async Task SendWaiting()
    {
        var done = new TaskCompletionSource();
        Sending = done.Task;
        try
        {
            while (waiting is { } maps)
            {
                waiting = null;
                if (await Send(maps))
                {
                    CatchUp();
                }
                else
                {
                    isBehind = true;
                }
            }

            HasUnsentData = isBehind;
        }
        catch
        {
            isBehind = true;
            throw;
        }
        finally
        {
            done.SetResult();
        }
    }

    static async Task<bool> Send(OrderedDictionary<string, string> maps)
    {
        if (await Backend.UpdateData(AurikHelper.SessionKey, new UpdateDataParam(DeviceId, maps)) is not { } reply)
        {
            Debugger.Assert(false, "MirrowenHelper.UploadClientDataInternal result is null");
            return false;
        }

        Debugger.Verbose($"MirrowenHelper :: UploadClientDatasInternal : UpdateData response : {reply.result} / {reply.reason}");
        if (reply.result == RestReply.Success)
        {
            StoreStamp(reply.lastUpdatedAt);
        }
        else if (reply.result == RestReply.Failure)
        {
            EngineLog.Guard(OnFailUploadData, QorvPlatform.Mirrowen.Constants.ReasonStrToUploadFailReason(reply.reason));
        }

        return reply.result == RestReply.Success;
    }
}
