using System.Globalization;

namespace QuibBloom;

/// <summary>Something on sale, and what the wallet gains from it.</summary>
public sealed class ShopItem
{
    public string id = "";
    public string name = "";

    /// <summary>Dollars as a decimal number in the invariant culture.</summary>
    public string price = "0";

    public Package[] rewards = [];

    public decimal PriceValue =>
        decimal.TryParse(price, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : 0;

    string ServerPriceKey => "shop_price_" + id;

    /// <summary>The price to show: the last that a store service named, in the player's currency, else the catalogue's.</summary>
    public string GetPriceString() => Preferences.GetString(ServerPriceKey, "") is { Length: > 0 } known ? known : "$ " + price;

    public void SetServerPrice(string priceText)
    {
        Preferences.SetString(ServerPriceKey, priceText);
        Preferences.Save();
    }

    /// <summary>The count of the first reward of that item, or 0.</summary>
    public int GetRewardCount(string itemId) => Array.Find(rewards, reward => reward.itemId == itemId)?.count ?? 0;

    /// <param name="knownItems">The ids of all that a player can hold.</param>
    internal string? FindFault(HashSet<string> knownItems) => PriceValue <= 0
        ? $"a price of '{price}'"
        : rewards.Select(reward => reward.FindFault(knownItems)).FirstOrDefault(fault => fault != null);

    public sealed class Package
    {
        public string itemId = "";
        public int count;

        internal string? FindFault(HashSet<string> knownItems) => !knownItems.Contains(itemId) ? $"the unknown item '{itemId}'"
            : count < 1 ? $"{count} of '{itemId}'"
            : null;
    }
}
