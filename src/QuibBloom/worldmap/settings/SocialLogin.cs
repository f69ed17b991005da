namespace QuibBloom;

/// <summary>The popups of the social login, as the map and the settings reach them. Every callback runs exactly once.</summary>
public static class SocialLogin
{
    const string Feature = "Saving online";

    public static void ShowDatasync(Action? onClose = null) =>
        NotAvailable.ShowPopupOrTell("FacebookDatasyncPopup", null, _ => onClose?.Invoke(), Feature);

    public static void ShowResult(bool succeeded, Action? onClose = null) =>
        NotAvailable.ShowPopupOrTell("FacebookResultPopup", succeeded, _ => onClose?.Invoke());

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
