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
        account.Clicked = SettingOverlayHandler.OnMap(() => (GameService.IsSignedIn ? OnClickSignOut : (Action)OnClickSignIn)());
        achievements.Clicked = SettingOverlayHandler.OnMap(OnClickAchieve);
        leaderboards.Clicked = SettingOverlayHandler.OnMap(OnClickLeader);
        Children.Add([account, achievements, leaderboards]);
    }

    public void SetGooglePlayBtn() =>
        account.Color = achievements.Color = leaderboards.Color = GameService.IsSignedIn ? ButtonColor.Blue : ButtonColor.Grey;

    public void OnClickSignIn() => GameService.SignIn(SetGooglePlayBtn);

    public void OnClickSignOut() => GameService.SignOut(SetGooglePlayBtn);

    public void OnClickAchieve() => GameService.ShowAchievements(SetGooglePlayBtn);

    public void OnClickLeader() => GameService.ShowLeaderboards(SetGooglePlayBtn);
}
