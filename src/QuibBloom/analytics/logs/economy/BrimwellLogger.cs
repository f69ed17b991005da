/*
 * Turns wallet changes into economy records, which BrimwellTransactionLogger writes. An exchange
 * or a store purchase uses one such logger for its records, so that they share an id. Item values
 * and aliases live in static tables in memory, filled through SetValue and SetAlias before
 * anything is logged; the purchase count is kept in Preferences.
 */
namespace QuibBloom;

/// <summary>The log of what enters and leaves the wallet. Call it after the change: a record carries the holding.</summary>
public static class BrimwellLogger
{
    const string PurchasingCountKey = "BRIMWELLLOG.V9";

    static readonly Dictionary<string, float> inventoryValues = [];
    static readonly Dictionary<string, string> inventoryAliases = [];

    /// <summary>The purchases made on this device.</summary>
    public static int PurchasingCount
    {
        get => Preferences.GetInt(PurchasingCountKey);
        set => PreferenceUtil.SetAndSave(PurchasingCountKey, value);
    }

    public static void SetValue(string itemId, float value) => inventoryValues[itemId] = value;

    public static void SetAlias(string itemId, string alias) => inventoryAliases[itemId] = alias;

    public static string GetAlias(string itemId) => inventoryAliases.GetValueOrDefault(itemId, itemId);

    /// <summary>
    /// An item without a set value counts as worth 0. A value of 0.5 and a count of 4 give 2.
    /// </summary>
    public static float GetTotalPrice(string itemId, int count) => inventoryValues.GetValueOrDefault(itemId) * count;

    public static void InventoryLog(BrimwellStatus status, string where, string itemId, int count) =>
        new BrimwellTransactionLogger().SendInventoryLog(status, where, itemId, count);

    public static void ExchangeLog(string where, string useItemId, int useCount, string earnItemId, int earnCount)
    {
        var transaction = new BrimwellTransactionLogger();
        transaction.SendInventoryLog(BrimwellStatus.USE, where, useItemId, useCount);
        transaction.SendInventoryLog(BrimwellStatus.EARN, where, earnItemId, earnCount);
    }

    /// <summary>For something that a video paid for and that was used on the spot.</summary>
    public static void ExchangeLogByAd(string where, string useItemId, int useCount)
    {
        // Both records show the same holding, since the wallet is read as they are sent and
        // nothing changes it in between.
        var transaction = new BrimwellTransactionLogger();
        transaction.SendInventoryLog(BrimwellStatus.EARN_AD, where, useItemId, useCount);
        transaction.SendInventoryLog(BrimwellStatus.USE, where, useItemId, useCount);
    }

    public static void SendIapLog(string where, string shopItemId)
    {
        if (BrimwellContext.Instance.GetShopItemByID(shopItemId) is not { } item)
        {
            return;
        }

        // Raised before sending, because the purchase and its rewards carry the count: the first
        // purchase is logged with 1. An unknown shop item has already returned and is not counted.
        PurchasingCount++;
        var transaction = new BrimwellTransactionLogger();
        transaction.SendBuyLog(where, shopItemId, item.price);
        foreach (var reward in item.rewards)
        {
            transaction.SendInventoryLog(BrimwellStatus.EARN_IAP, where, reward.itemId, reward.count);
        }
    }
}
