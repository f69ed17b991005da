/*
 * Shows a short note of thanks, whose OK button, close handler and escape all end in the same
 * Close without a result, so onClose tells a caller only that the popup is gone.
 */
namespace QuibBloom;

/// <summary>Thanks the player for a rating or a message.</summary>
[Template(Name)]
public sealed class HavingFunCompletePopupHandler : Popup
{
    public const string Name = "HavingFunCompletePopup";

    public static void Show(Action? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public void OnClickClose() => Close();

    public override void OnEscape() => Close();

    protected override void Build() =>
        Object.Add(new QuibNote("Thank you!", "quib-love", "Your words help\nthe garden grow.", OnClickClose)
        {
            Buttons = { new TextButton("OK", ButtonColor.Green, 4) { Clicked = OnClickClose } },
        });
}
