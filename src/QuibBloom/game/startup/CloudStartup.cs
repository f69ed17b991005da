namespace QuibBloom;

/// <summary>What follows the start-up login: the cloud sync, then the items that the server holds.</summary>
public static class CloudStartup
{
    static readonly TaskCompletionSource settled = new();
    static Task itemOffer = Task.CompletedTask;
    static int confirmations;

    /// <summary>Device and account are being brought together, and other progress may come of it at any moment.</summary>
    public static bool IsProgressInQuestion =>
        MirrowenHelper.IsSyncAwaited || (IsQuestionOwed && DeviceInfo.IsNetworkReachable) || AurikHelper.CurrentState == LoginState.DuplicateLogin;

    /// <summary>On the next bare map the player has to choose between two saves, or goes on with what was won elsewhere.</summary>
    internal static bool IsQuestionOwed => MirrowenHelper.IsQuestionOwed || AurikHelper.IsChoiceOwed;

    // Nobody waits for a slow login, which may end in the middle of a level.
    static bool IsAtPlay => Scene.currentScene != null && !CloudRetry.IsPlayerFree;

    /// <summary>The player is here or back, and no answer has told yet whether the account has gone on elsewhere.</summary>
    internal static bool IsAccountInDoubt => confirmations > 0 || (!settled.Task.IsCompleted && MirrowenHelper.IsAllowed);

    /// <summary>All of it, the items included.</summary>
    internal static Task Work { get; private set; } = Task.CompletedTask;

    public static void Subscribe()
    {
        AurikHelper.OnCompleteInit += (result, type) => (Work = AfterLogin(result, type)).Forget();

        // The map then invites to sign in again. At a start nobody has asked for it, so no screen knows.
        AurikHelper.OnCompleteSocialLogout += Scene.AfterSync;
        AurikHelper.OnCompleteSocialLogout += FollowLogout;
        AurikHelper.OnCompleteSocialLogin += FollowLogin;
        AurikHelper.OnSessionExpired += () => SessionExpiredHelper.Show().Forget();
        MirrowenHelper.OnFailUploadData += EndIfDisplaced;
        Platform.OnEnterFromApplicationPause += () => OfferItemsAgain().Forget();
        ControlCenter.MayAskOnReturn = IsAccountStillHere;
    }

    /// <summary>Ends when the login has failed, or the sync has ended or been refused. Offline that is at once.</summary>
    public static Task WaitUntilSettled() => settled.Task;

    /// <summary>
    /// For whoever offers something to a player that returns to an open window. The account may have gone on elsewhere, which an
    /// upload tells: this ends when one has had its answer. Where none can be sent it ends at once.
    /// </summary>
    public static async Task<bool> IsAccountStillHere()
    {
        if (!await Confirm())
        {
            // The line may yet need a moment.
            await Frame.Until(() => MirrowenHelper.IsEverythingSaved || IsSessionOver() || !CanAsk());
        }

        return !IsSessionOver();

        static bool CanAsk() => MirrowenHelper.IsAllowed && MirrowenHelper.Gate == UploadGate.Open;

        static bool IsSessionOver() => AurikHelper.CurrentState == LoginState.SessionExpired;

        static async Task<bool> Confirm()
        {
            confirmations++;
            try
            {
                return await MirrowenHelper.ConfirmAccount();
            }
            finally
            {
                confirmations--;
            }
        }
    }

    /// <summary>Makes up for a sync that had no answer. Gifts may wait for the map, and unsent progress must not wait with them.</summary>
    internal static async Task SyncAgain()
    {
        try
        {
            Finish(await MirrowenHelper.Sync()).Forget();
        }
        catch (Exception error)
        {
            EngineLog.Exception(error);
        }
    }

    static void FollowLogin(LoginResult result, LoginBridge.TYPE type)
    {
        if (result.IsSuccess())
        {
            Payments.TakeUp();
        }
    }

