namespace QuibBloom;

/// <summary>What the box at an episode's end holds: never the same booster twice running.</summary>
public static class EpisodeReward
{
    public const string LastItemKey = "LastGotEpisodeReward";
    public const string GotHeartKey = "GetHeartForEpisodeReward";

    const int HeartMinutes = 30;

    static readonly string[] AvailableItems =
        [ItemId.Firecracker, ItemId.SuperGuide, ItemId.Fire, ItemId.Lightning, ItemId.Rainbow];

    public static string LastItem
    {
        get => Preferences.GetString(LastItemKey, "");
        set => Preferences.SetString(LastItemKey, value);
    }

    /// <summary>The one box of infinite lives, for a player who is down to the last life, has been given.</summary>
    public static bool GotHeart
    {
        get => Preferences.GetInt(GotHeartKey) == 1;
        set => Preferences.SetInt(GotHeartKey, value ? 1 : 0);
    }

    /// <summary>Draws the next box's item and notes it.</summary>
    public static string GetItemId()
    {
        var itemId = AvailableItems.Except([LastItem]).PickRandom();
        if (!GotHeart && HeartSystem.CurrentCount == 1)
        {
            GotHeart = true;
            itemId = ItemId.InfiniteMinutes;
        }

        return LastItem = itemId;
    }

    public static RewardBoxPopupHandler.Param GetRewardPopupParam()
    {
        var itemId = GetItemId();
        return new()
        {
            itemId = itemId,
            count = itemId == ItemId.InfiniteMinutes ? HeartMinutes : 1,
            titleSpriteNameAlias = RewardBoxPopupHandler.QuibsGiftTitle,
            isEpisodeClear = true,
        };
    }
}
