/*
 * Pays and marks the booster on entry, so the claim that follows adds nothing to the wallet and
 * only flies the icon into the counter. The claim button and the panel's close button both lead
 * through OnClickBuy to the base class's OnClickClaim, which lets Claim run once per entry.
 */
namespace QuibBloom;

/// <summary>Gives two of the booster that a level has just taught. The parameter is its row of the booster store.</summary>
[Template(Name)]
public sealed class TutorialRewardPopupHandler : PrizePopup
{
    public const string Name = "TutorialRewardPopup";
    public const int GetCount = 2;

    readonly Panel panel;
    readonly Showcase showcase = new(4.6f) { Y = 2.05f };
    readonly Sprite icon = new() { Width = 3.3f, Components = { new AnimateUpDown() } };
    readonly SceneObject item = new("Prize");
    readonly Label message = new("", Lettering.Body) { Y = -1.55f, MaxWidth = 7.3f, MaxHeight = 2, Wraps = true };
    Prize prize = null!;

    /// <summary>
    /// Built here because a field initializer cannot refer to the instance method OnClickClose.
    /// </summary>
    public TutorialRewardPopupHandler() => panel = new Panel("", 10.8f, OnClickClose) { Y = -1 };

    public static void Show(ItemStoreInfo? booster, Action? onClose = null, PopupOpening? via = null) =>
        Open(Name, booster, onClose, via);

    public override void OnEnterPopup(object param)
    {
        base.OnEnterPopup(param);
        if (param is not ItemStoreInfo info)
        {
            Debugger.Assert(false, $"TutorialRewardPopup needs an {nameof(ItemStoreInfo)}.");
            Close();
            return;
        }

        // Throws for an item that is no prize, before anything below is marked or paid.
        prize = Prize.Of(info.shopItemId);
        panel.Title.Text = info.title;
        // Turns a backslash followed by the letter n, two characters in the row's text, into a
        // real line break.
        message.Text = info.description.Replace("\\n", "\n");
        icon.Image = info.iconSpriteName;
        PopIn(item, 0.5f);
        showcase.Light.Flare();

        // Paid with its mark, since the popup never comes again even if the game is closed before the claim.
        ItemTutorial.Instance.ResetTriggered();
        ItemTutorial.Instance.SetGot(prize.Id);
        Payout.Pay(prize.Id, GetCount);
        BrimwellLogger.InventoryLog(BrimwellStatus.EARN, "tutorialreward", prize.Id, GetCount);
    }

    public void OnClickBuy() => OnClickClaim();

    public void OnClickClose() => OnClickBuy();

    protected override void Build()
    {
        base.Build();
        claimButton.Clicked = OnClickBuy;
        claimButton.Y = -3.75f;
        item.Add(icon);
        item.Add(new Label($"x{GetCount}", Lettering.Title with { Size = 1.2f }) { Position = new(1.9f, -1.2f) });
        showcase.Add(item);
        var quib = new Sprite("quib-happy") { Y = 7.35f, Width = 3.1f, Order = -1 };
        stage.Add(panel).Children.Add([quib, showcase, message, claimButton]);
    }

    protected override void Claim()
    {
        // The wallet already holds the two, so they are taken off the number shown: with 5 held,
        // the counter starts at 3 and shows 5 on landing.
        counter.Hold(prize, paidAlready: GetCount);
        FlyAndClose(item);
    }
}
