/*
 * Puts the globe's trees out on each opening, then lights them in turn under the confetti. The map
 * opens it after the reward box and passes the way back to the world as onClose.
 */
namespace QuibBloom;

/// <summary>Congratulates on the whole chain, while the globe's trees light up one by one.</summary>
[Template(Name)]
public sealed class ChristmasChallengeCompletePopupHandler() : SnowGlobePopup("Challenge Complete!", "OK", "baby-happy")
{
    public const string Name = "ChristmasChallengeCompletePopup";

    readonly Confetti confetti = new();

    public static void Show(Action? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public override void OnEnterPopup(object param)
    {
        base.OnEnterPopup(param);
        ZNSoundHelper.Play("se_packageclear");
        message.Text = "Every tree is shining\nand the babies are home.\nThank you!";
        confetti.Rain();
        foreach (var (index, tree) in trees.Index())
        {
            tree.LightUpImmediately(false);
            // The tree at index 2, for example, lights after 0.5 + 0.35 * 2 = 1.2 seconds, with
            // the sound and burst of its LightOn setter.
            After(0.5f + 0.35f * index, () => tree.LightOn = true);
        }
    }

    public void OnClickOK() => Close();

    protected override void OnClickButton() => OnClickOK();

    protected override void Build()
    {
        base.Build();
        Object.Add(confetti);
    }
}
