namespace QorvPlatform.Aurik;

// Linking the account to a social login, which is what lets it be found from another device.
public static partial class AurikHelper
{
    const string NotFound = "not found";

    /// <summary>The kinds of social login that the server was asked to link, until it is known what came of that.</summary>
    static readonly OpenMatters openLinks = new("AURIK_OPEN_LINKS_");

    public static async Task<LoginResult> SocialLogin(LoginBridge.TYPE type)
    {
        IsChoiceDeclined = false;
        var result = await LogInSocially(type);
        if (result.IsSuccess())
        {
            LoggedInType = type;
        }
        else if (!IsSocialLoggedIn && GetLoginBridge(type) is { IsReady: true } bridge)
        {
            // It remembers the name, and would never again ask for another.
            bridge.Logout();
        }

        EngineLog.Guard(() => OnCompleteSocialLogin?.Invoke(result, type));
        return result;
    }

    /// <summary>On this device only: the same login finds the same account again.</summary>
    public static async Task SocialLogout()
    {
        Debugger.Verbose("AurikHelper :: SocialLogout");
        var bridge = GetLoginBridge(LoggedInType);
        openLinks.Clear();
        await LogOutOf(bridge);
        if (bridge != null)
        {
            Debugger.Verbose("AurikHelper :: success SocialLogout .. ?");
        }

        OnCompleteSocialLogout?.Invoke();
    }

    /// <summary>Logs out and removes the link on the server as well.</summary>
    public static async Task<bool> DisconnectSocialLogin()
    {
        Debugger.Verbose("AurikHelper :: DisconnectSocialLogin");
        if (!IsReady)
        {
            Debugger.Verbose("AurikHelper :: fail DisconnectSocialLogin : IsReady is false");
            return false;
        }

        if (GetLoginBridge(LoggedInType) is not { } bridge)
        {
            return false;
        }

        GetSocialIdParam name = new(bridge.Type.ToString(), bridge.UniqueId);
        var reply = await Backend.UnlinkSocialId(SessionKey, new(name.socialType, name.socialId));
        if (reply == null && Backend.Line.IsBusy)
        {
            FollowUnlinking(bridge, name).Forget();
        }
        else if (reply?.result != RestReply.Success && await IsMine(name) == false)
        {
            // Only the answer was lost, to this try or to an earlier one.
            reply = new(RestReply.Success, null);
        }

        if (reply == null)
        {
            Debugger.Verbose("AurikHelper::DisconnectSocialLogin fail. reason : UnlinkSocialId response is null");
            return false;
        }

        Debugger.Verbose($"AurikHelper :: UnlinkSocial response : result : {reply.result} / reason : {reply.reason}");
        if (reply.result != RestReply.Success)
        {
            Debugger.Verbose($"AurikHelper::DisconnectSocialLogin fail. reason : {reply.reason}");
            return false;
        }

        Debugger.Verbose($"AurikHelper::Logout {LoggedInType}");
        bridge.Logout();
        LoggedInType = LoginBridge.TYPE.NONE;
        return true;
    }

    // It may be carried out although it counts as failed, and the device must not go on as signed in where the name does not lead.
    static async Task FollowUnlinking(LoginBridge bridge, GetSocialIdParam name)
    {
        await Backend.Line.Ended;
        if (await IsMine(name) == false && LoggedInType == bridge.Type && bridge.UniqueId == name.socialId)
        {
            bridge.Logout();
            LoggedInType = LoginBridge.TYPE.NONE;
            OnCompleteSocialLogout?.Invoke();
        }
    }

