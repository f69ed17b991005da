/*
 * Plays one sound on entering and another on leaving around a single thank-you note, whose OK
 * button and close action, like OnEscape, end in a Close without a result.
 */
namespace QuibBloom;

/// <summary>Thanks the player for a rating or a message.</summary>
[Template("HavingFunCompletePopup")]
public sealed class HavingFunCompletePopupHandler : Popup
{
    public override void OnEnterPopup(object param) => ZNSoundHelper.Play("popup_in");

    public override void OnLeavePopup() => ZNSoundHelper.Play("popup_out");

    public void OnClickClose() => Close();

    public void OnEscape() => Close();

    protected override void Build() =>
        Object.Add(new QuibNote("Thank you!", "quib-love", "Your words help\nthe garden grow.", OnClickClose)
        {
            Buttons = { new TextButton("OK", ButtonColor.Green, 4) { Clicked = OnClickClose } },
        });
}
