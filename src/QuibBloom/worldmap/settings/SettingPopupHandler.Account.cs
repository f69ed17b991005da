/*
 * Signs the player in to or out of the social login, copies the account id and deletes the
 * account. Sign-out and deletion run as tasks that no caller awaits, so each shows its own outcome
 * at the end. Deletion goes from the confirmation in ShowDeleteAccountPopup through
 * DeleteUnderLock to ProcessDeleteAccount, and the ErrorReason comes back the same way to choose
 * the last popup. isDeleteAccount spans that run, and OnEscape reads it too.
 */
namespace QuibBloom;

// The player's account: its social login, its id and its deletion.
public sealed partial class SettingPopupHandler
{
    /// <summary>
    /// Together with the delay below this gives a sign-out 16 × 0.1 = 1.6 seconds before it is
    /// shown as failed.
    /// </summary>
    const int LogoutChecks = 16;
    const double LogoutCheckSeconds = 0.1;

    bool isDeleteAccount;

    public void OnClickFacebook()
    {
        if (!AurikHelper.IsSocialLoggedIn)
        {
            SocialLogin.ShowDatasync(SetFaceBookButton);
        }
        else if (SocialLogin.CheckNetwork())
        {
            // Only a result of exactly true signs out; null or false leaves the login as it is.
            WaitPopupHandler.Show(confirmed =>
            {
                if (confirmed is true)
                {
                    OnClickFacebookLogOut().Forget();
                }
            });
        }
    }

    public void OnClickAurikIdCopyButton()
    {
        Application.Clipboard = AurikHelper.UserId ?? "";
        if (!MessageBoxAnim.isShowing)
        {
            MessageBoxAnim.Show("ID copied", 2000, y: -440);
        }
    }

    public void OnClickDeleteAccount()
    {
        Debugger.Verbose("delete account !!");
        if (!isDeleteAccount)
        {
            ShowDeleteAccountPopup().Forget();
        }
    }

    /// <summary>The next start finds the mark and wipes the device: see <see cref="AurikHelper.CheckAccountDeletion"/>.</summary>
    static async Task<ErrorReason> ProcessDeleteAccount()
    {
        if (!await AurikHelper.Reconnect())
        {
            return new(false, "aurik not connected");
        }

        var answer = await AurikHelper.DeleteUser();
        if (!answer.isOk)
        {
            return answer;
        }

        // Written only after the server has agreed. Set any earlier, the mark would wipe the
        // device even when the deletion was refused.
        PreferenceUtil.SetAndSave(AurikHelper.DeletedKey, 1);
        AnalyticsHelper.LogAccountDeleteSucceed();
        return ErrorReason.Ok;
    }

    static async Task<ErrorReason> DeleteUnderLock()
    {
        AdManager.Instance.SkipInterstitial(SocialLogin.AdPauseSeconds);
        // Let go on return or exception, so the screen is free again before the caller opens a
        // popup about the outcome.
        using var hold = ScreenLock.Hold(ScreenLock.DefaultMessage);
        return await ProcessDeleteAccount();
    }

    static void RefreshLevel() => Scene.currentScene?.Get<WorldSceneHandler>()?.Refresh();

    void SetFaceBookButton()
    {
        var isApple = AurikHelper.LoggedInType == LoginBridge.TYPE.APPLE;
        facebookConnect.Icon = facebookDisConnect.Icon = isApple ? "icon_small_apple" : "icon_facebook_small";
        // At most one of the two buttons shows, as inviting requires that nobody is logged in.
        // Without an available login and without a signed-in player, neither does.
        facebookConnect.Active = SocialLogin.IsInviting;
        facebookDisConnect.Active = AurikHelper.IsSocialLoggedIn;

        // A sign-in may have changed the account.
        aurikIdCopyButton.Active = AurikHelper.UserId != null;
        aurikIdCopyText.Text = $"ID : {AurikHelper.UserId}";
    }

    async Task OnClickFacebookLogOut()
    {
        if (!SocialLogin.CheckNetwork())
        {
            return;
        }

        using (ScreenLock.Hold("wait..."))
        {
            // Not awaited: a server that never answers must not keep the screen locked.
            AurikHelper.SocialLogout().Forget();
            for (var check = 0; check < LogoutChecks && AurikHelper.IsSocialLoggedIn; check++)
            {
                await Frame.Delay(LogoutCheckSeconds);
            }
        }

        // Judged by the login state, not by the task. A sign-out slower than the checks is shown
        // as failed, and OnAfterSync can still redraw the rows later.
        SocialLogin.ShowResult(!AurikHelper.IsSocialLoggedIn);
        SetFaceBookButton();
        RefreshLevel();
    }

    async Task ShowDeleteAccountPopup()
    {
        isDeleteAccount = true;
        try
        {
            // Both refusals return without a word here, because CheckNetwork has already shown its
            // own failure popup.
            if (!SocialLogin.CheckNetwork() || !await AccountDeletionHelper.Show())
            {
                return;
            }

            var answer = await DeleteUnderLock();
            if (!answer.isOk)
            {
                await (AurikHelper.IsDeletionOpen
                    ? AccountDeletionHelper.ShowOpenPopup()
                    : AccountDeletionHelper.ShowFailPopup(answer));
                return;
            }

            await AccountDeletionHelper.ShowCompleteAndQuitPopup();
            Application.Quit();
        }
        finally
        {
            // Reached on refusal, failure and exception alike; otherwise escape and the delete
            // button would stay dead.
            isDeleteAccount = false;
        }
    }
}
