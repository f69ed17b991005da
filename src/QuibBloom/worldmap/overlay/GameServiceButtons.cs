namespace QuibBloom;

/// <summary>
/// The device's game service in the fold-out menu: sign in or out, and on a shelf above, achievements and leaderboards.
/// </summary>
public sealed class GameServiceButtons : SceneObject
{
    const float Gap = 1.7f;

    // Clear of the badges, which come down to the menu at the window's edge.
    static readonly Vector2 ShelfPlace = new(-1.5f * Gap, 1.62f);

    readonly IconButton account = new("icon-gamepad") { Name = "GameService" };
    readonly IconButton achievements = new("star") { Name = "Achievements", X = -Gap / 2 };
    readonly IconButton leaderboards = new("icon-cup") { Name = "ServiceLeaderboards", X = Gap / 2 };

    public GameServiceButtons()
    {
        account.Clicked = SettingOverlayHandler.OnMap(() => (GameService.IsSignedIn ? OnClickSignOut : (Action)OnClickSignIn)());
        achievements.Clicked = SettingOverlayHandler.OnMap(OnClickAchieve);
        leaderboards.Clicked = SettingOverlayHandler.OnMap(OnClickLeader);
        var shelf = new Sprite("toast") { Position = ShelfPlace, Size = new(2 * Gap, 1.55f) };
        shelf.Children.Add([achievements, leaderboards]);
        Children.Add([account, shelf]);
    }

    public void SetGooglePlayBtn() =>
        account.Color = achievements.Color = leaderboards.Color = GameService.IsSignedIn ? ButtonColor.Blue : ButtonColor.Grey;

    public void OnClickSignIn() => GameService.SignIn(SetGooglePlayBtn);

    public void OnClickSignOut() => GameService.SignOut(SetGooglePlayBtn);

    public void OnClickAchieve() => GameService.ShowAchievements(SetGooglePlayBtn);

    public void OnClickLeader() => GameService.ShowLeaderboards(SetGooglePlayBtn);
}
