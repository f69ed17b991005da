namespace QuibBloom;

/// <summary>The season challenge, under a lock until the player has come far enough.</summary>
public sealed class SeasonChallengeBadge : BaseBadge
{
    readonly Sprite lockIcon;

    public SeasonChallengeBadge() : base(new BadgeFace("bdg_challenge", new SeasonChallengeTimer())) =>
        lockIcon = Face.AddMark("lock");

    public override bool GetEnabled() => SeasonChallenge.IsAvailableBadge();

    public override BadgePosition GetPosition() => BadgePosition.LEFT;

    public override int GetPriority() => 20;

    public override void Refresh() => lockIcon.Active = !SeasonChallenge.IsAvailable();
}
