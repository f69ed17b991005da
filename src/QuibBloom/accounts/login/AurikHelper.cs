namespace QorvPlatform.Aurik;

/// <summary>The player's server account. This file holds its state, which every online service reads.</summary>
public static partial class AurikHelper
{
    const string LoggedInTypeKey = "LH_LOGGEDIN_TYPE";

    static LoginState currentState = LoginState.TryConnect;
    static LoginInfo? info;

    public static event Action? OnBeforeInit;

    /// <summary>The start-up login has ended, whatever its result.</summary>
    public static event Action<LoginResult, LoginBridge.TYPE>? OnCompleteInit;

    public static event Action<LoginResult, LoginBridge.TYPE>? OnCompleteSocialLogin;

    public static event Action? OnCompleteSocialLogout;

    /// <summary>Its listeners still see the state before.</summary>
    public static event Action? OnSessionExpired;

    public static LoginState CurrentState
    {
        get => currentState;
        set
        {
            if (value == LoginState.SessionExpired && currentState != value)
            {
                EngineLog.Guard(OnSessionExpired);
            }

            currentState = value;
        }
    }

    /// <summary>Authenticates every request for the player. Never log it.</summary>
    public static string? SessionKey { get; set; }

    public static LoginInfo? Info
    {
        get => info ??= LoginRecord.Load();
        set
        {
            if (value != null)
            {
                LoginRecord.Save(value);
            }

            info = value;
        }
    }

    public static string? UserId => Info?.userId;

    /// <summary>The other account of the latest duplicate login.</summary>
    public static LoginInfo? ServerInfo { get; set; }

    /// <inheritdoc cref="ServerInfo"/>
    public static string? ServerSessionKey { get; set; }

    public static bool IsInitFinished { get; set; }

    public static int RetryInitCount { get; set; }

    public static bool IsReady
    {
        get
        {
            if (CurrentState != LoginState.Connected)
            {
                Debugger.Verbose($"AurikHelper :: IsReady is false : because CurrentState : {CurrentState}");
                return false;
            }

            if (string.IsNullOrEmpty(SessionKey))
            {
                Debugger.Verbose("AurikHelper :: IsReady is false : because SessionKey is nullor empty");
                return false;
            }

            return true;
        }
    }

    public static LoginBridge.TYPE LoggedInType
    {
        get => (LoginBridge.TYPE)Preferences.GetInt(LoggedInTypeKey);
        set
        {
            Debugger.Verbose($"------------------- AurikHelper :: set LoggedInType : {value}");
            PreferenceUtil.SetAndSave(LoggedInTypeKey, (int)value);
        }
    }

    public static bool IsSocialLoggedIn => LoggedInType != LoginBridge.TYPE.NONE;

    public static bool IsReadyToSocialLogin => IsReady && !IsSocialLoggedIn;

    public static void AfterAssembliesLoaded()
    {
        OnCompleteInit += SetUserPropertyWhenCompleteInit;
        OnCompleteSocialLogin += SetUserPropertyWhenCompleteInit;
    }

    /// <summary>Waits for the start-up login and for any choice between two accounts. Without a server it ends at once.</summary>
    /// <returns>Whether the account is connected.</returns>
    public static async Task<bool> WaitReady()
    {
        if (!IsInitFinished)
        {
            await Frame.Until(() => IsInitFinished);
        }

        if (CurrentState == LoginState.DuplicateLogin)
        {
            Debugger.Verbose("AurikHelper :: more wait WaitReady because DuplicateLogin");
            await Frame.Until(() => CurrentState != LoginState.DuplicateLogin);
        }

        var isConnected = CurrentState == LoginState.Connected;
        Debugger.Verbose(isConnected
            ? "AurikHelper :: success end WaitReady : CurrentState == Connected"
            : $"AurikHelper :: fail end WaitReady : CurrentState == {CurrentState}");
        return isConnected;
    }

    public static void SetSessionExpire()
    {
        Debugger.Verbose("--------------------------------- call SetSessionExpire !!");
        CurrentState = LoginState.SessionExpired;
    }

    public static void SetUserPropertyWhenCompleteInit(LoginResult result, LoginBridge.TYPE type)
    {
        if (!result.IsSuccess())
        {
            Debugger.Verbose(
                $"AurikHelper :: could not set userId to user property. because login result : {result} / bridge : {type}");
            if (UserId is { } failedId)
            {
                Debugger.Verbose("$AurikHelper :: but have a UserId");
                Help.SetCustomMetaData("aurik_fail_user_id", failedId);
            }
        }
        else if (UserId is { } userId)
        {
            FirebaseInitializer.SetUserPropertyWithInitSafety("aurik_user_id", userId);
            Help.SetCustomMetaData("aurik_user_id", userId);
        }
        else
        {
            Debugger.Verbose("AurikHelper :: could not set userId to user property. because userId is null");
        }
    }

    /// <summary>The credentials that the server issued for an account.</summary>
    public sealed class LoginInfo
    {
        public string userId = "";
        public string password = "";
    }
}
