namespace QuibBloom;

/// <summary>Invites to keep the progress online, until a social login is stored.</summary>
public sealed class FacebookBadge() : BaseBadge(new BadgeFace("bdg_social", "Save"))
{
    public override bool GetEnabled() => SocialLogin.IsInviting;

    public override BadgePosition GetPosition() => BadgePosition.RIGHT;

    public override int GetPriority() => 20;
}

/// <summary>The way to the teams.</summary>
public sealed class TessarBadge() : BaseBadge(new BadgeFace("bdg_team", "Team"))
{
    public override bool GetEnabled() => !Director.isMemoryLow;

    public override BadgePosition GetPosition() => BadgePosition.LEFT;

    public override int GetPriority() => 21;
}

/// <summary>The way to the leaderboards.</summary>
public sealed class LeaderboardBadge() : BaseBadge(new BadgeFace("bdg_leaderboard", "Ranks"))
{
    public override bool GetEnabled() => !Director.isMemoryLow;

    public override BadgePosition GetPosition() => BadgePosition.RIGHT;

    public override int GetPriority() => 21;
}
