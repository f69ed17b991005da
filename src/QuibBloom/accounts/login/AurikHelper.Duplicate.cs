namespace QorvPlatform.Aurik;

// A social login that belongs to another account: a resolver chooses one of the two, and the choice is carried out here.
public static partial class AurikHelper
{
    static IDuplicateLoginResolver? duplicateLoginResolver;

    // Of the latest duplicate login.
    static LoginBridge? duplicateBridge;

    enum AccountChoice
    {
        Made,

        /// <summary>The social login leads to the device's account now, and their data is still to be brought together.</summary>
        MadeWithoutData,

        /// <summary>By the server or by the player.</summary>
        Refused,

        Unanswered,
    }

    /// <summary>The player has closed the question of the latest login.</summary>
    public static bool IsChoiceDeclined { get; private set; }

    /// <summary>The social login leads to another account, and the player could not be asked yet.</summary>
    public static bool IsChoiceOwed
    {
        get => field && CurrentState == LoginState.Disconnected;
        private set;
    }

    /// <summary>
    /// The player has signed out since the duplicate login was found: nothing is to be asked, linked or taken on any more.
    /// </summary>
    public static bool IsChoiceObsolete => duplicateBridge is { UniqueId: null };

    public static void SetDuplicateLoginResolver(IDuplicateLoginResolver? resolver)
    {
        Debugger.Assert(resolver != null, "AurikHelper.SetDuplicateLoginResolver resolver is null");
        if (duplicateLoginResolver == null || resolver?.executeOrder < duplicateLoginResolver.executeOrder)
        {
            duplicateLoginResolver = resolver;
        }
    }

    public static async Task<bool> WaitUntilReadyToResolveDuplicateLogin() =>
        duplicateLoginResolver is { } resolver && await BoundedWait.Until(
            () => resolver.IsReadyToResolve,
            AurikConfig.TimeOutSec,
            "Aurik :: WaitUntilReadyToResolveDuplicateLogin",
            "--------------------- Aurik :: WaitUnitlReadyToResolve : timeout !!");

    /// <returns>Whether a choice was made and completed on both sides. A false does not undo a change of account.</returns>
    public static async Task<bool> ResolveDuplicateLogin(
        LoginBridge.TYPE bridgeType, string clientUserId, string clientSessionKey, string serverUserId, string serverSessionKey)
    {
        var choice = await Resolve(bridgeType, clientUserId, clientSessionKey, serverUserId, serverSessionKey);
        return choice == AccountChoice.Made;
    }

    static async Task<AccountChoice> Resolve(
        LoginBridge.TYPE bridgeType, string clientUserId, string clientSessionKey, string serverUserId, string serverSessionKey)
    {
        Debugger.Assert(duplicateLoginResolver != null, "AurikHelper :: ResolveDuplicateLogin : duplicateLoginResolver is null");
        IsChoiceOwed = !await WaitUntilReadyToResolveDuplicateLogin();
        if (duplicateLoginResolver is not { } resolver || IsChoiceOwed)
        {
            return AccountChoice.Unanswered;
        }

        var bridge = loginBridges[bridgeType];
        duplicateBridge = bridge;
        var choice = await resolver.Execute(clientUserId, clientSessionKey, serverUserId, serverSessionKey);
        if (IsChoiceObsolete)
        {
            choice = ResolveDuplicateLoginResult.Declined;
        }

        IsChoiceDeclined = choice == ResolveDuplicateLoginResult.Declined;
        switch (choice)
        {
            case ResolveDuplicateLoginResult.SelectClient:
                Debugger.Verbose("AurikHelper :: ResolveDuplicateLogin : select client");
                var isMoved = await MoveLink(bridge, serverUserId);
                if (!isMoved || IsChoiceObsolete)
                {
                    return IsChoiceObsolete ? AccountChoice.Refused : AccountChoice.Unanswered;
                }

                break;
            case ResolveDuplicateLoginResult.SelectServer:
                Debugger.Verbose("AurikHelper :: ResolveDuplicateLogin : select server");
                Info = ServerInfo;
                SessionKey = ServerSessionKey;
                break;
            default:
                Debugger.Verbose($"AurikHelper :: ResolveDuplicateLogin : fail resolve (select) : {choice}");
                await resolver.ProcessAfterResolve(choice);
                return IsChoiceDeclined ? AccountChoice.Refused : AccountChoice.Unanswered;
        }

        // Whatever becomes of the data, the social login and the account are one from here on, and are stored so together.
        LoggedInType = bridgeType;
        return await IsDataSettled(resolver, choice) ? AccountChoice.Made : AccountChoice.MadeWithoutData;
    }

    static async Task<bool> IsDataSettled(IDuplicateLoginResolver resolver, ResolveDuplicateLoginResult choice)
    {
        try
        {
            return await resolver.ProcessAfterResolve(choice);
        }
        catch (Exception error)
        {
            EngineLog.Exception(error);
            return false;
        }
    }

    static Task<bool> MoveLink(LoginBridge bridge, string previousId)
    {
        var param = new LinkSocialIdParam(bridge.Type.ToString(), bridge.UniqueId, previousId);
        Debugger.Verbose(
            $"AurikHelper :: ResolveDuplicateLogin : linkSocialParam : {param.socialType} / {param.socialId} / {previousId}");
        return Link(param, "AurikHelper :: ResolveDuplicateLogin : linkSocialResponse : ");
    }

    /// <summary>Logs in to the linked account too and has one chosen. Never throws: the caller must end the state.</summary>
    static async Task<AccountChoice> ChooseAccount(LoginBridge.TYPE type, LoginInfo linked, string replyLine)
    {
        IsChoiceDeclined = false;
        try
        {
            if (await RequestLogin(linked) is not { } reply)
            {
                return AccountChoice.Unanswered;
            }

            Debugger.Verbose($"{replyLine}{reply.result} / {reply.reason}");
            if (reply is not { result: RestReply.Success, session.Length: > 0 })
            {
                return AccountChoice.Refused;
            }

            ServerInfo = linked;
            ServerSessionKey = reply.session;
            Debugger.Verbose("get server userId's info. try resolve conflict");
            CurrentState = LoginState.DuplicateLogin;
            return await Resolve(type, UserId!, SessionKey!, linked.userId, reply.session);
        }
        catch (Exception error)
        {
            EngineLog.Exception(error);
            return AccountChoice.Unanswered;
        }
    }
}
