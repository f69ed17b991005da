namespace QuibBloom;

/// <summary>The answer of a button that leads to something this build or this device does not have.</summary>
public static class NotAvailable
{
    public static void Tell(string? feature = null) => MessageBoxAnim.Show(
        (feature == null ? "" : $"{Lettering.Stress}{feature}</color>\n") + "Not available yet, sorry!");

    /// <summary>Opens the popup if the game has it. Otherwise it tells the player, and the callback gets null at once.</summary>
    public static void ShowPopupOrTell(
        string popup, object? param = null, Action<object?>? onClose = null, string? feature = null)
    {
        if (Templates.Has(popup))
        {
            Scene.ShowPopup(popup, param, onClose);
            return;
        }

        Tell(feature);
        onClose?.Invoke(null);
    }

    public static void ShowHelpOrTell()
    {
        if (Help.IsAvailable)
        {
            Help.ShowHelp();
        }
        else
        {
            Tell("Support");
        }
    }
}
