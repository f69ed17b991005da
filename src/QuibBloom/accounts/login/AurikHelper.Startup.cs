namespace QorvPlatform.Aurik;

// The login of every start: it makes the account the first time, and checks a stored social login against the server.
public static partial class AurikHelper
{
    const string AnalyticsIdProperty = "AurikId";
    const double RetrySeconds = 10;

    /// <summary>Load phase: before the first scene, which does not wait for it.</summary>
    public static void Init() => PlayerWait.Behind(InitAsync).Forget();

    public static async Task InitAsync()
    {
        var type = LoggedInType;
        try
        {
            OnBeforeInit?.Invoke();
            CurrentState = LoginState.TryConnect;
            IsChoiceOwed = false;
            await (Info is { } stored ? LogIn(stored, type) : CreateAccount(type));
        }
        catch (Exception error)
        {
            EngineLog.Exception(error);
            DealWithRequestError(type, error.Message);
        }
    }

    /// <summary>For a tap on what needs the account: a login that has failed is tried once more, at once.</summary>
    /// <returns>Whether the account is connected.</returns>
    public static async Task<bool> Reconnect()
    {
        if (!AurikConfig.HasAddress)
        {
            return false;
        }

        if (CurrentState == LoginState.Disconnected)
        {
            Init();
        }

        await BoundedWait.Until(
            () => CurrentState is not (LoginState.TryConnect or LoginState.DuplicateLogin), AurikConfig.TimeOutSec);
        return IsReady;
    }

    public static void RetryInitAsync()
    {
        RetryInitCount++;
        Retry().Forget();

        static async Task Retry()
        {
            await Frame.Delay(RetrySeconds);
            await InitAsync();
        }
    }

    static async Task CreateAccount(LoginBridge.TYPE type)
    {
        if (LoginRecord.Exists)
        {
            DealWithRequestError(type, "The stored login is locked, and a new account would overwrite it");
            return;
        }

        Debugger.Verbose("First Login. try CreateId");
        var reply = await Backend.CreateId(TakeLateAccount);
        if (reply == null || LoginOf(reply) is not { } created)
        {
            DealWithRequestError(
                type, reply == null ? "CreateId fail. Backend.CreateId response is null" : $"CreateId fail. {reply.reason}");
            return;
        }

        Info = created;
        SessionKey = reply.session;
        Debugger.Verbose($"Success CreateId : {reply.userId}");
        AnalyticsHelper.SetUserProperty(AnalyticsIdProperty, reply.userId);
        if (type != LoginBridge.TYPE.NONE)
        {
            Debugger.Verbose("you are old login-base user. will logout");
            await SocialLogout();
        }

        FinishInit(string.IsNullOrEmpty(SessionKey) ? LoginResult.QorvLoginFail : LoginResult.Success, type);
    }

    /// <returns>Null when no account was made.</returns>
    static LoginInfo? LoginOf(CreateIdResponse reply) =>
        reply is { result: RestReply.Success, userId: { Length: > 0 } userId, password: { Length: > 0 } password }
            ? new() { userId = userId, password = password }
            : null;

    // The next login opens it. Otherwise a slow server would make account after account, and none would ever be the player's.
    static void TakeLateAccount(CreateIdResponse reply)
    {
        if (Info == null && !LoginRecord.Exists && LoginOf(reply) is { } created)
        {
            Info = created;
        }
    }

    static async Task LogIn(LoginInfo stored, LoginBridge.TYPE type)
    {
        Debugger.Verbose($"try Login by local userId : {stored.userId}");
        AnalyticsHelper.SetUserProperty(AnalyticsIdProperty, stored.userId);
        var reply = await RequestLogin(stored);
        if (reply?.result == DeletedResult)
        {
            await QuitAsDeleted();
            return;
        }

        if (reply?.result != RestReply.Success)
        {
            DealWithRequestError(
                type, reply == null ? "Login fail. Backend.Login response is null" : $"Login fail. {reply.reason}");
            return;
        }

        SessionKey = reply.session;
        if (string.IsNullOrEmpty(SessionKey))
        {
            Debugger.Verbose("Login fail. empty SessionKey");
            FinishInit(LoginResult.QorvLoginFail, type);
        }
        else if (type == LoginBridge.TYPE.NONE)
        {
            Debugger.Verbose("Login Success !!");
            FinishInit(LoginResult.Success, type);
        }
        else if (await CheckSocialLogin(type) is { } result)
        {
            FinishInit(result, type);
        }
        else
        {
            await FinishInitWithSocialLogout(GetLoginBridge(type));
        }
    }

