namespace QuibBloom;

/// <summary>What is said about one booster on the level that introduces it.</summary>
public sealed class ItemTutorialInfo
{
    public string itemId = "";

    /// <summary>Like the picture, it comes from the <see cref="Catalogue"/>.</summary>
    public string displayName = "";

    /// <summary>The level that unlocks it, as the player sees it, from 1.</summary>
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

    protected override void Check()
    {
        list = [.. Sound([.. list], row => row.itemId, row =>
            Booster.WithId(row.itemId) == null ? "it is no booster"
            : row.levelNumber < 1 ? $"a levelNumber of {row.levelNumber}"
            : list.Find(other => other.itemId == row.itemId || other.levelNumber == row.levelNumber) != row
                ? "an earlier row has its item or its level"
            : null)];
        foreach (var row in list.Where(row => Prize.Exists(row.itemId)))
        {
            (_, row.displayName, row.spriteName) = Prize.Of(row.itemId);
        }
    }
}
