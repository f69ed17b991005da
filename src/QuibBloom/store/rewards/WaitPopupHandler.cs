/*
 * Asks a yes or no question and hands the answer to the callback given to Show, which has to do
 * the disconnecting itself.
 */
namespace QuibBloom;

/// <summary>Asks before the social login is disconnected. The result is true to go ahead.</summary>
[Template(Name)]
public sealed class WaitPopupHandler : Popup
{
    public const string Name = "WaitPopup";

    const string Question = "If you disconnect, your progress\nis no longer saved online.";

    public static void Show(Action<bool>? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public void OnClickDisconnect() => Close(true);

    /// <summary>
    /// Shared by Stay and the note's own close action, so dismissing the question counts as a no.
    /// </summary>
    public void OnClosePopup() => Close(false);

    protected override void Build() => Object.Add(new QuibNote("Wait!", "quib-sad", Question, OnClosePopup)
    {
        Buttons =
        {
            new TextButton("Disconnect", ButtonColor.Pink, 3.6f) { Clicked = OnClickDisconnect },
            new TextButton("Stay", ButtonColor.Green, 3.4f) { Clicked = OnClosePopup },
        },
    });
}
