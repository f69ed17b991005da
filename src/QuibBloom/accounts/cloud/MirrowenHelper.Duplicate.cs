namespace QorvPlatform.Mirrowen;

// The data side of a social login that belongs to another account.
public static partial class MirrowenHelper
{
    // The other account's, from the claim of that account until the device takes it on.
    static AccountData? tempServerDataObjects;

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
        await BoundedWait.For(Sending, MirrowenConfig.TimeOutSec);
        var reply = Backend.Line.IsBusy || !Sending.IsCompleted ? null : await LoadDataIfNotEqual(serverSessionKey, LastUpdatedAt);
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
            case { isEqual: false, serverData: null }:
                Debugger.Assert(false, "MirrowenHelper.ResolveDuplicateLoginResult serverDatas is null");
                return ResolveDuplicateLoginResult.Error;
        }

        // The device may have that account's data already.
        var (choice, latest) = reply.isEqual
            ? (ResolveDataConflictResult.SelectServer, null)
            : await Choose(serverSessionKey, reply);
        if (choice == ResolveDataConflictResult.SelectServer)
        {
            // While the device still has its own login: a claim that fails must leave it nobody else's. Another device may have
            // written there until then.
            using var hold = ScreenLock.Hold(ScreenLock.DefaultMessage);
            if (!await ClaimAccount(serverSessionKey))
            {
                return ResolveDuplicateLoginResult.Error;
            }

            if (latest != null)
            {
                (choice, latest) = await Choose(serverSessionKey);
            }
        }

        switch (choice)
        {
            case ResolveDataConflictResult.SelectClient:
                DataConflictResolver!.KeepClient(GetAllClientDataObjects(), latest!.Objects, isOwnOlderSave: false);
                return ResolveDuplicateLoginResult.SelectClient;
            case ResolveDataConflictResult.SelectServer:
                tempServerDataObjects = latest;
                return ResolveDuplicateLoginResult.SelectServer;
            default:
                return choice == ResolveDataConflictResult.None || AurikHelper.IsChoiceObsolete
                    ? ResolveDuplicateLoginResult.Declined
                    : ResolveDuplicateLoginResult.Error;
        }
    }

    public static void SaveTempServerDataToClient()
    {
        if (tempServerDataObjects == null)
        {
            SaveToClient(null);
        }
        else
        {
            Take(tempServerDataObjects);
        }

        tempServerDataObjects = null;
    }
}
