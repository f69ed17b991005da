/*
 * Words one panel for three outcomes: failure, sign-out and sign-in. OnEnterPopup chooses by the
 * parameter and by whether a social login exists. For a sign-in, TellWhetherSaved takes its text
 * from the upload state, and LateUpdate calls it again when that state changes. The field
 * saysSaved holds what the text now claims; its null in the other two cases keeps LateUpdate from
 * overwriting them.
 */
namespace QuibBloom;

/// <summary>Says how a sign-in or a sign-out ended. Its parameter is whether it succeeded.</summary>
[Template(Name)]
public sealed class FacebookResultPopupHandler : Popup
{
    public const string Name = "FacebookResultPopup";

    const float CountSeconds = 0.5f;

    readonly SyncPicture picture = new();
    readonly Label message = new("", Lettering.Body) { MaxWidth = 7.3f };
    readonly ProgressCounts counts = new(Axis.Horizontal);
    readonly Sprite quib = new() { Y = 1.9f };
    readonly Panel panel;

    // Null while the popup speaks of something else.
    bool? saysSaved;

    /// <summary>
    /// The panel is made here because a field initializer cannot refer to the instance method
    /// OnClosePopup.
    /// </summary>
    public FacebookResultPopupHandler() => panel = new Panel("", OnClosePopup) { Y = -0.7f };

    public static void Show(bool succeeded, Action? onClose = null, PopupOpening? via = null) =>
        Open(Name, succeeded, onClose, via);

    public override void OnEnterPopup(object param)
    {
        counts.Coins.Text = ProgressCounts.Format(Wallet.GetItemCount(ItemId.Coin));
        counts.Stars.Text = ProgressCounts.Format(DataContainer<Data.Root>.Data.StarCount());
        counts.Active = param is true;
        saysSaved = null;
        // Only a boxed true counts as success; false, null or any other object leads to the
        // failure text.
        if (param is not true)
        {
            Tell("No Connection", "quib-sad", "That did not work this time.\nYour progress here is safe.");
            picture.Show(isLinked: false, "icon-alert");
        }
        else if (!AurikHelper.IsSocialLoggedIn)
        {
            Tell("Disconnected", "quib-wave", "From now on your progress\nis saved on this device only.");
            picture.Show(isLinked: false);
        }
        else
        {
            TellWhetherSaved();
        }
    }

    public void OnClosePopup() => Close();

    public void UpdateSetText() =>
        TextLabelEx.instance?.IncreaseNumberWithAnimation(counts.Coins, Wallet.GetItemCount(ItemId.Coin), CountSeconds);

    protected override void Build()
    {
        panel.Crest.Add(quib);
        panel.Rows.Add([picture, message, counts, new TextButton("OK", ButtonColor.Green, 4) { Clicked = OnClosePopup }]);
        Object.Add(panel);
    }

    // Rewards may still land beneath it. While they are being sent, the words wait for the answer.
    protected override void LateUpdate()
    {
        // For example, the text says "not saved" (false), the upload ends and IsEverythingSaved
        // turns true: the text is rewritten once, as TellWhetherSaved stores the new value and the
        // two are equal again in the next frame.
        if (saysSaved != null && saysSaved != MirrowenHelper.IsEverythingSaved && MirrowenHelper.Sending.IsCompleted)
        {
            TellWhetherSaved();
        }
    }

    void TellWhetherSaved()
    {
        saysSaved = MirrowenHelper.IsEverythingSaved;
        if (saysSaved == true)
        {
            Tell("Connected", "quib-love", "Your progress is saved online\nas you play.");
            picture.Show(isLinked: true, "icon-check");
            return;
        }

        var outlook = MirrowenHelper.Gate == UploadGate.Held
            ? "At the next start you can\nchoose which save to keep."
            : "The game will try again\nwhile you play.";
        // The title follows the connection, not the sign-in: a signed-in player whose state is
        // Disconnected reads "No Connection".
        var title = AurikHelper.CurrentState == LoginState.Disconnected ? "No Connection" : "Connected";
        Tell(title, "quib-idle", $"Not saved online yet.\n{outlook}");
        picture.Show(isLinked: false);
    }

    void Tell(string title, string mood, string text)
    {
        panel.Title.Text = title;
        quib.Image = mood;
        quib.Width = 2.9f;
        message.Text = text;
    }
}
