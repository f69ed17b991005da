namespace QorvPlatform.Mirrowen;

/// <summary>Chooses between two accounts by their progress, and moves the data once the accounts are settled.</summary>
public sealed class DuplicateLoginResolver : IDuplicateLoginResolver
{
    public int executeOrder => 100;

    public bool IsReadyToResolve => MirrowenHelper.IsReadyToResolveDuplicateLogin();

    public Task<ResolveDuplicateLoginResult> Execute(
        string clientUserId, string clientSessionKey, string serverUserId, string serverSessionKey) =>
        MirrowenHelper.ResolveDuplicateLogin(clientUserId, clientSessionKey, serverUserId, serverSessionKey);

    public async Task<bool> ProcessAfterResolve(ResolveDuplicateLoginResult result) => result switch
    {
        ResolveDuplicateLoginResult.SelectClient => await MirrowenHelper.ReplaceDataIfNotEqual(ignoreReadyToSync: true),
        ResolveDuplicateLoginResult.SelectServer => await TakeServerData(),
        _ => false,
    };

    static async Task<bool> TakeServerData()
    {
        // What the player won or bought until the answer comes would be overwritten.
        using var hold = ScreenLock.Hold(ScreenLock.DefaultMessage);
        var reply = await MirrowenHelper.UpdateDeviceId();
        if (reply?.result != RestReply.Success)
        {
            Debugger.Verbose(reply == null
                ? "Mirowen :: UpdateDeviceId fail !! response is null"
                : $"Mirowen :: UpdateDeviceId fail !! : result : {reply.result} / reason : {reply.reason}");
            return false;
        }

        MirrowenHelper.SaveTempServerDataToClient();
        return true;
    }
}
