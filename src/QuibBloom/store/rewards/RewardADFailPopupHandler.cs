/*
 * Pays the infinite lives in OnEnterPopup and afterwards only presents them. The OK button, the
 * panel's close button and Escape therefore all just close the popup, with nothing left to claim.
 */
namespace QuibBloom;

/// <summary>Apologises for a video that failed. Its infinite lives are paid as it opens, so nothing can lose them.</summary>
[Template(Name)]
public sealed class RewardADFailPopupHandler : Popup
{
    public const string Name = "RewardADFailPopup";
    /// <summary>
    /// Feeds both the payout and the label on the picture, so a change here keeps the promise and
    /// the payment equal.
    /// </summary>
    public const int Minutes = 15;

    const string Description = "The video could not be played.\nHave infinite lives on us!";

    /// <summary>
    /// Opening is itself the payout: two openings pay 30 minutes, so call this only for a video
    /// that really failed.
    /// </summary>
    public static void Show(string reason, Action? onClose = null, PopupOpening? via = null) => Open(Name, reason, onClose, via);

    public override void OnEnterPopup(object param)
    {
        Debugger.Assert(param != Object, "RewardADFailPopup param is null");
        Payout.Pay(ItemId.InfiniteMinutes, Minutes);
    }

    public void OnClosePopup() => Close();

    public override void OnEscape() => Close();

    protected override void Build() => Object.Add(new Panel("Sorry!", 9.6f, OnClosePopup)
    {
        Y = -0.6f,
        Children =
        {
            new Sprite("quib-sad") { Y = 6.9f, Width = 3, Order = -1 },
            new Showcase(3.9f, lightY: 0.3f)
            {
                Y = 1.8f,
                Children =
                {
                    new Sprite("heart_infinity") { Y = 0.35f, Width = 2.6f, Components = { new HeartBeatLoop() } },
                    new Label($"{Lettering.Stress}{Minutes} minutes", Lettering.OnPicture) { Y = -1.25f },
                },
            },
            new Label(Description, Lettering.Body) { Y = -1.2f, MaxWidth = 7.3f },
            new TextButton("OK", ButtonColor.Orange, 4.8f, ButtonSize.Large) { Y = -3.15f, Clicked = OnClosePopup },
        },
    });
}
