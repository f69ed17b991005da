namespace QorvPlatform.Yorvick;

/// <summary>One delivery that waits for the player.</summary>
/// <param name="_id">What a claim names it by.</param>
/// <param name="type">Where the catalogue lists it: "shop" or "inventory".</param>
/// <param name="itemId">Its id there.</param>
/// <param name="itemName">What the player is shown.</param>
/// <param name="itemCount">How many; of a shop item, how many times all that it holds.</param>
public sealed record ItemInfo(string? _id, string? type, string? itemId, string? itemName, int itemCount)
{
    const string Where = "yorvick";
    const string Shop = "shop";
    const string Inventory = "inventory";

    // Each is granted by itself, so a garbled count would stop the game.
    const int MostShopItems = 1000;

    ShopItem? ShopItem => BrimwellContext.Instance.GetShopItemByID(itemId);

    /// <summary>What this version cannot grant is logged, and must stay on the server for a later one.</summary>
    public bool CheckGrantable()
    {
        var fault = type switch
        {
            Shop when ShopItem == null => $"wrong itemId (shop item) : {itemId}",
            Shop => itemCount > MostShopItems ? $"wrong itemCount (shop item) : {itemCount}" : null,
            Inventory => string.IsNullOrEmpty(itemId) ? $"wrong itemId (inventory item) : {itemId}" : null,
            _ => $"not support type : {type}",
        };
        if (fault != null)
        {
            Debugger.Error(fault);
        }

        return fault == null && itemCount >= 1 && !string.IsNullOrEmpty(_id);
    }

    public void Gain()
    {
        Debugger.Verbose($"------- ItemInfo.Gain : type : {type}");
        if (!CheckGrantable())
        {
            return;
        }

        if (type == Inventory)
        {
            Payout.Pay(itemId!, itemCount, Where);
            Log(itemId!, itemCount);
            return;
        }

        for (var i = 0; i < itemCount; i++)
        {
            Payout.Pay(ShopItem!, Where);
        }

        Array.ForEach(ShopItem!.rewards, reward => Log(reward.itemId, reward.count * itemCount));
    }

    public override string ToString() => $"{_id} / {type} / {itemId} / {itemCount}";

    static void Log(string id, int count) => BrimwellLogger.InventoryLog(BrimwellStatus.EARN, Where, id, count);
}
