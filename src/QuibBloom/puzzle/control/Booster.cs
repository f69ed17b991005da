namespace QuibBloom;

/// <summary>One of the five boosters: its id in the wallet, its picture, and the bubble that it shoots, if any.</summary>
/// <param name="Place">In the bar, from -1 on the left to 1. Of two that share one, a level lists that which suits it.</param>
internal sealed record Booster(BubbleItems Item, string Id, string Icon, BubbleType? Shot, int Place)
{
    public static readonly Booster Superguide = new(BubbleItems.Superguide, "superguide", "booster_super-guide", null, -1);

    /// <summary>In the order in which a player meets them, which is also that of the bar.</summary>
    public static readonly Booster[] All =
    [
        Superguide,
        new(BubbleItems.Rainbow, "rainbow", "booster_rainbow", BubbleType.Rainbow, -1),
        new(BubbleItems.Fire, "fire", "booster_fire-ball", BubbleType.Fire, 0),
        new(BubbleItems.Firecracker, "firecracker", "booster_fire-cracker", BubbleType.Firecracker, 1),
        new(BubbleItems.Lightning, "lightning", "booster_lightning", BubbleType.Lightning, 1),
    ];

    public static Booster? WithId(string? id) => All.FirstOrDefault(booster => booster.Id == id);
}
