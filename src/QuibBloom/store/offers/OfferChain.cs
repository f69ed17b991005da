namespace QuibBloom;

// Each bundle of the chain puts one item of its own id into the wallet, so the chain's place travels with a cloud save.

/// <summary>The first of three offers that follow one another, each open until it is bought.</summary>
public sealed class BeginnerBundle() : BundleOffer<BeginnerBundle>("HadSeenBeginnerBundlePopup")
{
    public const string Id = "beginners";

    public override bool IsAvailable() => Wallet.GetItemCount(Id) == 0;
}

public sealed class SpecialBundle() : FollowingBundle<SpecialBundle>(BeginnerBundle.Id, Id, "HadSeenSpecialBundlePopup")
{
    public const string Id = "special";
}

public sealed class LimitedBundle() : FollowingBundle<LimitedBundle>(SpecialBundle.Id, Id, "HadSeenLimitedBundlePopup")
{
    public const string Id = "limited";
}

/// <summary>An offer that opens once the one before it was bought, and speaks up when the coins run low.</summary>
public abstract class FollowingBundle<T>(string previousId, string id, string seenKey) : BundleOffer<T>(seenKey)
    where T : class, new()
{
    const int EnoughCoins = 100;

    public bool IsPopupTiming => IsAvailable() && !HadSeenPopup && Wallet.GetItemCount(ItemId.Coin) < EnoughCoins;

    public override bool IsAvailable() => Wallet.GetItemCount(previousId) > 0 && Wallet.GetItemCount(id) <= 0;
}
