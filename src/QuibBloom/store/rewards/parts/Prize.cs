namespace QuibBloom;

/// <summary>Something that a reward popup can show: its name and its large picture.</summary>
public sealed record Prize(string Id, string Name, string Picture)
{
    public bool IsMinutes => Id == ItemId.InfiniteMinutes;

    public string CounterSprite => ItemGainAnimation.SpriteOf(Id)!;

    public static bool Exists(string? itemId) => Find(itemId) != null;

    /// <exception cref="ArgumentException">The item is no prize. A popup that throws on entry closes again.</exception>
    public static Prize Of(string itemId) =>
        Find(itemId == Payout.Heart ? ItemId.InfiniteMinutes : itemId)
        ?? throw new ArgumentException($"'{itemId}' cannot be shown as a reward.");

    public string ShortAmount(int count) => !IsMinutes ? $"x{count.Grouped()}" : count > 60 ? $"{count / 60:D}h" : $"{count:D}m";

    static Prize? Find(string? itemId) =>
        BrimwellContext.Instance.GetInventoryItemByID(itemId) is { pictureSpriteName: not "" } item
            ? new(item.id, item.title == "" ? item.name : item.title, item.pictureSpriteName)
            : null;
}
