namespace QuibBloom;

/// <summary>Everything that can be held and everything that can be bought.</summary>
public sealed class Catalogue : SingletonScriptableBase<Catalogue>
{
    public InventoryItem[] inventoryItems = [];
    public ShopItem[] shopItems = [];

    /// <summary>What is wrong with a row of another table that names this shop item.</summary>
    public static string? FindFault(string shopItemId) => Array.Exists(Instance.shopItems, item => item.id == shopItemId)
        ? null
        : $"the {nameof(Catalogue)} has no such shop item";

    /// <summary>
    /// With these the wallet only notes what was bought or claimed, or tallies what went elsewhere: there is nothing to spend.
    /// What this version does not know may well be worth something.
    /// </summary>
    public static bool IsNote(string itemId) => AccountMark.IsMark(itemId)
        || itemId == ItemId.FreeHeart
        || Array.Exists(Instance.inventoryItems, item => item.id == itemId && item.unitPrice == 0);

    protected override void Check()
    {
        foreach (var item in inventoryItems.Where(item => item.startCount < 0 || item.unitPrice < 0))
        {
            // The game cannot do without the item itself.
            Debugger.Error($"{nameof(Catalogue)}: '{item.id}' has a startCount or a unitPrice below 0, which count as 0.");
            item.startCount = Math.Max(item.startCount, 0);
            item.unitPrice = Math.Max(item.unitPrice, 0);
        }

        var known = inventoryItems.Select(item => item.id).ToHashSet();
        shopItems = Sound(shopItems, item => item.id, item => item.FindFault(known));
    }
}
