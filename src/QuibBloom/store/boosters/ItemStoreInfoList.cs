namespace QuibBloom;

/// <summary>What can be had in the middle of a level: the boosters and extra moves.</summary>
public sealed class ItemStoreInfoList : SingletonScriptableBase<ItemStoreInfoList>
{
    public const string More5Bubbles = "more5Bubbles";
    public const string More3Bubbles = "more3Bubbles";

    public ItemStoreInfo[] list = [];

    /// <summary>None, with a line in the log, when there is not exactly one row for it.</summary>
    public ItemStoreInfo? this[string id] => Only(list, row => row.shopItemId, id);

    protected override void Check()
    {
        list = Sound(list, row => row.shopItemId, row =>
            row.price < 1 && !row.isMore3Bubbles ? $"a price of {row.price}" : null);
        foreach (var row in list.Where(row => Prize.Exists(row.shopItemId)))
        {
            (_, row.title, row.iconSpriteName) = Prize.Of(row.shopItemId);
        }
    }
}

/// <summary>A row of <see cref="ItemStoreInfoList"/>, and the parameter of <see cref="ItemStorePopupHandler"/>.</summary>
public sealed class ItemStoreInfo
{
    /// <summary>A booster's wallet id, or one of the two ids of extra moves.</summary>
    public string shopItemId = "";

    /// <summary>Like the title, a booster's comes from the <see cref="Catalogue"/>.</summary>
    public string iconSpriteName = "";

    public string title = "";

    /// <summary>A backslash and an n break the line.</summary>
    public string description = "";

    /// <summary>Coins for three boosters, or for the moves.</summary>
    public int price;

    /// <summary>Had for a video only.</summary>
    public bool isMore3Bubbles;
}
