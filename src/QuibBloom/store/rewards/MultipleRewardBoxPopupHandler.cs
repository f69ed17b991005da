/*
 * Keeps the rewards in a shut, rattling box until Claim is pressed. OnClickClaim goes on only if
 * HandOut succeeds, then runs on timers: the box sinks and shrinks for 0.4 s, is open at 0.8 s as
 * the rewards are revealed, and at 2 s they start to fly.
 */
namespace QuibBloom;

/// <summary>A box with up to three rewards, which stays shut until it is claimed.</summary>
[Template(Name)]
public sealed class MultipleRewardBoxPopupHandler : MultipleRewards
{
    public const string Name = "MultipleRewardBoxPopup";

    const float OpenAt = 0.8f;
    const float GainDelay = 2;
    const float ShutY = -1.4f;
    const float OpenY = -5.2f;

    readonly TreasureBox box = new();
    readonly TextButton claimButton = new("Claim", ButtonColor.Orange, 5.4f, ButtonSize.Large) { Y = -4.6f };

    public static void Show(Param rewards, Action? onClose = null, PopupOpening? via = null) => Open(Name, rewards, onClose, via);

    public override void OnEnterPopup(object param)
    {
        Debugger.Verbose("OnEnterPopup");
        var rewards = param as Param;
        claimButton.Active = Arrange(rewards);
        box.Y = ShutY;
        box.Zoom = 1.25f;
        box.Shut(rewards?.rewards.Select(reward => reward.itemId) ?? [], RewardBoxPopupHandler.BoxType.Purple);
        box.Rattle();
    }

    public void OnClickClaim()
    {
        if (HandOut())
        {
            claimButton.Active = false;
            box.MoveYTo(OpenY, OpenAt / 2).Ease(Ease.InOutSine).Target(this);
            box.ScaleTo(1, OpenAt / 2).Target(this);
            // Starts OpenSeconds early, so that the opening ends just as Reveal begins.
            After(OpenAt - TreasureBox.OpenSeconds, box.Open);
            // The rewards rise from two units above the lowered box, -5.2 + 2 = -3.2; taking off
            // row.Y turns that into a position relative to the row.
            After(OpenAt, () => Reveal(fromY: OpenY + 2 - row.Y));
            After(GainDelay, () => Fly(0));
        }
    }

    protected override void Build()
    {
        base.Build();
        claimButton.Clicked = OnClickClaim;
        box.Add(new Sprite("glow") { Y = 1.8f, Width = 9, Order = -1 });
        Object.Children.Add([box, claimButton]);
    }

    public sealed class Param : Contents;
}
