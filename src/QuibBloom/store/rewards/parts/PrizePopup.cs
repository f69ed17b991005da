namespace QuibBloom;

/// <summary>A popup whose one prize is claimed once, flies into a counter, and can be seen there for a moment.</summary>
public abstract class PrizePopup : Popup
{
    public const float CloseDelay = 1;

    protected const float PopSeconds = 0.3f;

    protected readonly SceneObject stage = new("Stage");
    protected readonly PrizeCounter counter = new();
    protected readonly TextButton claimButton = new("Claim", ButtonColor.Orange, 5.4f, ButtonSize.Large);

    IDisposable? lingering;

    protected bool IsClaimed { get; private set; }

    public override void OnEnterPopup(object param)
    {
        IsClaimed = false;
        counter.Hide();
        claimButton.KillTweens();
        claimButton.Active = true;
        claimButton.Zoom = 1;
    }

    public override void OnLeavePopup() => lingering?.Dispose();

    public void OnClickClaim()
    {
        if (!IsClaimed && IsOpen)
        {
            IsClaimed = true;
            claimButton.Active = false;
            Claim();
        }
    }

    protected abstract void Claim();

    protected override void Build()
    {
        claimButton.Clicked = OnClickClaim;
        Object.Children.Add([stage, counter]);
        Object.AddComponent(new PopupAnimation { panel = stage });
    }

    protected void FlyAndClose(SceneObject from, int coins = 0) => counter.Catch(from, WhileOpen(Linger), coins);

    protected Tween PopIn(SceneObject part, float seconds = PopSeconds)
    {
        part.Active = true;
        part.Zoom = 0;
        return part.ScaleTo(1, seconds).Ease(Ease.OutBack).Target(this);
    }

    void Linger()
    {
        lingering = ScreenLock.Hold();
        After(CloseDelay, () =>
        {
            // Not only on leaving: a popup that has opened over this one has to be closed first.
            lingering.Dispose();
            Close();
        });
    }
}
