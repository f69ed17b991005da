namespace QuibBloom;

/// <summary>One of the five boosters: its id in the wallet, and the bubble that it shoots, if any.</summary>
/// <param name="Place">In the bar, from -1 on the left to 1. Of two that share one, a level lists that which suits it.</param>
internal sealed record Booster(BubbleItems Item, string Id, BubbleType? Shot, int Place)
{
    public static readonly Booster Superguide = new(BubbleItems.Superguide, ItemId.SuperGuide, null, -1);

    /// <summary>In the order in which a player meets them, which is also that of the bar.</summary>
    public static readonly Booster[] All =
    [
        Superguide,
        new(BubbleItems.Rainbow, ItemId.Rainbow, BubbleType.Rainbow, -1),
        new(BubbleItems.Fire, ItemId.Fire, BubbleType.Fire, 0),
        new(BubbleItems.Firecracker, ItemId.Firecracker, BubbleType.Firecracker, 1),
        new(BubbleItems.Lightning, ItemId.Lightning, BubbleType.Lightning, 1),
    ];

    public string? Icon => ItemGainAnimation.SpriteOf(Id);

    public static Booster? WithId(string? id) => All.FirstOrDefault(booster => booster.Id == id);
}