    static void FollowLogout()
    {
        // At a start it is the name that has left the account, and not the player, also when they then close the question about it.
        if (AurikHelper.CurrentState is not (LoginState.TryConnect or LoginState.DuplicateLogin))
        {
            Payments.SetAside();
        }
    }

    /// <summary>Whoever asks while an offer is open shares that one, so that a failure is told once.</summary>
    internal static Task OfferItems() => itemOffer = itemOffer.IsCompleted ? TellOffer() : itemOffer;

    static async Task TellOffer()
    {
        var result = await YorvickHelper.ShowDefaultReceiveItemsPopup();
        Debugger.Verbose($"ShowDefaultReceiveItemsPopup : {result}");
        switch (result)
        {
            case DefaultReceiveItemsResult.ReceiveItemFail when AurikHelper.CurrentState != LoginState.SessionExpired:
                AlertPopupHandler.Show("RequestFail");
                break;
            case DefaultReceiveItemsResult.TakenElsewhere:
                AlertPopupHandler.Show("GiftTaken");
                break;
            case DefaultReceiveItemsResult.ReceiveItemLate:
                AlertPopupHandler.Show("GiftLate");
                TellOfLateClaim().Forget();
                break;
        }
    }

    // Items that come after all are shown, and those that do not are offered again.
    static async Task TellOfLateClaim()
    {
        if (await YorvickHelper.LateClaim == DefaultReceiveItemsResult.TakenElsewhere)
        {
            await Frame.Until(() => SentGift.CanShow);
            AlertPopupHandler.Show("GiftTaken");
        }
    }

    // A run may last for days, and a return is as good as a start.
    static async Task OfferItemsAgain()
    {
        if (Work.IsCompleted && AurikHelper.IsReady && !MirrowenHelper.IsSyncOwed && Director.IsReadyToPlay
            && await IsAccountStillHere())
        {
            await OfferItems();
        }
    }

    static async Task AfterLogin(LoginResult result, LoginBridge.TYPE type)
    {
        var sync = SyncResult.Fail;
        try
        {
            if (result.IsSuccess())
            {
                TellOfFailedDeletion().Forget();

                // Other progress may come of it, which whatever follows the levels must be there to take.
                await Frame.Until(() => Director.IsReadyToPlay);
                sync = await (IsAtPlay
                    ? MirrowenHelper.SyncBesidePlay(result, type)
                    : MirrowenHelper.SyncWithInitLoginResult(result, type));
            }
        }
        finally
        {
            if (settled.TrySetResult() && AurikConfig.HasAddress)
            {
                CloudRetry.Run().Forget();
            }
        }

        await Finish(sync);
    }

    // The answer was lost when the player asked for it. The note of that stays until they have been told, also in a later run.
    static async Task TellOfFailedDeletion()
    {
        await Frame.Until(() => !AurikHelper.IsDeletionOpen || (AurikHelper.IsReady && CloudRetry.IsPlayerFree));
        if (AurikHelper.CloseFailedDeletion())
        {
            await AccountDeletionHelper.ShowFailPopup(default);
        }
    }

    static async Task Finish(SyncResult sync)
    {
        if (sync == SyncResult.Success)
        {
            // The map may be showing progress that has just been replaced.
            Scene.AfterSync();
        }

        // After a failed sync the wallet may yet give way to the account's, so the items are safer on the server.
        if (sync != SyncResult.Fail)
        {
            // A delivery may hold lives or a pass, which the director must be there to take.
            await Frame.Until(() => Director.IsReadyToPlay);
            await OfferItems();
        }
    }

    // Another device has taken the account over. The next start brings the two together.
    static void EndIfDisplaced(QorvPlatform.Mirrowen.UploadFailReason reason)
    {
        if (reason == QorvPlatform.Mirrowen.UploadFailReason.SessionExpired)
        {
            SessionExpiry.Report();
        }
    }
}
