namespace QuibBloom;

/// <summary>Prices as a screen shows them.</summary>
public static class ServerPrice
{
    /// <summary>Empty for an id that the catalogue does not have.</summary>
    public static string GetItemPrice(string itemName)
    {
        var item = BrimwellContext.Instance.GetShopItemByID(itemName);
        return item?.GetPriceString() is [_, ..] shown ? shown : item?.price ?? "";
    }
}
