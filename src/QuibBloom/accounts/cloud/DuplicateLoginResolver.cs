namespace QorvPlatform.Mirrowen;

/// <summary>Chooses between two accounts by their progress, and moves the data once the accounts are settled.</summary>
public sealed class DuplicateLoginResolver : IDuplicateLoginResolver
{
    public int executeOrder => 100;

    public bool IsReadyToResolve => MirrowenHelper.IsReadyToResolveDuplicateLogin();

    public Task<ResolveDuplicateLoginResult> Execute(
        string clientUserId, string clientSessionKey, string serverUserId, string serverSessionKey) =>
        MirrowenHelper.ResolveDuplicateLogin(clientUserId, clientSessionKey, serverUserId, serverSessionKey);

    public async Task<bool> ProcessAfterResolve(ResolveDuplicateLoginResult result)
    {
        switch (result)
        {
            case ResolveDuplicateLoginResult.SelectClient:
                return await MirrowenHelper.ReplaceUnlessChanged();
            case ResolveDuplicateLoginResult.SelectServer:
                // Waits for nothing: the login changes in this very frame, and must not reach the disk without its data.
                MirrowenHelper.SaveTempServerDataToClient();
                return true;
            default:
                return false;
        }
    }
}
