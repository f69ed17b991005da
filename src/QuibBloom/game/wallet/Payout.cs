namespace QuibBloom;

/// <summary>
/// The one way to pay a reward. It saves, so a "claimed" mark that is set in the same frame, before or after,
/// reaches the disk together with it. Pay first and animate afterwards.
/// </summary>
public static class Payout
{
    /// <summary>What lists of several rewards call <see cref="ItemId.InfiniteMinutes"/>.</summary>
    public const string Heart = "heart";

    /// <summary>A wallet item, a life for the post, or minutes of infinite lives. Minutes are lived, not held.</summary>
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
            Pay([new() { itemId = itemId, count = count }], where);
        }
    }

    /// <summary>All that a shop item holds.</summary>
    /// <inheritdoc cref="Pay(string, int, string?)"/>
    public static void Pay(ShopItem item, string? where = null) => Pay(item.rewards, where);

    /// <summary>The wallet also keeps a tally of the minutes and lives that came this way.</summary>
    /// <inheritdoc cref="Pay(string, int, string?)"/>
    public static void Pay(ShopItem.Package[] rewards, string? where = null)
    {
        foreach (var reward in rewards)
        {
            Wallet.Gain(reward.itemId, reward.count, where);
            if (reward.itemId == ItemId.InfiniteMinutes)
            {
                HeartSystem.AddInfiniteMinutes(reward.count);
            }
            else if (reward.itemId == ItemId.FreeHeart)
            {
                HeartPostOffice.Add(reward.count);
            }
        }

        Wallet.Save();
    }
}
