/*
 * Two badges for the right column that keep no state and ask the reward classes at each call; with
 * 10 against 15, BadgeColumns puts the video above the wheel when both are due.
 */
namespace QuibBloom;

/// <summary>Today's coins for videos.</summary>
public sealed class MetaRewardBadge() : BaseBadge(new BadgeFace("bdg_video", new MetaRewardTimer()))
{
    public override bool GetEnabled() => MetaReward.Instance.IsAvailable() && MetaReward.Instance.HadSeenPopup;

    public override BadgePosition GetPosition() => BadgePosition.RIGHT;

    public override int GetPriority() => 10;
}

/// <summary>Today's turn of the wheel.</summary>
public sealed class DailySpinBadge() : BaseBadge(new BadgeFace("bdg_spin", "Spin"))
{
    public override bool GetEnabled() => DailySpin.IsAvailableToday();

    public override BadgePosition GetPosition() => BadgePosition.RIGHT;

    public override int GetPriority() => 15;
}
