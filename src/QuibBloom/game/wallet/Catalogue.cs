namespace QuibBloom;

/// <summary>Everything that can be held and everything that can be bought.</summary>
public sealed class Catalogue : SingletonScriptableBase<Catalogue>
{
    public InventoryItem[] inventoryItems = [];
    public ShopItem[] shopItems = [];
}
