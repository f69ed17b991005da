namespace QuibBloom;

/// <summary>What follows the start-up login: the cloud sync, then the items that the server holds.</summary>
public static class CloudStartup
{
    static readonly TaskCompletionSource settled = new();

    /// <summary>All of it, the items included.</summary>
    internal static Task Work { get; private set; } = Task.CompletedTask;

    public static void Subscribe()
    {
        AurikHelper.OnCompleteInit += (result, type) => (Work = AfterLogin(result, type)).Forget();
        AurikHelper.OnSessionExpired += () => SessionExpiredHelper.Show().Forget();
    }

    /// <summary>Ends when the login has failed, or the sync has ended or been refused. Offline that is at once.</summary>
    public static Task WaitUntilSettled() => settled.Task;

    static async Task AfterLogin(LoginResult result, LoginBridge.TYPE type)
    {
        var sync = SyncResult.Fail;
        try
        {
            if (result.IsSuccess())
            {
                await Frame.Until(() => Platform.IsInitialized);
                sync = await MirrowenHelper.SyncWithInitLoginResult(result, type);
            }
        }
        finally
        {
            settled.TrySetResult();
        }

        if (sync == SyncResult.Success)
        {
            // The map may be showing progress that has just been replaced.
            Scene.AfterSync();
        }

        // After a failed sync the wallet may yet give way to the account's, so the items are safer on the server.
        if (sync != SyncResult.Fail)
        {
            await ReceiveItems();
        }
    }

    static async Task ReceiveItems()
    {
        // A delivery may hold lives or a pass, which the director must be there to take.
        await Frame.Until(() => Director.IsReadyToPlay);
        var before = Wallet.GetHoldings();
        Debugger.Verbose($"ShowDefaultReceiveItemsPopup : {await YorvickHelper.ShowDefaultReceiveItemsPopup()}");
        if (!Wallet.GetHoldings().SequenceEqual(before))
        {
            MirrowenHelper.UploadClientData(CloudRecords.Wallet);
        }
    }
}
