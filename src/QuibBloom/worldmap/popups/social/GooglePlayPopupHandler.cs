/*
 * Offers sign-in, sign-out, achievements and leaderboards of the game service. The buttons hold no
 * logic of their own: each handler passes SetBtn to GameService, which calls it back when the
 * sign-in state may have changed. SetBtn redraws everything from GameService.IsSignedIn, so no
 * state is kept here.
 */
namespace QuibBloom;

/// <summary>The device's game service: signing in and out, its achievements and its leaderboards.</summary>
[Template(Name)]
public sealed class GooglePlayPopupHandler : Popup
{
    public const string Name = "GooglePlayPopup";

    readonly TextButton achievement = new("Achievements", ButtonColor.Blue, 6.2f) { Icon = "star", Y = 0.75f };
    readonly TextButton leaderboard = new("Leaderboards", ButtonColor.Blue, 6.2f) { Icon = "icon-cup", Y = -0.7f };
    /// <summary>
    /// Shares its place with signOut; SetBtn shows exactly one of the two.
    /// </summary>
    readonly TextButton signIn = new("Sign in", ButtonColor.Green, 4.6f) { Icon = "icon-gamepad", Y = -2.35f };
    readonly TextButton signOut = new("Sign out", ButtonColor.Pink, 4.6f) { Icon = "icon-leave", Y = -2.35f };
    readonly Label status = new("", Lettering.Body) { Y = 2.1f, MaxWidth = 7.3f };

    public static void Show(Action? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public override void OnEnterPopup(object param) => SetBtn();

    /// <summary>
    /// Runs on entry and again as the redraw callback, so it sets every part that depends on the
    /// state, in both directions.
    /// </summary>
    public void SetBtn()
    {
        var isSignedIn = GameService.IsSignedIn;
        // Grey only changes the look. The two buttons can still be pressed when signed out, and
        // GameService then signs the player in before it opens the view.
        achievement.Color = leaderboard.Color = isSignedIn ? ButtonColor.Blue : ButtonColor.Grey;
        signIn.Active = !isSignedIn;
        signOut.Active = isSignedIn;
        status.Text = isSignedIn ? "You are signed in." : "You are not signed in.";
    }

    public void OnClickSignIn() => GameService.SignIn(SetBtn);

    public void OnClickSignOut() => GameService.SignOut(SetBtn);

    public void OnClickAchieve() => GameService.ShowAchievements(SetBtn);

    public void OnClickLeader() => GameService.ShowLeaderboards(SetBtn);

    public void OnClickClose() => Close(false);

    public override void OnEscape() => Close(false);

    protected override void Build()
    {
        achievement.Clicked = OnClickAchieve;
        leaderboard.Clicked = OnClickLeader;
        signIn.Clicked = OnClickSignIn;
        signOut.Clicked = OnClickSignOut;
        Object.Add(new Panel("Game services", 7.4f, OnClickClose)
        {
            Y = -0.8f,
            Children = { new Sprite("quib-wave") { Y = 5.55f, Order = -1 }, status, achievement, leaderboard, signIn, signOut },
        });
    }
}
