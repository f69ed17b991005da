namespace QuibBloom;

/// <summary>What follows the start-up login: the cloud sync, then the items that the server holds.</summary>
public static class CloudStartup
{
    static readonly TaskCompletionSource settled = new();

    public static void Subscribe()
    {
        AurikHelper.OnCompleteInit += (result, type) => AfterLogin(result, type).Forget();
        AurikHelper.OnSessionExpired += () => SessionExpiredHelper.Show().Forget();
    }

    /// <summary>Ends when the login has failed, or the sync has ended or been refused. Offline that is at once.</summary>
    public static Task WaitUntilSettled() => settled.Task;

    static async Task AfterLogin(LoginResult result, LoginBridge.TYPE type)
    {
        try
        {
            if (result is not (LoginResult.Success or LoginResult.SuccessWithResolveDuplicateLogin))
            {
                return;
            }

            await Frame.Until(() => Platform.IsInitialized);
            await MirrowenHelper.SyncWithInitLoginResult(result, type);
        }
        finally
        {
            settled.TrySetResult();
        }

        await YorvickHelper.ShowDefaultReceiveItemsPopup();
    }
}
