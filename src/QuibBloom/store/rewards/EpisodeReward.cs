namespace QuibBloom;

/// <summary>What the box at an episode's end holds: never the same booster twice running.</summary>
public static class EpisodeReward
{
    public const string LastItemKey = "LastGotEpisodeReward";
    public const string GotHeartKey = "GetHeartForEpisodeReward";

    const string DrawnItemKey = "DrawnEpisodeReward";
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

    static string DrawnItem => Preferences.GetString(DrawnItemKey, "");

    /// <summary>
    /// What the next box holds. It stays until a box has paid it, since the game may be closed over one that has shown it.
    /// </summary>
    public static string GetItemId()
    {
        if (DrawnItem.Length == 0)
        {
            var isForLastLife = !GotHeart && HeartSystem.CurrentCount == 1;
            var itemId = isForLastLife ? ItemId.InfiniteMinutes : AvailableItems.Except([LastItem]).PickRandom();
            PreferenceUtil.SetAndSave(DrawnItemKey, itemId);
        }

        return DrawnItem;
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
            onClaim = () => NoteGiven(itemId),
        };
    }

    static void NoteGiven(string itemId)
    {
        LastItem = itemId;
        GotHeart |= itemId == ItemId.InfiniteMinutes;
        Preferences.DeleteKey(DrawnItemKey);
    }
}
