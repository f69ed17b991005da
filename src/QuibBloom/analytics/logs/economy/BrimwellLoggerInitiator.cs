namespace QuibBloom;

/// <summary>Gives the economy log what the game's items are worth, and the stage that the player has come to.</summary>
public static class BrimwellLoggerInitiator
{
    static readonly (string ItemId, float Dollars)[] infos =
    [
        (ItemId.Coin, 0.0284f),
        (ItemId.Lightning, 0.852f),
        (ItemId.Fire, 0.852f),
        (ItemId.Rainbow, 0.852f),
        (ItemId.Firecracker, 0.852f),
        (ItemId.SuperGuide, 0.568f),
        (ItemId.FreeHeart, 0.2556f),
        (ItemId.InfiniteMinutes, 0),
        ("beginners", 0),
        (ItemId.AdFree, 0),
        ("special", 0),
        ("limited", 0),
        ("thanksgivingpass", 0),
    ];

    public static void Init()
    {
        BrimwellLogger.SetAlias(ItemId.Coin, "coin");
        foreach (var (itemId, dollars) in infos)
        {
            BrimwellLogger.SetValue(itemId, dollars);
        }

        // Counted from 0, the next level's number is the last played one's as players count.
        var number = Director.GetNextLevelNum();
        var episode = Director.GetCurrentPackage();
        var author = LevelTool.AllLevels.ElementAtOrDefault(number - 1)?.author;
        BrimwellStage.SetStageName($"000_NORMAL/{episode.index:D3}_{episode.name}/{number}@{author}");
    }
}
