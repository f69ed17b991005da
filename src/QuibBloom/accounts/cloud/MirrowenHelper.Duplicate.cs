namespace QorvPlatform.Mirrowen;

// The data side of a social login that belongs to another account.
public static partial class MirrowenHelper
{
    // The other account's data and its stamp, from the claim of that account until the device takes it on.
    static IReadOnlyDictionary<string, DataObjectBase>? tempServerDataObjects;
    static string? tempLastUpdatedAt;

    public static bool IsReadyToResolveDuplicateLogin()
    {
        Debugger.Assert(
            DataConflictResolver != null, "MirrowenHelper.IsReadyToResolveDuplicateLogin dataConflictResolver is null");
        return DataConflictResolver is { IsReadyToResolve: true };
    }

    public static async Task<ResolveDuplicateLoginResult> ResolveDuplicateLogin(
        string clientUserId, string clientSessionKey, string serverUserId, string serverSessionKey)
    {
        AssertGiven(clientUserId);
        AssertGiven(clientSessionKey);
        AssertGiven(serverUserId);
        AssertGiven(serverSessionKey);

        // An upload that is under way is meant for the account that the device may be about to leave.
        Gate = UploadGate.NotSynced;
        await Sending;
        var reply = Backend.Line.IsBusy ? null : await LoadDataIfNotEqual(serverSessionKey, LastUpdatedAt);
        switch (reply)
        {
            case null:
                Debugger.Verbose("Mirrowen :: ResolveDuplicateLogin : fail LoadDataIfNotEqual. response is null");
                return ResolveDuplicateLoginResult.Error;
            case { result: FirstSync } or { result: RestReply.Success, isEqual: false, serverData.Count: 0 }:
                return ResolveDuplicateLoginResult.SelectClient;
            case { result: not RestReply.Success }:
                Debugger.Verbose("Mirrowen :: ResolveDuplicateLogin : fail LoadDataIfNotEqual : "
                    + $"result {reply.result} / reason {reply.reason}");
                return ResolveDuplicateLoginResult.Error;
            case { isEqual: true }:
                // The device has that account's data already.
                return await Claim(serverSessionKey, null, null);
            case { serverData: null }:
                Debugger.Assert(false, "MirrowenHelper.ResolveDuplicateLoginResult serverDatas is null");
                return ResolveDuplicateLoginResult.Error;
        }

        var serverObjects = DeserializeWithDataObjects(reply.serverData);
        if (!await WaitUntilReadyToResolveConflict())
        {
            Debugger.Assert(false, "MirrowenHelper.ResolveDuplicateLoginResult IsReadyToResolve is null");
            return ResolveDuplicateLoginResult.Error;
        }

        if (AurikHelper.IsChoiceObsolete)
        {
            return ResolveDuplicateLoginResult.Declined;
        }

        return await Choose(reply, serverObjects) switch
        {
            ResolveDataConflictResult.SelectClient => ResolveDuplicateLoginResult.SelectClient,
            ResolveDataConflictResult.SelectServer => await Claim(serverSessionKey, serverObjects, reply.lastUpdatedAt),
            ResolveDataConflictResult.None => ResolveDuplicateLoginResult.Declined,
            _ => ResolveDuplicateLoginResult.Error,
        };
    }

    public static void SaveTempServerDataToClient()
    {
        if (tempServerDataObjects == null)
        {
            SaveToClient(null);
        }
        else
        {
            Take(tempServerDataObjects, tempLastUpdatedAt);
        }

        tempServerDataObjects = null;
    }

    // While the device still has its own login: a claim that fails must leave it nobody else's.
    static async Task<ResolveDuplicateLoginResult> Claim(
        string sessionKey, IReadOnlyDictionary<string, DataObjectBase>? objects, string? lastUpdatedAt)
    {
        // What the player won or bought until the answer comes would be overwritten.
        using var hold = ScreenLock.Hold(ScreenLock.DefaultMessage);
        if (!await ClaimAccount(sessionKey))
        {
            return ResolveDuplicateLoginResult.Error;
        }

        // Without any, the device has that account's data already.
        (tempServerDataObjects, tempLastUpdatedAt) =
            objects == null ? default : await ReadLatest(sessionKey, objects, lastUpdatedAt);
        return ResolveDuplicateLoginResult.SelectServer;
    }
}
