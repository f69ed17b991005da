/*
 * Shows the idling wheel in its daily dress with a button that opens DailySpinPopupHandler.
 * OnEnterPopup notes in DailySpin that the news has been shown and sets the wheel turning, and
 * OnLeavePopup stops it again. Escape, the cross and the button all end in Close.
 */
namespace QuibBloom;

/// <summary>Tells the player, once, that the wheel is open, and leads to it.</summary>
[Template(Name)]
public sealed class SpinOpenedPopupHandler : Popup
{
    public const string Name = "SpinOpenedPopup";

    readonly PrizeLight light = new(13) { Y = 1.6f };
    readonly Wheel wheel = new() { Y = 1.6f, Zoom = 0.62f };

    public static void Show(Action? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public override void OnEnterPopup(object param)
    {
        Debugger.Assert(param != null, "SpinOpenedPopup param is null");
        // Set on opening and not on closing, so the news counts as told whichever way the player
        // leaves.
        DailySpin.ShownUnlockPopup = true;
        light.Flare();
        // Has to come before the start: it puts the face at angle 0, where the turns begin.
        wheel.Dress(SpinLook.Daily, DailySpinInfoList.Instance.NormalRate);
        wheel.StartDailySpin();
    }

    public override void OnLeavePopup() => wheel.Stop();

    public override void OnEscape() => OnClosePopup();

    public void OnClosePopup() => Close();

    public void OnClickDailySpinPopupOpen()
    {
        DailySpinPopupHandler.Show();

        // Takes effect when the wheel has closed.
        Close();
    }

    protected override void Build() => Object.Children.Add(
    [
        light,
        wheel,
        new Sprite(SpinLook.Daily.Banner)
        {
            Y = 6,
            Width = 8.4f,
            Children = { new Label("Lucky Spin!", Lettering.OnBanner with { OutlineColor = Palette.Indigo }) { Y = 0.3f } },
        },
        new Label($"The wheel is in bloom!\nSpin it {Lettering.Stress}free</color> every day.", Lettering.OnPicture) { Y = -3 },
        new TextButton("Let's spin", ButtonColor.Orange, 5.8f, ButtonSize.Large)
        {
            Y = -5.2f,
            Clicked = OnClickDailySpinPopupOpen,
        },
        new CloseButton { Position = new(4.6f, 7.3f), Clicked = OnClosePopup },
    ]);
}
