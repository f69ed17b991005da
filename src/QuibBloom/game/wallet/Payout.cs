namespace QuibBloom;

/// <summary>
/// The one way to pay a reward. It saves, so a "claimed" mark that is set in the same frame, before or after,
/// reaches the disk together with it. Pay first and animate afterwards.
/// </summary>
public static class Payout
{
    /// <summary>What lists of several rewards call <see cref="ItemId.InfiniteMinutes"/>.</summary>
    public const string Heart = "heart";

    /// <summary>A wallet item, or minutes of infinite lives under either of their names. Those are lived, not held.</summary>
    /// <param name="where">The source's name for analytics; a gain without one is not reported.</param>
    public static void Pay(string itemId, int count, string? where = null)
    {
        if (itemId is ItemId.InfiniteMinutes or Heart)
        {
            HeartSystem.AddInfiniteMinutes(count);
            Preferences.Save();
        }
        else
        {
            Wallet.Gain(itemId, count, where);
            Wallet.Save();
        }
    }

    /// <summary>All that a shop item holds. The wallet also keeps a tally of the minutes that came this way.</summary>
    /// <inheritdoc cref="Pay(string, int, string?)"/>
    public static void Pay(ShopItem item, string? where = null)
    {
        Wallet.Gain(item, where);
        if (item.GetRewardCount(ItemId.InfiniteMinutes) is > 0 and var minutes)
        {
            HeartSystem.AddInfiniteMinutes(minutes);
        }

        Wallet.Save();
    }
}
