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

        tempServerDataObjects = null;
        isQuestionPutOff = false;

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

        if (reply.isEqual)
        {
            // The device has that account's data already.
            return await ClaimAccount(serverSessionKey) ? ResolveDuplicateLoginResult.SelectServer : ResolveDuplicateLoginResult.Error;
        }

        // The claim comes while the device still has its own login: one that fails must leave it nobody else's.
        var (choice, latest) = await Choose(serverSessionKey, reply, isClaimed: false);
        IsQuestionOwed = isQuestionPutOff;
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
        Take(tempServerDataObjects);
        tempServerDataObjects = null;
    }

    /// <summary>
    /// For the account that the device keeps, and to which the name has just moved. Another device may have gone on there, while nobody
    /// was signed in here: then the sync that follows brings the two together.
    /// </summary>
    public static async Task<bool> ReplaceUnlessChanged()
    {
        var reply = await LoadDataIfNotEqual(AurikHelper.SessionKey, LastUpdatedAt);
        var isKnown = reply is { result: FirstSync } or { result: RestReply.Success, isEqual: true }
            || (reply is { result: RestReply.Success, serverData: { } texts } && IsOwnSave(reply, DeserializeWithDataObjects(texts)));
        return isKnown && await ReplaceDataIfNotEqual(ignoreReadyToSync: true);
    }
}
