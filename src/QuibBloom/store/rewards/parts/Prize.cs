namespace QuibBloom;

/// <summary>Something that a reward popup can show: its name and its large picture.</summary>
public sealed record Prize(string Id, string Name, string Picture)
{
    static readonly Prize[] All =
    [
        new(ItemId.Firecracker, "Fire cracker", "img_item_firecracker"),
        new(ItemId.Lightning, "Lightning", "img_item_lightning"),
        new(ItemId.SuperGuide, "Super guide", "img_item_superguide"),
        new(ItemId.Fire, "Fire", "img_item_fire-ball"),
        new(ItemId.Rainbow, "Rainbow", "img_item_rainbow"),
        new(ItemId.Coin, "Coin", "store-coins-2"),
        new(ItemId.InfiniteMinutes, "Infinite heart", "heart_infinity"),
    ];

    public bool IsMinutes => Id == ItemId.InfiniteMinutes;

    public string CounterSprite => ItemGainAnimation.SpriteOf(Id)!;

    public static bool Exists(string? itemId) => Array.Exists(All, prize => prize.Id == itemId);

    /// <exception cref="ArgumentException">The item is no prize. A popup that throws on entry closes again.</exception>
    public static Prize Of(string itemId) =>
        Array.Find(All, prize => prize.Id == (itemId == Payout.Heart ? ItemId.InfiniteMinutes : itemId))
        ?? throw new ArgumentException($"'{itemId}' cannot be shown as a reward.");

    public string ShortAmount(int count) => !IsMinutes ? $"x{count.Grouped()}" : count > 60 ? $"{count / 60:D}h" : $"{count:D}m";
}
