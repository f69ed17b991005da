/*
 * Turns wallet changes into analytics logs and coin milestone sums. Wallet calls it after the new
 * total is stored and before listeners hear of the change; the source name in where picks the log.
 */
namespace QuibBloom;

/// <summary>Tells analytics and the coin milestones what the wallet gained and spent.</summary>
internal static class WalletAnalytics
{
    const string Restore = "restore";
    const string RestoreExpired = "restore_expired";

    public static void Gained(InventoryItem item, int count, int total, string? where)
    {
        if (where == Restore)
        {
            return;
        }

        if (where == Wallet.Purchase)
        {
            AnalyticsHelper.LogItemBuy(item.id, count, total, where, (float)item.unitPrice);
        }
        else if (where is not null)
        {
            AnalyticsHelper.LogItemEarn(item.id, count, total, where, (float)item.unitPrice);
        }

        // Reached even without a source, so coins that were not logged still count.
        CountCoins("AEO_GETC", item, count);
    }

    public static void Used(InventoryItem item, int count, int total, string? where)
    {
        if (where == RestoreExpired)
        {
            return;
        }

        // Unlike a gain, a use without a source is logged, under an empty name.
        AnalyticsHelper.LogItemUse(item.id, count, total, where ?? "", (float)item.unitPrice);
        CountCoins("AEO_USEC", item, count);
    }

    static void CountCoins(string milestone, InventoryItem item, int count)
    {
        if (item.id == ActionEventManager.CoinInventoryId && count > 0)
        {
            // Rounding comes before multiplying: 100 coins at 0.00126 add 0.13, not 0.126.
            var price = (float)(Math.Round(item.unitPrice, 4) * count);
            (ActionEventManager.GetActionEvent(milestone) as PriceEventBase)?.AddPrice(price);
        }
    }
}
