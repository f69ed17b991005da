/*
 * Shows an enlarged copy of the quest badge with a speech bubble, and listens for a press from
 * OnEnterPopup until OnLeavePopup. The touch area covers the window, so the badge itself takes no
 * press.
 */
namespace QuibBloom;

/// <summary>Introduces the quest's badge. A press anywhere sends it away.</summary>
[Template(Name)]
public sealed class DailyQuestTutorialPopupHandler : Popup
{
    public const string Name = "DailyQuestTutorialPopup";

    const string Message = "A new quest every day!\nFind it on this badge\nand earn coins.";

    readonly DailyQuestBadge badge = new();
    readonly PrizeLight light = new(10);

    protected override bool SlidesAudibly => false;

    public static void Show(Action? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public override void OnEnterPopup(object param)
    {
        // Entering is enough to count as shown: IsTutorialTiming turns false, and IsGoing can
        // become true from here on.
        DailyQuestEvent.HasShownTutorial = true;
        badge.Refresh();
        light.Flare();
        Input.AnyPress += OnPress;
    }

    /// <summary>
    /// Pairs with the subscription on entering; otherwise each opening would add one more call per
    /// press.
    /// </summary>
    public override void OnLeavePopup() => Input.AnyPress -= OnPress;

    public void ClosePopup() => Close();

    protected override void Build()
    {
        var speech = new HintSpeech { Y = -3 };
        speech.Say(Message, asksForTap: true, towards: Vector2.UnitY);
        badge.Object.Zoom = 2.3f;
        Object.Children.Add(
        [
            new SceneObject("Badge") { Y = 2.4f, Children = { light, badge.Object } },
            new Label("Daily Quest", Lettering.Title) { Y = 5.9f },
            speech,

            // The badge is only a picture here.
            new TouchArea(new(View.Width)) { Name = "Hint", CoversWindow = true },
        ]);
    }

    void OnPress(Vector2 point)
    {
        // Ignores presses while the scene is still moving or another popup lies on top.
        if (IsOnTop && Scene.IsSettled)
        {
            ClosePopup();
        }
    }
}
