namespace Zintra.Promotion;

public enum AdSize
{
    /// <summary>The store's default.</summary>
    None,
    Banner,
    MediumRectangle,
    IABBanner,
    Leaderboard,
    SmartBanner,
    AdaptiveBanner,
}

/// <summary>One ad unit of the configuration.</summary>
public sealed class Order
{
    public string adNetwork;
    public AdManager.AdType adType;

    /// <summary>The unit's id at the network; "none" or nothing switches the order off.</summary>
    public string primaryKey;

    public string[] placementID;
    public string? label;

    /// <exception cref="ArgumentException">The type is not the name of an <see cref="AdManager.AdType"/>.</exception>
    public Order(string? network, string? type, string[]? pids, string? key)
    {
        Debugger.Assert(network != null, "Order network is null");
        Debugger.Assert(type != null, "Order type is null");
        Debugger.Assert(pids != null, "Order pids is null");
        Debugger.Assert(key != null, "Order key is null");
        adNetwork = network ?? "";
        adType = Enum.Parse<AdManager.AdType>(type ?? "");
        placementID = pids ?? [];
        primaryKey = key ?? "";
    }
}
