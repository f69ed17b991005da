namespace QorvPlatform.Aurik;

// Linking the account to a social login, which is what lets it be found from another device.
public static partial class AurikHelper
{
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

        if (await Backend.UnlinkSocialId(SessionKey, new(bridge.Type.ToString(), bridge.UniqueId)) is not { } reply)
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
            "not found" => await LinkFirstTime(new LinkSocialIdParam(param.socialType, param.socialId, "")),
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
        if (await Backend.LinkSocialId(SessionKey, param) is not { } reply)
        {
            // It may have been linked all the same, and must then not pass for signed out.
            var link = await Backend.GetSocialId(SessionKey, new(param.socialType, param.socialId));
            return link?.userId != null && link.userId == UserId;
        }

        Debugger.Verbose($"{replyLine}{reply.result} / {reply.reason}");
        return reply.result == RestReply.Success;
    }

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

        return choice switch
        {
            AccountChoice.Made => LoginResult.SuccessWithResolveDuplicateLogin,
            AccountChoice.MadeWithoutData => LoginResult.Success,
            _ => LoginResult.QorvLoginFail,
        };
    }
}
