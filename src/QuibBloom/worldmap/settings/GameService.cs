/*
 * Carries out sign-in, sign-out and the two platform views on behalf of buttons that pass in their
 * own redraw action. SignIn and ShowWhenSignedIn share Authenticate, which locks the screen until
 * the service answers. Achievements and scores are synced before either view opens.
 */
using QorvPlatform.Social;

namespace QuibBloom;

/// <summary>What the buttons of the device's game service do. Each takes the action that redraws them.</summary>
public static class GameService
{
    public static bool IsOffered => SocialPlatformContext.Instance != null && !ApplicationUtil.IsAppleStore;

    /// <summary>
    /// Needs the network as well as the sign-in, so the buttons show "signed out" while offline.
    /// </summary>
    public static bool IsSignedIn => DeviceInfo.IsNetworkReachable && SocialService.Active.Authenticated;

    /// <summary>
    /// Presumes that the platform instance exists, which IsOffered checks.
    /// </summary>
    static SocialPlatformInstance Service => SocialPlatformContext.Instance!;

    public static void SignIn(Action redraw)
    {
        if (DeviceInfo.IsNetworkReachable)
        {
            Authenticate(_ => redraw());
            return;
        }

        // It may have gone while the buttons still said "signed in".
        redraw();
        AlertPopupHandler.Show("RequestFail");
    }

    public static void SignOut(Action redraw)
    {
        Service.UnAuthenticate();
        redraw();
    }

    public static void ShowAchievements(Action redraw) => ShowWhenSignedIn(Service.ShowAchievementsUI, redraw);

    public static void ShowLeaderboards(Action redraw) => ShowWhenSignedIn(Service.ShowLeaderboardUI, redraw);

    /// <summary>
    /// The lock is released before the answer is passed on, so the redraw or the view that follows
    /// does not run under it.
    /// </summary>
    static void Authenticate(Action<bool> onAnswer)
    {
        var hold = ScreenLock.Hold("Loading");
        Service.Authenticate(succeeded =>
        {
            hold.Dispose();
            onAnswer(succeeded);
        });
    }

    /// <summary>
    /// Opens the view straight away when signed in. Otherwise it signs in first, and redraws and
    /// opens the view only on success.
    /// </summary>
    static void ShowWhenSignedIn(Action showView, Action redraw)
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

            redraw();
            ReportAndShow(showView);
            Service.Authenticate(callback: null);
        });
    }

    static void ReportAndShow(Action showView)
    {
        AchievementReporter.SyncSocial();
        AchievementReporter.SyncLeader();
        showView();
    }
}
