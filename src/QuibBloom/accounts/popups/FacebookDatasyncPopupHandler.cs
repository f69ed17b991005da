/*
 * Runs a sign-in from a popup. A click goes through OnClickFacebookLogin to Connect, which signs
 * in, syncs the progress and waits a while for the upload, and then to Report, which has the
 * result shown. The outcome has three values: true and false are reported, while null leaves this
 * popup open for another try. When the player closes the result, this popup closes as well, and
 * after a success Scene.AfterSync follows.
 */
namespace QuibBloom;

/// <summary>Invites the player to sign in, and then brings the device and the account's progress together.</summary>
[Template(Name)]
public sealed class FacebookDatasyncPopupHandler : Popup
{
    public const string Name = "FacebookDatasyncPopup";

    const float ButtonWidth = 5.8f;

    readonly TextButton fbLoginButton = new("Sign in", ButtonColor.Orange, ButtonWidth, ButtonSize.Large);
    readonly TextButton appleLoginButton = new("Sign in with Apple", ButtonColor.Blue, ButtonWidth);
    bool canClickConnectBtn = true;

    /// <summary>The popup has been open since the map last looked, so the progress may be another now.</summary>
    public static bool onShown { get; set; }

    public static void Show(Action? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public override void OnEnterPopup(object param)
    {
        onShown = true;
        appleLoginButton.Active = ApplicationUtil.IsIOS;
    }

    public override void OnLeavePopup()
    {
        LogInvitation();
        if (Scene.currentScene?.Name != PlaySceneHandler.SceneName)
        {
            // The sign-in state may have changed while this popup was open, so outside the play
            // scene the settings overlay, if there is one, is set up anew.
            World.Find<SettingOverlayHandler>()?.FaceBookOverlayInit();
        }
    }

    public override void OnEscape() => OnClickClose();

    public void OnClickClose() => Close(false);

    public void OnClickAppleLogin() => SocialLogin.ShowResult(false);

    public async Task OnClickFacebookLogin()
    {
        if (!canClickConnectBtn)
        {
            return;
        }

        // Cleared before the first await, so a second click during a sign-in returns at once.
        // Offline it is set again only when the result is closed, otherwise in the finally block.
        canClickConnectBtn = false;
        if (!DeviceInfo.IsNetworkReachable)
        {
            SocialLogin.ShowResult(false, () => canClickConnectBtn = true);
            return;
        }

        // Starts as false, so an exception from Connect is still reported as a failed sign-in
        // before it travels on. Only a returned null skips the report.
        bool? isConnected = false;
        var hold = ScreenLock.Hold("wait...");
        try
        {
            isConnected = await Connect(LoginBridge.TYPE.FACEBOOK);
        }
        finally
        {
            hold.Dispose();
            canClickConnectBtn = true;
            if (isConnected is { } success)
            {
                Report(success);
            }
        }
    }

    protected override void Build()
    {
        fbLoginButton.Icon = "icon_facebook_small";
        fbLoginButton.Clicked = () => OnClickFacebookLogin().Forget();
        appleLoginButton.Icon = "icon_small_apple";
        appleLoginButton.Sound = null;
        appleLoginButton.Clicked = OnClickAppleLogin;
        Object.Add(new Panel("Cloud save", OnClickClose)
        {
            Y = -0.7f,
            Crest = { Children = { new Sprite("quib-happy") { Width = 2.9f, Y = 1.9f } } },
            Rows =
            {
                new SyncPicture(),
                new Label("Keep your progress safe!", Lettering.Heading),
                new Label("Your stars and coins will\nfollow you to every device.", Lettering.Body),
                fbLoginButton,
                appleLoginButton,
            },
        });
    }

    /// <returns>Null when the player has changed their mind, and may try another name.</returns>
    static async Task<bool?> Connect(LoginBridge.TYPE type)
    {
        SocialLogin.HoldAdverts();
        var result = await AurikHelper.SocialLogin(type);
        if (!result.IsSuccess() && AurikHelper.IsSocialLoggedIn)
        {
            // Whether the name leads here now is not known yet, and the map will find out.
            return true;
        }

        if (!result.IsSuccess())
        {
            // A native login failure or a declined choice gives null, so no result is shown and
            // the button works again. Other failures give false.
            return result == LoginResult.NativeLoginFail || AurikHelper.IsChoiceDeclined ? null : false;
        }

        await MirrowenHelper.SyncWithInitLoginResult(result, type);

        // Whether all is saved is about to be told.
        await BoundedWait.For(MirrowenHelper.Sending, MirrowenConfig.TimeOutSec);
        // True means signed in, not saved: if the time runs out first, the upload goes on and the
        // result popup words its text by what is saved by then.
        return true;
    }

    static void LogInvitation()
    {
        // With no current level, the first uncleared one stands in, so the event still names a
        // stage.
        var level = DataContainer<Data.Root>.Data.currentLevel ?? LevelTool.GetFirstUnClearedLevel();
        AnalyticsHelper.LogEvent("Show_All", SocialLogin.Outcome, PlayLog.StageNameOf(LevelTool.GetPack(level), level));
    }

    void Report(bool isConnected)
    {
        // A result that is already open keeps its own close action, so from here this popup is
        // neither closed nor followed by Scene.AfterSync.
        if (Scene.IsPopupOpen(FacebookResultPopupHandler.Name))
        {
            return;
        }

        SocialLogin.ShowResult(isConnected, () =>
        {
            Close();
            LogInvitation();
            if (isConnected)
            {
                Scene.AfterSync();
            }
        });
    }
}
