/*
 * Asks whether the player really wants to leave, and hands the answer to the onClose of Show. The
 * Leave button gives QUIT; Stay, the cross and Escape go through OnClosePopup and give CANCEL.
 * DailySpinPopupHandler opens it when the player wants to close the wheel with the bonus on offer.
 */
namespace QuibBloom;

/// <summary>The answer of <see cref="SpinWaitPopupHandler"/>.</summary>
public enum CLOSE_TYPE
{
    CANCEL,
    QUIT,
}

/// <summary>Asks before the bonus spin is left behind.</summary>
[Template(Name)]
public sealed class SpinWaitPopupHandler : Popup
{
    public const string Name = "SpinWaitPopup";

    const string Warning = "The bonus spin has bigger prizes.\nLeave now and it is gone!";

    /// <summary>
    /// The answer is nullable, so a caller should test for QUIT and take null, like CANCEL, as
    /// staying.
    /// </summary>
    public static void Show(Action<CLOSE_TYPE?>? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public override void OnEnterPopup(object param) => Debugger.Assert(param != null, "SpinWaitPopup param is null");

    /// <summary>
    /// Escape keeps the bonus: it answers as the Stay button does.
    /// </summary>
    public override void OnEscape() => OnClosePopup();

    public void OnClosePopup() => Close(CLOSE_TYPE.CANCEL);

    public void OnClickQuit() => Close(CLOSE_TYPE.QUIT);

    protected override void Build() => Object.Add(new Panel("Wait!", OnClosePopup)
    {
        Y = -0.8f,
        Skin = Skin.Hard,
        Crest = { Children = { new Sprite("quib-sad") { Y = 2.1f, Width = 3 } } },
        Rows =
        {
            new Stack(Axis.Horizontal, 0.4f)
            {
                Children = { Teaser("img_coin380"), Teaser("event_coin"), Teaser("booster_rainbow") },
            },
            new Label(Warning, Lettering.Body with { Fill = Skin.Hard.Ink }) { MaxWidth = 7.3f },
            new Stack(Axis.Horizontal, 0.3f)
            {
                Children =
                {
                    new TextButton("Leave", ButtonColor.Blue, 3.4f) { Clicked = OnClickQuit },
                    new TextButton("Stay", ButtonColor.Orange, 3.4f) { Clicked = OnClosePopup },
                },
            },
        },
    });

    static Sprite Teaser(string picture) => new(picture) { Width = 1.9f };
}
