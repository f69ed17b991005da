namespace QuibBloom;

/// <summary>The popups of the social login, as the other screens reach them. Every callback runs exactly once.</summary>
public static class SocialLogin
{
    /// <summary>No advert interrupts a player who is busy with the account.</summary>
    public const float AdPauseSeconds = 60;

    /// <summary>No button leads to the login without an account server and a way to sign in.</summary>
    public static bool IsAvailable
    {
        get => field || (AurikConfig.HasAddress && TestSignIn.IsOn);
        internal set;
    }

    /// <summary>The player could sign in and has not done so.</summary>
    public static bool IsInviting => IsAvailable && !AurikHelper.IsSocialLoggedIn;

    /// <summary>How analytics spells the outcome of an invitation.</summary>
    public static string Outcome => AurikHelper.IsSocialLoggedIn ? "0" : "1";

    /// <summary>The login leaves the app, and coming back must not be greeted by an advert.</summary>
    public static void HoldAdverts()
    {
        AdManager.Instance.VideoAdShown = true;
        AdManager.Instance.SkipInterstitial(AdPauseSeconds);
    }

    public static void ShowDatasync(Action onClose) =>
        FacebookDatasyncPopupHandler.Show(onClose);

    public static void ShowResult(bool succeeded, Action? onClose = null) =>
        FacebookResultPopupHandler.Show(succeeded, onClose);

    /// <summary>Without a network it tells the player of the failure and gives false.</summary>
    public static bool CheckNetwork()
    {
        var isReachable = DeviceInfo.IsNetworkReachable;
        if (!isReachable)
        {
            ShowResult(false);
        }

        return isReachable;
    }
}