    static async Task<LoginResult> LogInSocially(LoginBridge.TYPE type)
    {
        if (GetLoginBridge(type) is not { } bridge)
        {
            return LoginResult.NotSupportedSocial;
        }

        // Also with a key from an earlier login: one that is under way would change it in the middle of this.
        if (!IsReady && !await Reconnect())
        {
            Debugger.Verbose("AurikHelper :: SocialLogin : SessionKey is null");
            return LoginResult.QorvLoginFail;
        }

        if (!IsSocialLoggedIn)
        {
            // What it remembers is from a login that was cut short, and would be taken without asking for a name.
            bridge.Reset();
        }

        if (!await LogInThrough(bridge))
        {
            Debugger.Verbose("AurikHelper :: SocialLogin : fail bridge login");
            return LoginResult.NativeLoginFail;
        }

        var param = new GetSocialIdParam(bridge.Type.ToString(), bridge.UniqueId);
        Debugger.Verbose($"AurikBase :: SocialLogin :: getSocialParam : {param.socialType} / {param.socialId}");
        var link = await Backend.GetSocialId(SessionKey, param);
        Debugger.Verbose($"AurikBase :: SocialLogin :: socialId : {param.socialId}");
        if (link == null)
        {
            return LoginResult.QorvLoginFail;
        }

        Debugger.Verbose($"AurikBase :: SocialLogin :: getSocialIdResponse result : {link.result} / reason : {link.reason}");
        Debugger.Verbose($"AurikBase :: SocialLogin :: getSocialIdResponse userId : {link.userId}");
        return link.result switch
        {
            RestReply.Failure => LoginResult.QorvLoginFail,
            NotFound => await LinkFirstTime(new LinkSocialIdParam(param.socialType, param.socialId, "")),
            _ => await JoinLinkedAccount(type, link),
        };
    }

    static async Task<LoginResult> LinkFirstTime(LinkSocialIdParam param)
    {
        Debugger.Verbose("AurikHelper :: SocialLogin : result is not found");
        Debugger.Verbose($"AurikHelper :: SocialLogin : LinkSocialId param : socialType : {param.socialType}"
            + $" / socialId : {param.socialId} / previousId : {param.previousId}");
        return await Link(param, "AurikHelper :: SocialLogin : LinkSocialId Response : ")
            ? LoginResult.Success
            : LoginResult.QorvLoginFail;
    }

    static async Task<bool> Link(LinkSocialIdParam param, string replyLine)
    {
        openLinks.Add(param.socialType);
        var reply = await Backend.LinkSocialId(SessionKey, param);
        Debugger.Verbose($"{replyLine}{reply?.result} / {reply?.reason}");
        var isLinked = reply == null ? await IsMine(new(param.socialType, param.socialId)) : reply.result == RestReply.Success;
        if (isLinked != null)
        {
            openLinks.Remove(param.socialType);
        }
        else if (loginBridges.Values.FirstOrDefault(IsAsked) is { } bridge)
        {
            // Where the name leads, the next login finds out. Until then the player has signed in and is not connected.
            LoggedInType = bridge.Type;
            CurrentState = LoginState.Disconnected;
        }

        return isLinked == true;

        // The same name may be known to another kind of login.
        bool IsAsked(LoginBridge bridge) => (bridge.Type.ToString(), bridge.UniqueId) == (param.socialType, param.socialId);
    }

    /// <returns>
    /// Whether the name leads to this account; null when the server does not answer, or may be about to change that.
    /// </returns>
    static async Task<bool?> IsMine(GetSocialIdParam name) =>
        !Backend.Line.IsBusy && await Backend.GetSocialId(SessionKey, name) is { result: { } result } link
            ? result == RestReply.Success && link.userId == UserId
            : null;

    static async Task<LoginResult> JoinLinkedAccount(LoginBridge.TYPE type, GetSocialIdResponse link)
    {
        if (link is not { userId.Length: > 0, password.Length: > 0 })
        {
            Debugger.Verbose(string.IsNullOrEmpty(link.userId) ? "linkedUserId is null" : "linkedPassword is null");
            return LoginResult.QorvLoginFail;
        }

        if (link.userId == UserId)
        {
            return LoginResult.Success;
        }

        Debugger.Verbose($"AurikHelper :: social linked userId : {link.userId} / local saved userId : {UserId}");
        Debugger.Verbose($"AurikHelper :: login with social linked id and pw. id : {link.userId}");
        var linked = new LoginInfo { userId = link.userId, password = link.password };
        var choice = await ChooseAccount(type, linked, "AurikHelper :: SocialLogin : Login Response : ");
        if (CurrentState == LoginState.DuplicateLogin)
        {
            CurrentState = LoginState.Connected;
        }

        if (choice == AccountChoice.Unanswered && PlayerWait.Current?.IsOver(AurikConfig.TimeOutSec) == true)
        {
            // On a slow line no tap would ever get to the end of this. The next login goes on behind the screen.
            LoggedInType = type;
            CurrentState = LoginState.Disconnected;
        }

        return choice switch
        {
            AccountChoice.Made => LoginResult.SuccessWithResolveDuplicateLogin,
            AccountChoice.MadeWithoutData => LoginResult.Success,
            _ => LoginResult.QorvLoginFail,
        };
    }
}
