namespace QuibBloom;

/// <summary>What can be had in the middle of a level: the boosters and extra moves.</summary>
public sealed class ItemStoreInfoList : SingletonScriptableBase<ItemStoreInfoList>
{
    public const string More5Bubbles = "more5Bubbles";
    public const string More3Bubbles = "more3Bubbles";

    public ItemStoreInfo[] list = [];

    /// <exception cref="InvalidOperationException">There is not exactly one row for it.</exception>
    public ItemStoreInfo this[string id] => list.Single(row => row.shopItemId == id);
}

/// <summary>A row of <see cref="ItemStoreInfoList"/>, and the parameter of <see cref="ItemStorePopupHandler"/>.</summary>
public sealed class ItemStoreInfo
{
    /// <summary>A booster's wallet id, or one of the two ids of extra moves.</summary>
    public string shopItemId = "";

    public string iconSpriteName = "";
    public string title = "";

    /// <summary>A backslash and an n break the line.</summary>
    public string description = "";

    /// <summary>Coins for three boosters, or for the moves.</summary>
    public int price;

    /// <summary>Had for a video only.</summary>
    public bool isMore3Bubbles;
}
