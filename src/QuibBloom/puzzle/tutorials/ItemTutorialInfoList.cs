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

    /// <summary>
    /// The level from which a booster can be used. One whose row is missing or left out waits for the last of the others,
    /// rather than lie open from the start.
    /// </summary>
    public int OpeningLevelOf(string itemId) =>
        this[itemId]?.levelNumber ?? list.Select(row => row.levelNumber).DefaultIfEmpty(1).Max();

    protected override void Check()
    {
        List<ItemTutorialInfo> earlier = [];
        list = [.. Sound([.. list], row => row.itemId, row =>
        {
            var fault = FindFault(row, earlier);
            if (fault == null)
            {
                earlier.Add(row);
            }

            return fault;
        })];
        foreach (var row in list.Where(row => TutorialInfo.GetTutorial(row.levelNumber) != null))
        {
            Debugger.Error(
                $"{nameof(ItemTutorialInfoList)}: '{row.itemId}' takes the place of the hint of level {row.levelNumber}.");
        }

        foreach (var row in list.Where(row => Prize.Exists(row.itemId)))
        {
            (_, row.displayName, row.spriteName) = Prize.Of(row.itemId);
        }
    }

    static string? FindFault(ItemTutorialInfo row, List<ItemTutorialInfo> earlier) =>
        Booster.WithId(row.itemId) == null ? "it is no booster"
        : row.levelNumber < 1 ? $"a levelNumber of {row.levelNumber}"
        : earlier.Exists(other => other.itemId == row.itemId) ? "an earlier row has it, too"
        : earlier.Find(other => other.levelNumber == row.levelNumber) is { } other
            ? $"level {row.levelNumber} introduces '{other.itemId}' already"
        : null;
}
