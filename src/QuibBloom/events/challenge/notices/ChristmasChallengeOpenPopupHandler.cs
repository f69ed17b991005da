/*
 * Explains the challenge and reports the player's choice through onClose: Go from the button,
 * Close from OnClickClose.
 */
namespace QuibBloom;

/// <summary>Invites to the challenge, once.</summary>
[Template(Name)]
public sealed class ChristmasChallengeOpenPopupHandler()
    : SnowGlobePopup("Christmas Challenge", "Go!", "cha_phd-babyquib_holiday")
{
    public const string Name = "ChristmasChallengeOpenPopup";

    public enum Result
    {
        Go,
        Close,
    }

    public static void Show(Action<Result?>? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public override void OnEnterPopup(object param)
    {
        base.OnEnterPopup(param);
        // Set on opening, so the invitation counts as shown whichever way the player leaves it.
        SeasonChallenge.ShownPopup = true;
        message.Text = $"The babies are lost!\nWin {SeasonChallenge.LevelCount} levels in a row\nto light their way home.";
        // Lights the last tree without the sound and movement that LightOn would play.
        trees[^1].LightUpImmediately(true);
    }

    public void OnClickGo() => Close(Result.Go);

    public override void OnClickClose() => Close(Result.Close);

    protected override void OnClickButton() => OnClickGo();
}
