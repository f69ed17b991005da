namespace QorvPlatform.Mirrowen;

// When single uploads are not enough or not safe: replacing the account's data, making up for lost uploads, and holding them.
public static partial class MirrowenHelper
{
    const string HeldKey = "MIRROWEN_UPLOADS_HELD";
    const string UnsentKey = "MIRROWEN_UNSENT";

    // The server lacks something that no waiting upload holds.
    static bool isBehind;

    /// <summary>Names every record that the player has, which is more than a whole set carries.</summary>
    public static Func<IReadOnlyList<UploadClientDataParam>>? AllRecords { get; set; }

    /// <summary>
    /// The account has other data than the device, and no side has been chosen. The device may have claimed the account by then,
    /// so the server would take its uploads, in this run or a later one.
    /// </summary>
    public static bool AreUploadsHeld
    {
        get => PreferenceUtil.GetBool(HeldKey);
        private set => SetMark(HeldKey, value);
    }

    /// <summary>Some change has not reached the server yet.</summary>
    public static bool HasUnsentData
    {
        get => PreferenceUtil.GetBool(UnsentKey);
        private set => SetMark(UnsentKey, value);
    }

    /// <param name="ignoreReadyToSync">For a duplicate login, during which the account does not count as connected.</param>
    /// <returns>Whether the account now holds the device's data.</returns>
    public static async Task<bool> ReplaceDataIfNotEqual(bool ignoreReadyToSync)
    {
        Debugger.Verbose("MirrowenHelper :: ReplaceDataIfNotEqual");
        if (!ignoreReadyToSync && !await WaitUntilReadyToSync())
        {
            Debugger.Verbose("MirrowenHelper :: ReplaceDataIfNotEqual Fail. IsReady is false");
            return false;
        }

        // The server drops all that the set does not name, whether or not its answer arrives.
        SetBehind(true);
        var request = new ReplaceDataIfNotEqualParam(DeviceId, LastUpdatedAt, SerializeAllClientData());
        if (await Backend.ReplaceDataIfNotEqual(AurikHelper.SessionKey, request) is not { } reply)
        {
            Debugger.Assert(false, "MirrowenHelper.ReplaceDataIfNotEqual replaceDataResult is null");
            return false;
        }

        Debugger.Verbose($"MirrowenHelper :: ReplaceDataIfNotEqual : replace response : {reply.result} / {reply.reason}");
        switch (reply.result)
        {
            case RestReply.Success:
                StoreStamp(reply.lastUpdatedAt);
                break;
            case "No Need for Data Sync":
                Debugger.Verbose($"MirrowenHelper :: {reply.result} , {reply.reason}");
                break;
            default:
                return false;
        }

        AreUploadsHeld = false;
        return true;
    }

    static void CatchUp()
    {
        if (isBehind && AllRecords is { } all)
        {
            isBehind = false;
            if (!UploadClientDatas(all()))
            {
                SetBehind(true);
            }
        }
    }

    static void SetBehind(bool value)
    {
        isBehind = value;
        HasUnsentData = value || !Sending.IsCompleted;
    }

    static void SetMark(string key, bool value)
    {
        if (PreferenceUtil.GetBool(key) != value)
        {
            PreferenceUtil.SetBool(key, value);
            Preferences.Save();
        }
    }
}
