using QorvPlatform.AnalyticsVarrow;

namespace QorvPlatform.Aurik;

// The end of an account. The device is wiped only at the next start, when nothing holds on to the old progress.
public static partial class AurikHelper
{
    /// <summary>Marks that the player has deleted the account from this device.</summary>
    public const string DeletedKey = "ACCOUNT_DELETED";

    const string DeletedOnServerKey = "ACCOUNT_DELETED_BY_AURIK";
    const string DeletedResult = "deleted";

    static ErrorReason NotLoggedIn => new(false, "Not Logined");

    /// <summary>An account that was deleted in the last run, here or on the server, leaves nothing on the device.</summary>
    public static void CheckAccountDeletion()
    {
        if (Preferences.GetInt(DeletedOnServerKey) != 0 || Preferences.GetInt(DeletedKey) != 0)
        {
            Preferences.DeleteAll();
            Preferences.Save();
            DeleteFiles(Preferences.FileName + DamagedFile.Suffix);
            DeleteFiles(AnalyticsVarrowSender.FileName);
        }
    }

    static readonly OpenMatters openDeletions = new("AURIK_OPEN_DELETION_");

    /// <summary>The server was asked to delete the account and has not told whether it did. The next login will.</summary>
    public static bool IsDeletionOpen => openDeletions.IsAny;

    /// <summary>After a login, which only an account has that was not deleted.</summary>
    /// <returns>Whether the player still has to be told so.</returns>
    public static bool CloseFailedDeletion()
    {
        var isUntold = IsDeletionOpen;
        openDeletions.Clear();
        return isUntold;
    }

    public static async Task<ErrorReason> DeleteUser()
    {
        Debugger.Verbose($"AurikHelper.DeleteUser type:{LoggedInType}");
        var result = IsReady ? await DeleteUserInternal(GetLoginBridge(LoggedInType)) : NotLoggedIn;
        if (!result.isOk)
        {
            AnalyticsHelper.LogAccountDeleteFailed(result.reason);
        }

        return result;
    }

    // Those whose names begin so, since each may have journals and damaged copies beside it.
    static void DeleteFiles(string name)
    {
        try
        {
            foreach (var file in new DirectoryInfo(Application.DataPath).EnumerateFiles(name + "*"))
            {
                file.Delete();
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Debugger.Warning($"Files of the deleted account are left in the data folder: {error.Message}");
        }
    }

    static async Task<ErrorReason> DeleteUserInternal(LoginBridge? loginBridge)
    {
        Debugger.Verbose("AurikHelper.DeleteUserInternal");
        try
        {
            if (!IsReady)
            {
                return NotLoggedIn;
            }

            Debugger.Verbose("AurikHelper.DeleteUserInternal. Relogin");
            if (loginBridge != null && !await LogInAgain(loginBridge))
            {
                return new(false, "Login Failed");
            }

            openDeletions.Add(DeletedResult);
            var reply = await Backend.DeleteId(SessionKey);
            if (reply != null)
            {
                openDeletions.Clear();
            }

            var isDeleted = reply == null ? await IsDeleted() : reply.result == RestReply.Success;
            if (!isDeleted)
            {
                return new(false, reply == null ? "DeleteId response is null" : reply.reason ?? "");
            }

            // What other services still ask for is refused from now on, which is no news to the player.
            SessionKey = null;
            Debugger.Verbose($"AurikHelper.DeleteUserAsync. userid: {UserId}");
            Debugger.Verbose($"AurikHelper.DeleteUserAsync success. userid: {UserId}");
            return ErrorReason.Ok;
        }
        catch (Exception error)
        {
            return new(false, error is AggregateException several ? Report(several) : error.Message);
        }
    }

    // Only a login tells what came of a deletion whose answer was lost.
    static async Task<bool> IsDeleted()
    {
        SessionKey = null;

        // While it may still be carried out, no login is sent, and the player need not wait for that.
        var reply = Info is { } account && !Backend.Line.IsBusy ? await RequestLogin(account) : null;
        SessionKey = reply?.session;
        if (reply != null)
        {
            openDeletions.Clear();
        }

        var isDeleted = reply?.result == DeletedResult;
        if (!isDeleted && string.IsNullOrEmpty(SessionKey))
        {
            // It is tried again on the map, as after any login that has failed.
            CurrentState = LoginState.Disconnected;
        }

        return isDeleted;
    }

    static Task<bool> LogInAgain(LoginBridge bridge)
    {
        if (LoggedInType == LoginBridge.TYPE.APPLE)
        {
            bridge.Reset();
        }

        var isLoginSucceed = LogInThrough(bridge);
        Debugger.Verbose("AurikHelper.DeleteUser. Relogin Done");
        return isLoginSucceed;
    }

    static string Report(AggregateException errors)
    {
        var text = errors.Message;
        foreach (var inner in errors.InnerExceptions)
        {
            text += $"{inner.GetType().Name}. {inner.Message}\n";
            Debugger.Error($"AurikHelper.DeleteUser failed exception {inner.Message}, {inner.StackTrace}.");
        }

        Debugger.Error($"AurikHelper.DeleteUser failed exception {text}.");
        return text;
    }

    static async Task QuitAsDeleted()
    {
        PreferenceUtil.SetAndSave(DeletedOnServerKey, 1);
        await (IsDeletionOpen ? AccountDeletionHelper.ShowCompleteAndQuitPopup() : ShowAccountDeletedAlert());
        Application.Quit();
    }

    static Task ShowAccountDeletedAlert()
    {
        const string message = "Your account has been deleted.\n"
            + "This game will be automatically closed after tapping the 'Quit Game' button.\n\n"
            + "When you open the app again, it will be started from to the tutorial.";
        var answered = new TaskCompletionSource();
        Platform.SystemAlert("Account Deleted", message, "Quit Game", "", _ => answered.TrySetResult());
        return answered.Task;
    }
}
