/*
 * Builds a one-button notice that points the player to the settings to connect; it takes no
 * parameter and keeps no note of having been shown, so a caller that wants it to appear only once
 * must remember that itself.
 */
namespace QuibBloom;

/// <summary>Tells the player, once, that progress can be kept online.</summary>
[Template(Name)]
public sealed class DatasyncNotiPopupHandler : Popup
{
    public const string Name = "DatasyncNotiPopup";

    public static void Show(Action? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public void OnClickOk() => Close();

    protected override void Build() => Object.Add(new Panel("Cloud save")
    {
        Rows =
        {
            new SyncPicture(),
            new Label("Your garden can travel!", Lettering.Heading),
            new Label("Connect in the settings,\nand your stars and coins\nare saved online.", Lettering.Body),
            new TextButton("OK", ButtonColor.Green, 4) { Clicked = OnClickOk },
        },
    });
}
