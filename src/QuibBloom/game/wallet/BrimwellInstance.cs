namespace QuibBloom;

/// <summary>The store module: looks things up in the catalogue, and loads the wallet when the platform starts.</summary>
public sealed class BrimwellInstance : IModuleContext
{
    public IReadOnlyList<ShopItem> shopItems => Catalogue.Instance.shopItems;

    public IReadOnlyList<InventoryItem> inventoryItems => Catalogue.Instance.inventoryItems;

    public void Initialize() => Wallet.Load();

    public ShopItem? GetShopItemByID(string? id) => shopItems.FirstOrDefault(item => item.id == id);

    public InventoryItem? GetInventoryItemByID(string? id) => inventoryItems.FirstOrDefault(item => item.id == id);
}

/// <summary>Holds the one <see cref="BrimwellInstance"/>.</summary>
public static class BrimwellContext
{
    public static BrimwellInstance Instance { get; } = new();
}
