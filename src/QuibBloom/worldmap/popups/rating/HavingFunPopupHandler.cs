/*
 * Asks one question and turns every way out into an answer. All handlers go through Answer, which
 * stores the choice in the static IsRate and closes with "Rate" or "FeedBack" for the caller. Only
 * the Yes button counts as a yes; closing and escaping count as "Not really".
 */
namespace QuibBloom;

/// <summary>Asks whether the player is having fun. The answer picks the form of the feedback popup that follows.</summary>
[Template(Name)]
public sealed class HavingFunPopupHandler : Popup
{
    public const string Name = "HavingFunPopup";

    /// <summary>
    /// Static so that it outlives this popup: FeedBackPopupHandler reads it when it opens and shows
    /// the matching form.
    /// </summary>
    public static bool IsRate { get; set; }

    public static void Show(Action<string?>? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public void OnClickReview() => Answer(isRate: true);

    public void OnClickMail() => Answer(isRate: false);

    public void OnClickClose() => Answer(isRate: false);

    public override void OnEscape() => Answer(isRate: false);

    protected override void Build() => Object.Add(new Panel("Having fun?", 7.6f, OnClickClose)
    {
        Children =
        {
            new Label("Do you enjoy Quib Bloom?", Lettering.Body) { Y = 2.2f },
            new Sprite("face-unsure") { Position = new(-1.9f, -0.05f), Width = 2.9f },
            new Sprite("face-happy") { Position = new(1.9f, -0.05f), Width = 2.9f, Components = { new AnimateUpDown() } },
            new TextButton("Not really", ButtonColor.Blue, 3.5f) { Position = new(-1.9f, -2.4f), Clicked = OnClickMail },
            new TextButton("Yes!", ButtonColor.Green, 3.5f) { Position = new(1.9f, -2.4f), Clicked = OnClickReview },
        },
    });

    /// <summary>
    /// The flag is set before Close, so whoever reacts to the closing and opens the next popup
    /// already finds the new answer.
    /// </summary>
    void Answer(bool isRate)
    {
        IsRate = isRate;
        Close(isRate ? "Rate" : "FeedBack");
    }
}
