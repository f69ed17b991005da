/*
 * Four gold badges with countdowns for the right column, each only answering what BadgeColumns
 * asks: whether it is due, on which side and how high. The answers come from the bundles at each
 * call and nothing is kept here, so a sale that opens or ends shows with the next Arrange.
 */
namespace QuibBloom;

/// <summary>The sale after an episode. It gives way to the beginner offer.</summary>
public sealed class EpisodeClearBundleBadge() : BaseBadge(BadgeFace.Offer("bdg_episode", new EpisodeClearBundleTimer()))
{
    public override bool GetEnabled() => !BeginnerBundle.Instance.IsOnStore && EpisodeClearBundle.IsOnSale();

    public override BadgePosition GetPosition() => BadgePosition.RIGHT;

    /// <summary>
    /// BeginnerBadge also has 5 and can be due beside this one through its special or limited
    /// offer; the order given to Arrange then decides.
    /// </summary>
    public override int GetPriority() => 5;
}

/// <summary>The weekend offer.</summary>
public sealed class WeekendBadge() : BaseBadge(BadgeFace.Offer("bdg_weekend", new WeekendTimer()))
{
    public override bool GetEnabled() => WeekendBundle.Instance.IsOnStore;

    public override BadgePosition GetPosition() => BadgePosition.RIGHT;

    public override int GetPriority() => 6;
}

/// <summary>The Black Friday offer.</summary>
public sealed class BlackFridayBadge() : BaseBadge(BadgeFace.Offer("bdg_blackfriday", new BlackFridayTimer()))
{
    public override bool GetEnabled() => BlackFridayBundle.Instance.IsOnStore;

    public override BadgePosition GetPosition() => BadgePosition.RIGHT;

    public override int GetPriority() => 7;
}

/// <summary>The Christmas offers.</summary>
public sealed class ChristmasBundleBadge() : BaseBadge(BadgeFace.Offer("bdg_christmas", new ChristmasBundleTimer()))
{
    public override bool GetEnabled() => ChristmasBundle.IsAvailable() && ChristmasBundle.HasShownPopup;

    public override BadgePosition GetPosition() => BadgePosition.RIGHT;

    /// <summary>
    /// Equal to Black Friday, so if both are due, the one listed earlier stands higher.
    /// </summary>
    public override int GetPriority() => 7;
}
