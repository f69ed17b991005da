namespace QorvModule.ZNConsent;

/// <summary>Ends the game when its session has ended, as it does when the account is used on another device.</summary>
public static class SessionExpiredHelper
{
    /// <summary>Ends when the player has confirmed, just before the game does.</summary>
    public static Task Show()
    {
        var confirmed = new TaskCompletionSource();
        var root = SessionExpiredRootPopup.Instantiate();
        var hold = ScreenLock.Hold();
        root.Show(() =>
        {
            root.Object.Destroy();
            hold.Dispose();
            confirmed.TrySetResult();
        });
        return confirmed.Task;
    }
}