    /// <returns>Null when the social login cannot be kept.</returns>
    static async Task<LoginResult?> CheckSocialLogin(LoginBridge.TYPE type)
    {
        Debugger.Verbose($"already social login ({type}). but need check conflict. try GetSocialId");
        if (GetLoginBridge(type) is not { } bridge)
        {
            return null;
        }

        var param = new GetSocialIdParam(bridge.Type.ToString(), bridge.UniqueId);
        Debugger.Verbose($"------------ Aurik :: type : {param.socialType} / social id : {param.socialId}");
        if (await Backend.GetSocialId(SessionKey, param) is not { result: { } answer } link)
        {
            // Only an answer signs the player out. Until there is one, what is saved might be where the name does not lead.
            return LoginResult.QorvLoginFail;
        }

        Debugger.Verbose($"------------ Aurik :: result : {answer} / reason {link.reason}");
        if (answer == NotFound && bridge.UniqueId != null && openLinks.Contains(param.socialType))
        {
            // The player was signing in for the first time when the line broke.
            return await LinkFirstTime(new(param.socialType, param.socialId, ""));
        }

        openLinks.Clear();
        if (answer != RestReply.Success || bridge.UniqueId == null)
        {
            // The player may have signed out while the answer was on its way.
            return null;
        }

        if (link.userId is not { } linkedId || linkedId == UserId)
        {
            return LoginResult.Success;
        }

        Debugger.Verbose("Conflict !! (Duplicate Login)");
        Debugger.Verbose($"local userId : {UserId}");
        Debugger.Verbose($"server userId : {linkedId}");
        Debugger.Verbose("try Login by server userId");
        Debugger.Verbose($"AurikHelper :: InitAsync :: try login by social linked info : {linkedId}");
        var linked = new LoginInfo { userId = linkedId, password = link.password ?? "" };
        return await ChooseAccount(type, linked, "AurikHelper :: InitAsync :: login response : ") switch
        {
            AccountChoice.Made => LoginResult.SuccessWithResolveDuplicateLogin,
            AccountChoice.MadeWithoutData => LoginResult.Success,
            AccountChoice.Refused => null,
            _ => LoginResult.QorvLoginFail,
        };
    }

    static Task<LoginResponse?> RequestLogin(LoginInfo account) =>
        Backend.Login(new LoginParam { userId = account.userId, password = account.password });

    // The player goes on with the device's own account; the link on the server is left alone.
    static async Task FinishInitWithSocialLogout(LoginBridge? bridge)
    {
        Debugger.Verbose("AurikHelper :: InitAsync :: FinishInitWithSocialLogout");
        await LogOutOf(bridge);
        EngineLog.Guard(OnCompleteSocialLogout);
        FinishInit(LoginResult.Success, LoginBridge.TYPE.NONE);
    }

    static void DealWithRequestError(LoginBridge.TYPE type, string reason)
    {
        Debugger.Verbose($"Aurik Init Fail. type : {type} / reason : {reason}");
        FinishInit(LoginResult.QorvLoginFail, type);
    }

    static void FinishInit(LoginResult result, LoginBridge.TYPE type)
    {
        CurrentState = result.IsSuccess() ? LoginState.Connected : LoginState.Disconnected;
        IsInitFinished = true;

        // Each listener hears of the end whatever the one before it did: the game's start-up waits behind one of them.
        foreach (var listener in Delegate.EnumerateInvocationList(OnCompleteInit))
        {
            try
            {
                listener(result, type);
            }
            catch (Exception error)
            {
                EngineLog.Exception(error);
                CurrentState = LoginState.Disconnected;
                result = LoginResult.QorvLoginFail;
            }
        }
    }
}
