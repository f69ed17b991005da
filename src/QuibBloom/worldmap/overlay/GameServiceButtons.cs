namespace QuibBloom;

/// <summary>The device's game service as a column of the fold-out menu: sign in or out, achievements, leaderboards.</summary>
public sealed class GameServiceButtons : SceneObject
{
    const float RowGap = 1.5f;

    readonly IconButton account = new("icon-gamepad") { Name = "GameService" };
    readonly IconButton achievements = new("star") { Name = "Achievements", Y = RowGap };
    readonly IconButton leaderboards = new("icon-cup") { Name = "ServiceLeaderboards", Y = 2 * RowGap };

    public GameServiceButtons()
    {
        account.Clicked = SettingOverlayHandler.OnMap(() => (IsSignedIn ? OnClickSignOut : (Action)OnClickSignIn)());
        achievements.Clicked = SettingOverlayHandler.OnMap(OnClickAchieve);
        leaderboards.Clicked = SettingOverlayHandler.OnMap(OnClickLeader);
        Children.Add([account, achievements, leaderboards]);
    }

    public static bool IsOffered => Service.IsSupported && !ApplicationUtil.IsAppleStore;

    static SocialPlatformInstance Service => SocialPlatformContext.Instance;

    static bool IsSignedIn => DeviceInfo.IsNetworkReachable && Service.Authenticated;

    public void SetGooglePlayBtn() =>
        account.Color = achievements.Color = leaderboards.Color = IsSignedIn ? ButtonColor.Blue : ButtonColor.Grey;

    public void OnClickSignIn()
    {
        if (DeviceInfo.IsNetworkReachable)
        {
            Authenticate(_ => SetGooglePlayBtn());
        }
    }

    public void OnClickSignOut()
    {
        Service.UnAuthenticate();
        SetGooglePlayBtn();
    }

    public void OnClickAchieve() => ShowView(Service.ShowAchievementsUI);

    public void OnClickLeader() => ShowView(Service.ShowLeaderboardUI);

    static void Authenticate(Action<bool> onAnswer)
    {
        Scene.Lock("Loading");
        Service.Authenticate(succeeded =>
        {
            Scene.Unlock();
            onAnswer(succeeded);
        });
    }

    static void ReportAndShow(Action showView)
    {
        AchievementReporter.SyncSocial();
        AchievementReporter.SyncLeader();
        showView();
    }

    void ShowView(Action showView)
    {
        if (Service.Authenticated)
        {
            ReportAndShow(showView);
            return;
        }

        Authenticate(succeeded =>
        {
            if (!succeeded)
            {
                Debugger.Warning("SocialInit Fail");
                return;
            }

            if (ApplicationUtil.IsGoogleStore)
            {
                SetGooglePlayBtn();
            }

            ReportAndShow(showView);
            Service.Authenticate(null);
        });
    }
}
