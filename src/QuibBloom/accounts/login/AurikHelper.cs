namespace QuibBloom;

/// <summary>Not available yet: the player's server account. Every login ends at once, not connected.</summary>
public static class AurikHelper
{
    /// <summary>The start-up login has ended, whatever its result.</summary>
    public static event Action<LoginResult, LoginBridge.TYPE>? OnCompleteInit;

    public static event Action? OnSessionExpired;

    public static bool IsInitFinished { get; private set; }

    public static bool IsReady => false;

    public static string? UserId { get; internal set; }

    public static LoginBridge.TYPE LoggedInType { get; internal set; } = LoginBridge.TYPE.NONE;

    public static bool IsSocialLoggedIn => LoggedInType != LoginBridge.TYPE.NONE;

    public static bool IsReadyToSocialLogin => IsReady && !IsSocialLoggedIn;

    /// <summary>An account that was deleted in the last run, here or on the server, leaves nothing on the device.</summary>
    public static void CheckAccountDeletion()
    {
        if (Preferences.GetInt("ACCOUNT_DELETED_BY_AURIK") != 0 || Preferences.GetInt("ACCOUNT_DELETED") != 0)
        {
            Preferences.DeleteAll();
            Preferences.Save();
        }
    }

    public static void Init()
    {
        IsInitFinished = true;
        OnCompleteInit?.Invoke(LoginResult.QorvLoginFail, LoggedInType);
    }

    public static void SetSessionExpire() => OnSessionExpired?.Invoke();

    public static Task SocialLogout() => Task.CompletedTask;

    public static Task<ErrorReason> DeleteUser() => Task.FromResult(new ErrorReason(false, "not connected"));
}
