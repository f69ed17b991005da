/*
 * Shows one side of a step and forwards its claim click to the callback given at construction.
 * Show sets the whole card from the step's state and may be called again at any time, also for
 * another step. GrowButton is the animated way to bring the button in, and it trusts its caller to
 * have checked that there is something to claim.
 */
namespace QuibBloom;

/// <summary>The free or the premium side of a step: its rewards and the button that claims them.</summary>
sealed class PassCard : SceneObject
{
    public const float Offset = 2.68f;

    static readonly Vector2 CardSize = new(3.85f, 2.15f);

    readonly bool isPremium;
    readonly SeasonPassRewardAligner aligner = new() { Y = 0.1f };
    readonly Sprite snow = new("pass-card-snow") { Y = 0.98f };
    readonly Padlock premiumLock = new(0.72f) { Position = new(1.66f, 1.08f), Rotation = -12 };

    public PassCard(bool isPremium, Action claim)
    {
        this.isPremium = isPremium;
        X = isPremium ? Offset : -Offset;
        ClaimButton = new("Claim", ButtonColor.Green, 2.3f, ButtonSize.Small) { Y = -1.06f, Clicked = claim };
        var card = new Sprite(isPremium ? "pass-card-gold" : "pass-card") { Size = CardSize };
        Children.Add([card, snow, aligner, premiumLock, ClaimButton]);
    }

    public TextButton ClaimButton { get; }

    public void Show(SeasonPassStep step)
    {
        aligner.Init(step.RewardsOf(isPremium));
        aligner.IsChecked = isPremium ? step.HasGotPremiumReward : step.HasGotNormalReward;
        snow.Active = SeasonPass.IsChristmas;
        premiumLock.Active = isPremium && !SeasonPass.BoughtPremium;
        // A GrowButton tween still running would go on changing the zoom that is set below.
        ClaimButton.KillTweens();
        // The name tells the buttons of the ladder apart: the premium side of index 4 is "Claim
        // premium 5".
        ClaimButton.Name = $"Claim {(isPremium ? "premium" : "free")} {step.Index + 1}";
        ClaimButton.Zoom = 1;
        ClaimButton.Active = step.CanClaim(isPremium);
    }

    public void GrowButton()
    {
        ClaimButton.Active = true;
        ClaimButton.Zoom = 0;
        ClaimButton.ScaleTo(1, 0.3f).Ease(Ease.OutBack);
    }
}
