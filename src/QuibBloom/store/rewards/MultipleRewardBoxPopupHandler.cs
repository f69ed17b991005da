namespace QuibBloom;

/// <summary>A box with up to three rewards, which stays shut until it is claimed.</summary>
[Template("MultipleRewardBoxPopup")]
public sealed class MultipleRewardBoxPopupHandler : MultipleRewards
{
    const float OpenAt = 0.8f;
    const float GainDelay = 2;

    readonly TreasureBox box = new() { Y = -4.2f };
    readonly TextButton claimButton = new("Claim", ButtonColor.Orange, 5.4f, ButtonSize.Large) { Y = -6.2f };

    public override void OnEnterPopup(object param)
    {
        Debugger.Verbose("OnEnterPopup");
        claimButton.Active = Arrange(param as Param);
        box.Shut(RewardBoxPopupHandler.BoxType.Purple);
        box.Rattle();
    }

    public void OnClickClaim()
    {
        if (HandOut())
        {
            claimButton.Active = false;
            After(OpenAt - TreasureBox.OpenSeconds, box.Open);
            After(OpenAt, () => Reveal(fromY: box.Y + 2 - row.Y));
            After(GainDelay, () => Fly(0));
        }
    }

    protected override void Build()
    {
        base.Build();
        claimButton.Clicked = OnClickClaim;
        Object.Children.Add([box, claimButton]);
    }

    public sealed class Param : Contents;
}
