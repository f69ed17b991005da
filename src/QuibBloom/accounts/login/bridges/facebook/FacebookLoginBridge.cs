/*
 * Carries a Facebook login from the request to one answer for its caller, and remembers who logged
 * in. A stored Info answers at once. Otherwise the SDK asks the player, FacebookLoginCallback
 * fetches the picture, and Remember writes the record. isProcessingLogin is true until the caller
 * has its answer, and isCompleteFacebookLoginCallback is false until the SDK has reported;
 * together they let a return to the game start a short wait that fails a login the SDK stays
 * silent about.
 */
namespace QorvPlatform.Aurik;

/// <summary>The Facebook login. Once it has a record it counts as logged in and shows nothing more.</summary>
public sealed partial class FacebookLoginBridge : LoginBridge, IApplicationEventListener
{
    const int ResumeSeconds = 3;

    /// <summary>
    /// The stored copy has its token blanked, so after a restart Info still gives the user id and
    /// picture but an empty token.
    /// </summary>
    readonly StoredLogin<LoginInfo> info = new("FB_LB_INFO", nameof(FacebookLoginBridge), login => login with { token = "" });
    readonly IFacebookLogin sdk;
    bool isProcessingLogin;
    /// <summary>
    /// False only from the call to the SDK until its report. The wait after a resume ends once it
    /// sees true here.
    /// </summary>
    bool isCompleteFacebookLoginCallback = true;
    Action<bool>? OnCompleteLogin;

    public FacebookLoginBridge(IFacebookLogin sdk)
    {
        this.sdk = sdk;
        ApplicationEventHelper.AddListener(this);
    }

    public override string BridgeName { get; set; } = "FACEBOOK";

    public override bool IsReady => FacebookInitializer.Sdk.IsInitialized;

    public override bool IsCurrentPlatformSupported => true;

    public override TYPE Type => TYPE.FACEBOOK;

    public override string? UniqueId => info.IdBy(login => login.userId);

    public LoginInfo? Info
    {
        get => info.Value;
        set => info.Value = value;
    }

    public int callbackOrder => 0;

    public override void Login(Action<bool>? callback)
    {
        Debugger.Assert(callback != null, "callback is null");
        isProcessingLogin = true;
        OnCompleteLogin = callback;
        // A stored record is answered before Login returns, so the caller must be ready for its
        // callback by then.
        if (Info != null)
        {
            OnCompleteWithResult(true);
            return;
        }

        // Cleared before the SDK is called, because the callback may come within that call;
        // clearing it afterwards would undo the callback's true.
        isCompleteFacebookLoginCallback = false;
        sdk.LogInWithReadPermissions(["public_profile", "email"], FacebookLoginCallback);
    }

    public override void Logout()
    {
        Debugger.Verbose("FacebookLoginBridge :: Logout !!");
        Reset();
        sdk.LogOut();
    }

    public override void Reset() => info.Reset();

    // The network's login puts the game in the background, and a player may come back without having ended it.
    public void OnApplicationPause(bool paused)
    {
        if (!paused && isProcessingLogin)
        {
            WaitAndHandleLoginResult().Forget();
        }
    }

    public void OnApplicationFocus(bool focused)
    {
    }

    public void OnApplicationQuit()
    {
    }

    void FacebookLoginCallback(FacebookLoginResult? result)
    {
        Debugger.Verbose("AurikFacebook :: call FacebookLoginCallback !!");
        isCompleteFacebookLoginCallback = true;
        // The caller has already been told false by then, so a late token is dropped and no record
        // is written.
        if (!isProcessingLogin)
        {
            Debugger.Verbose("AurikFacebook :: FacebookLoginCallback :: has already failed by timeout");
        }
        else if (result?.AccessToken is { } token && sdk.IsLoggedIn)
        {
            Debugger.Verbose($"AurikFacebook :: expiration time : {token.ExpirationTime:O}");
            sdk.Graph(PicturePath, reply => OnCompleteWithResult(Remember(token, reply)));
        }
        else
        {
            OnCompleteWithResult(false);
            Debugger.Verbose(result is { AccessToken: null } ? "result.AccessToken is NULL" : "User cancelled login");
        }
    }

    void OnCompleteWithResult(bool isSuccess)
    {
        Debugger.Verbose($"AurikFacebook :: OnCompleteWithResult !! : {isSuccess}");
        // The callback is taken out and the state reset before it is invoked. It may therefore
        // start another Login without losing that one's fields, and a second arrival here finds
        // null and calls nothing.
        var callback = OnCompleteLogin;
        OnCompleteLogin = null;
        isProcessingLogin = false;
        callback?.Invoke(isSuccess);
    }

    async Task WaitAndHandleLoginResult()
    {
        Debugger.Verbose("AurikFacebook :: WaitAndHandleLoginResult");
        for (var count = 1; !isCompleteFacebookLoginCallback; count++)
        {
            await Frame.Delay(1);
            // After the first and second delay the loop looks at the flag again; after the third,
            // with ResumeSeconds at 3, the login is failed.
            if (count == ResumeSeconds)
            {
                Debugger.Verbose(
                    "--------------------- AurikFacebook :: WaitAndHandleLoginResult : timeout !! call fail callback");
                OnCompleteWithResult(false);
                break;
            }
        }

        Debugger.Verbose("AurikFacebook :: WaitAndHandleLoginResult :: wait complete");
    }

    public sealed record LoginInfo(string? token, string? userId, string? picture);
}
