namespace QuibBloom;

/// <summary>What is said about one booster on the level that introduces it.</summary>
public sealed class ItemTutorialInfo
{
    public string itemId = "";
    public string displayName = "";

    /// <summary>As the player sees it, from 1.</summary>
    public int levelNumber;

    public string spriteName = "";
    public string message = "";
    public string arrowType = "";
}

/// <summary>The table of the booster tutorials.</summary>
public sealed class ItemTutorialInfoList : SingletonScriptableBase<ItemTutorialInfoList>
{
    public List<ItemTutorialInfo> list = [];

    public ItemTutorialInfo? this[string itemId] => list.SingleOrDefault(row => row.itemId == itemId);
}
