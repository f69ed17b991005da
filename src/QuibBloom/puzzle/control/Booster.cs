namespace QuibBloom;

/// <summary>One of the five boosters: its id in the wallet, its picture, and the bubble that it shoots, if any.</summary>
internal sealed record Booster(BubbleItems Item, string Id, string Icon, BubbleType? Shot)
{
    public static readonly Booster Superguide = new(BubbleItems.Superguide, "superguide", "booster_super-guide", null);

    /// <summary>In the order in which a player meets them.</summary>
    public static readonly Booster[] All =
    [
        Superguide,
        new(BubbleItems.Rainbow, "rainbow", "booster_rainbow", BubbleType.Rainbow),
        new(BubbleItems.Fire, "fire", "booster_fire-ball", BubbleType.Fire),
        new(BubbleItems.Firecracker, "firecracker", "booster_fire-cracker", BubbleType.Firecracker),
        new(BubbleItems.Lightning, "lightning", "booster_lightning", BubbleType.Lightning),
    ];

    public static Booster? WithId(string? id) => All.FirstOrDefault(booster => booster.Id == id);
}
