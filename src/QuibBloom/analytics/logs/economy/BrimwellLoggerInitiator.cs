namespace QuibBloom;

/// <summary>Gives the economy log what the game's items are worth, and the stage that the player has come to.</summary>
public static class BrimwellLoggerInitiator
{
    static IReadOnlyList<InventoryItem> infos => BrimwellContext.Instance.inventoryItems;

    public static void Init()
    {
        BrimwellLogger.SetAlias(ItemId.Coin, "coin");
        foreach (var item in infos)
        {
            BrimwellLogger.SetValue(item.id, (float)item.unitPrice);
        }

        // Counted from 0, the next level's number is the last played one's as players count.
        var number = Director.GetNextLevelNum();
        var episode = Director.GetCurrentPackage();
        var author = LevelTool.AllLevels.ElementAtOrDefault(number - 1)?.author;
        BrimwellStage.SetStageName($"000_NORMAL/{episode.index:D3}_{episode.name}/{number}@{author}");
    }
}
