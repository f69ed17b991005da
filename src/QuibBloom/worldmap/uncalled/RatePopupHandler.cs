/*
 * Asks for a store rating and hands the choice to onClose as a bool. Only the rate button gives
 * true, after PromptAnswers.Rate has run; the close button and escape give false. The stars are
 * placed by Star when the popup is constructed, and OnEnterPopup shrinks them to nothing and lets
 * them spring up in turn.
 */
namespace QuibBloom;

/// <summary>Asks for a review in the store. A player who goes there (result true) is never asked again.</summary>
[Template(Name)]
public sealed class RatePopupHandler : Popup
{
    public const string Name = "RatePopup";

    const string Question = "Your stars help the quibs grow!\nWould you rate Quib Bloom?";
    const int StarCount = 5;
    const float StarGap = 1.25f;

    /// <summary>
    /// Integer division makes -5 / 2 equal -2, so the places are -2, -1, 0, 1 and 2.
    /// </summary>
    readonly Sprite[] stars = [.. Enumerable.Range(-StarCount / 2, StarCount).Select(Star)];

    public static void Show(Action<bool>? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public override void OnEnterPopup(object param)
    {
        foreach (var (index, star) in stars.Index())
        {
            star.Zoom = 0;
            // Each star starts 0.08 seconds after the one before: the first at 0.2, the fifth at
            // 0.52.
            star.ScaleTo(1, 0.3f).Ease(Ease.OutBack, 3).Delay(0.2f + 0.08f * index).Target(this);
        }
    }

    public void OnClickOk()
    {
        PromptAnswers.Rate();
        Close(true);
    }

    public void OnClickClose() => Close(false);

    public override void OnEscape() => Close(false);

    protected override void Build() => Object.Add(new Panel("Rate us", 10, OnClickClose)
    {
        Children =
        {
            new NoticePicture("quib-love") { Y = 2.4f },
            stars,
            new Label(Question, Lettering.Body) { Y = -1.45f, MaxWidth = 7.3f },
            new TextButton("Rate now", ButtonColor.Orange, 6, ButtonSize.Large) { Y = -3.3f, Clicked = OnClickOk },
        },
    });

    // In a shallow smile, the middle one lowest.
    static Sprite Star(int place) =>
        new("star") { Position = new(place * StarGap, 0.15f + 0.07f * place * place), Width = 1.2f, Rotation = 7 * place };
}
