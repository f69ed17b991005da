/*
 * Shows one of two notes, chosen by the IsRate flag that HavingFunPopupHandler sets when it is
 * answered. Both notes are built in the constructor, and each opening switches exactly one of them
 * on. The main button of either note records the answer, leads on to the store or the support, and
 * closes with true; closing or escaping gives false and records nothing.
 */
namespace QuibBloom;

/// <summary>Leads a happy player to the store's review page and any other to the support.</summary>
[Template(Name)]
public sealed class FeedBackPopupHandler : Popup
{
    public const string Name = "FeedBackPopup";

    readonly QuibNote rateForm;
    readonly QuibNote feedBackForm;

    public FeedBackPopupHandler()
    {
        rateForm = new("Hooray!", "quib-love", "Would you give us a rating?\nIt helps the quibs a lot.", OnClickClose)
        {
            Buttons = { new TextButton("Rate us", ButtonColor.Orange, 4.8f) { Icon = "star", Clicked = OnClickOk } },
        };
        feedBackForm = new("Tell us more", "face-sad", "We are sorry to hear that.\nWhat can we do better?", OnClickClose)
        {
            Buttons = { new TextButton("Write to us", ButtonColor.Orange, 5.2f) { Icon = "icon-mail", Clicked = OnClickMail } },
        };
    }

    /// <summary>Whether both forms lead somewhere on this device. Otherwise the player is not asked.</summary>
    public static bool IsAvailable => Brimwell.HasStorePage && Help.IsAvailable;

    public static void Show(Action<bool>? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public override void OnEnterPopup(object param)
    {
        // The flag is false until the question has been answered with yes, so without an answer
        // the support form appears.
        rateForm.Active = HavingFunPopupHandler.IsRate;
        feedBackForm.Active = !HavingFunPopupHandler.IsRate;
    }

    public void OnClickOk()
    {
        PromptAnswers.Rate();
        Close(true);
    }

    public void OnClickMail()
    {
        // Review.IsPopupTiming tests this mark, so pressing the button is enough to stop the
        // question, whether or not a message is sent.
        PromptAnswers.Record(answers => answers.isOpendReviewMail = true);
        Help.ShowHelp();
        Close(true);
    }

    public void OnClickClose() => Close(false);

    public override void OnEscape() => Close(false);

    protected override void Build() => Object.Children.Add([rateForm, feedBackForm]);
}
