/*
 * Fills one message box from a row of AlertPopupInfoList, which Show looks up by its key.
 * OnEnterPopup sets the texts and chooses between oneButton alone and the pair of firstButton and
 * secondButton. The buttons, the cross and Escape each close with a Result, which goes to onClose.
 */
namespace QuibBloom;

/// <summary>The game's message box: a row of <see cref="AlertPopupInfoList"/> with one or two buttons.</summary>
[Template(Name)]
public sealed class AlertPopupHandler : Popup
{
    public const string Name = "AlertPopup";

    readonly Label description = new("", Lettering.Body) { Y = 0.55f, MaxWidth = 7.3f, MaxHeight = 2.2f, Wraps = true };
    readonly TextButton oneButton = new("OK", ButtonColor.Green, 4) { Y = -1.6f };
    readonly TextButton firstButton = new("OK", ButtonColor.Blue, 3.5f) { Position = new(-1.9f, -1.6f) };
    readonly TextButton secondButton = new("No", ButtonColor.Green, 3.5f) { Position = new(1.9f, -1.6f) };
    readonly Sprite quib = new() { Y = 5, Width = 3.1f, Order = -1 };
    readonly Panel panel;

    /// <summary>
    /// Made in the constructor because a field initializer cannot refer to OnClickClose, a method
    /// of the instance.
    /// </summary>
    public AlertPopupHandler() => panel = new Panel("", 5.9f, OnClickClose) { Y = -1 };

    public enum Result
    {
        OK,
        NO,
        CLOSE,
    }

    /// <summary>Opens the row of that key over whatever is open.</summary>
    public static void Show(string key, Action<Result?>? onClose = null, PopupOpening? via = null) =>
        Open(Name, AlertPopupInfoList.Instance[key], onClose, via);

    public override void OnEnterPopup(object param)
    {
        if (param is not AlertPopupInfo row)
        {
            Debugger.Assert(false, $"{Name} needs an {nameof(AlertPopupInfo)}.");
            return;
        }

        var asks = row.buttonType == AlertPopupInfo.ButtonType.TWO;
        panel.Title.Text = row.title;
        // The rows may write a line break as a backslash and an n, two characters that become a
        // real one here.
        description.Text = row.description.Replace("\\n", "\n");
        // These two are one answer in two places: they share text and handler, and only one of
        // them is active.
        oneButton.Text = firstButton.Text = row.firstButtonLabel;
        secondButton.Text = row.secondButtonLabel;
        oneButton.Active = !asks;
        firstButton.Active = asks;
        secondButton.Active = asks;
        quib.Image = asks ? "quib-wave" : "quib-sad";
    }

    public void OnClickOk() => Close(Result.OK);

    public void OnClickNo() => Close(Result.NO);

    public void OnClickClose() => Close(Result.CLOSE);

    /// <summary>
    /// CLOSE is kept apart from NO, so a caller can tell leaving from refusing.
    /// </summary>
    public override void OnEscape() => Close(Result.CLOSE);

    protected override void Build()
    {
        oneButton.Clicked = firstButton.Clicked = OnClickOk;
        secondButton.Clicked = OnClickNo;
        Object.Add(panel).Children.Add([quib, description, oneButton, firstButton, secondButton]);
    }
}
