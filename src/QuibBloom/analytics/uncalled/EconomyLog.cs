namespace QuibBloom;

/// <summary>Where a movement of the "Economy" event came from; the name is what is logged.</summary>
public enum LOG_FROM
{
    LEVEL_CLEAR_REWARD,
    CLEAR_EVENT_QUEST,
    CONTINUE,
    DAILY_REWARD,
    DAY7_REWARD,
    ON_PLAYING,
    EPISODE_BUYING,
    ITEM_BUYING,
    MORE_BUBBLE_1,
    MORE_BUBBLE_2,
    DAILY_SPIN,
}

public enum LOG_ITEM
{
    NONE,
    COIN,
    MOVE_1,
    FIRE_BUBBLE,
    RAINBOW_BUBBLE,
    FIRE_CRACKER,
    SUPER_GUIDE,
    LIGHTING,
    MOVE_10,
}

/// <summary>The "Economy" event: a reward with its value by a price list of its own.</summary>
public static class EconomyLog
{
    static readonly Dictionary<LOG_ITEM, float> price = new()
    {
        [LOG_ITEM.COIN] = 1.41f,
        [LOG_ITEM.LIGHTING] = 14.14f,
        [LOG_ITEM.MOVE_1] = 7.07f,
        [LOG_ITEM.FIRE_BUBBLE] = 14.14f,
        [LOG_ITEM.RAINBOW_BUBBLE] = 21.21f,
        [LOG_ITEM.FIRE_CRACKER] = 14.14f,
        [LOG_ITEM.SUPER_GUIDE] = 35.36f,
        [LOG_ITEM.MOVE_10] = 42.43f,
    };

    // The first match counts, so "firecracker" has to stand before "fire".
    static readonly (string Word, LOG_ITEM Item)[] Words =
    [
        ("coin", LOG_ITEM.COIN),
        ("rainbow", LOG_ITEM.RAINBOW_BUBBLE),
        ("firecracker", LOG_ITEM.FIRE_CRACKER),
        ("fire", LOG_ITEM.FIRE_BUBBLE),
        ("superguide", LOG_ITEM.SUPER_GUIDE),
        ("light", LOG_ITEM.LIGHTING),
    ];

    public static LOG_ITEM GetItem(string value) =>
        Array.Find(Words, entry => value.Contains(entry.Word, StringComparison.OrdinalIgnoreCase)).Item;

    /// <summary>An item without a price is logged as its negative quantity.</summary>
    public static void SendEconomyLog(LOG_FROM from, int logType, string item, int quantity)
    {
        var value = price.GetValueOrDefault(GetItem(item), -1) * quantity;
        AnalyticsHelper.LogEvent("Economy", from, item, logType, value);
        if (Profile.IsEnableCheat)
        {
            var rule = new string('-', 49);
            ColoredDebugger.Log(rule);
            ColoredDebugger.Log($"==== Economy : {from} / {item} / {logType} / {value}");
            ColoredDebugger.Log(rule);
        }
    }
}
