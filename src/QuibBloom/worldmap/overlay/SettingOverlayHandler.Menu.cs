/*
 * Builds the fold-out menu and handles its social login, logout and help buttons. Build calls
 * BuildMenu, which hands the menu an Opening handler; that reads the login states afresh, so
 * nothing here has to track them while the menu is folded. A login is guarded against a second tap
 * by canClickConnectBtn, a logout by a screen lock. Either one rearranges the badges once it has
 * run.
 */
namespace QuibBloom;

// The fold-out menu in the lower left corner.
public sealed partial class SettingOverlayHandler
{
    readonly FoldOutMenu menu = new();
    readonly IconButton facebookConnect = new("icon-cloud", ButtonColor.Blue) { Name = "Connect" };
    readonly IconButton facebookDisConnect = new("icon-cloud", ButtonColor.Pink) { Name = "Disconnect" };
    readonly GameServiceButtons gameServices = new();
    /// <summary>
    /// False from a tap on connect until the result or the sync calls back; taps in between are
    /// ignored.
    /// </summary>
    bool canClickConnectBtn = true;

    public bool isOpened => menu.isOpened;

    public void OpenAnimation() => menu.Toggle();

    /// <summary>Shows the connect or the disconnect button, as the stored login says.</summary>
    public void FaceBookOverlayInit()
    {
        facebookConnect.Active = !AurikHelper.IsSocialLoggedIn;
        facebookDisConnect.Active = AurikHelper.IsSocialLoggedIn;
    }

    public void OnClickFeedBack()
    {
        Help.ShowHelp();
        // This toggles, and since the button sits in the open menu, it folds it.
        OpenAnimation();
    }

    public void OnClickFacebookLogIn()
    {
        if (!canClickConnectBtn)
        {
            return;
        }

        canClickConnectBtn = false;
        if (!DeviceInfo.IsNetworkReachable)
        {
            // The flag must come back through this callback too, or the button would stay dead
            // after one try without a network.
            SocialLogin.ShowResult(false, () => canClickConnectBtn = true);
            return;
        }

        SocialLogin.HoldAdverts();
        SocialLogin.ShowDatasync(() =>
        {
            canClickConnectBtn = true;
            ArrangeBadges();
        });
    }

    public async Task OnClickFacebookLogOut()
    {
        if (!SocialLogin.CheckNetwork())
        {
            return;
        }

        var hold = ScreenLock.Hold();
        DataSyncLoadingHandler.Show();
        try
        {
            await BoundedWait.For(AurikHelper.SocialLogout(), AurikConfig.TimeOutSec);
        }
        finally
        {
            // Reached on success, failure and timeout alike, so the lock and the loading screen do
            // not outlast the wait. The buttons are then set by the login that is really stored.
            hold.Dispose();
            DataSyncLoadingHandler.Hide();
            FaceBookOverlayInit();
            ArrangeBadges();
        }
    }

    SceneObject BuildMenu()
    {
        facebookConnect.Clicked = OnMap(OnClickFacebookLogIn);
        facebookConnect.Add(new Sprite("icon-alert") { Position = new(0.46f, 0.48f), Width = 0.48f });
        facebookDisConnect.Clicked = OnMap(() => OnClickFacebookLogOut().Forget());

        // There is room for five. The support desk, which the settings have too, gives way to the game service.
        menu.Add(SettingSwitch.Music());
        menu.Add(SettingSwitch.Effects());
        menu.Add(SettingSwitch.Notice());
        menu.Add(new SceneObject("Social") { Children = { facebookConnect, facebookDisConnect } }, () => SocialLogin.IsAvailable);
        // This condition and that of the help button exclude each other, so with three switches
        // and the social entry the menu never holds more than five.
        menu.Add(gameServices, () => GameService.IsOffered);
        menu.Add(
            new IconButton("icon-help", ButtonColor.Blue) { Name = "FeedBack", Clicked = OnMap(OnClickFeedBack) },
            () => Help.IsAvailable && !GameService.IsOffered);
        menu.Opening = () =>
        {
            FaceBookOverlayInit();
            gameServices.SetGooglePlayBtn();
        };
        menu.Object.Position = new(1, 1);
        menu.Object.AddComponent<SpriteBannerAnchor>();
        return new Anchor(-1, -1) { Children = { menu } };
    }
}
