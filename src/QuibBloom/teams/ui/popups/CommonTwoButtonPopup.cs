/*
 * Puts a two-way question to the player and hands the answer to a callback. Show opens the popup
 * with a Param, OnWillEnter fills in its texts, and either button goes through
 * OnClickCloseReturnBool to PopupUtility.Close with a bool. The close button passes no value, so
 * the callback gets null.
 */
namespace QorvPlatform.Tessar.Ui;

/// <summary>A question. The red button closes it with true, the green one with false, and any other way with nothing.</summary>
[Template(Name)]
public sealed class CommonTwoButtonPopup : BasePopupHandler
{
    public const string Name = "CommonTwoButtonPopup";

    readonly TextButton greenBtn = new("", ButtonColor.Green, 3.5f) { Name = "Green", Sound = null };
    readonly TextButton redBtn = new("", ButtonColor.Pink, 3.5f) { Name = "Red", Sound = null };
    readonly Label message = new("", Lettering.Body with { Size = 0.6f }) { MaxWidth = 7.4f, MaxHeight = 2.8f, Wraps = true };
    /// <summary>
    /// Belongs to the panel that Build makes, so Build must have run before OnWillEnter writes to
    /// it.
    /// </summary>
    Label title = null!;

    public static void Show(Param question, Action<bool?> onClose) => Popup.Open(Name, question, onClose, PopupUtility.Show);

    public override void OnWillEnter(object? param)
    {
        base.OnWillEnter(param);
        (title.Text, message.Text, greenBtn.Text, redBtn.Text) = (Param)param!;
    }

    public void OnClickGreen() => OnClickCloseReturnBool(false);

    public void OnClickRed() => OnClickCloseReturnBool(true);

    protected override void Build()
    {
        greenBtn.Clicked = OnClickGreen;
        redBtn.Clicked = OnClickRed;
        var buttons = new Stack(Axis.Horizontal, 0.3f) { Children = { greenBtn, redBtn } };
        title = AddPanel("", 8.9f, new Space(7.4f, 2.7f) { Children = { message } }, buttons).Title;
    }

    /// <summary>
    /// OnWillEnter takes this apart by position. All four are strings, so a changed order would
    /// still compile and put texts on the wrong controls.
    /// </summary>
    public sealed record Param(string title, string message, string greenButtonText, string redButtonText);
}
