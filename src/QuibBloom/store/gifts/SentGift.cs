using static QuibBloom.ShopItem;

namespace QuibBloom;

/// <summary>
/// What a server sends: an entry of the catalogue, and how many of it. Whichever server it is, the gift is looked up and
/// paid here.
/// </summary>
public sealed class SentGift
{
    public const string FromShop = "shop";
    public const string FromInventory = "inventory";

    /// <summary>The count comes from outside, and a slip of the keyboard there must not end the game's economy.</summary>
    public const int MostCount = 10_000;

    public const int MostMinutes = 30 * 24 * 60;

    const string PackageSuffix = "_pkg";
    const string PushSuffix = "_push";

    readonly Package[] contents;

    SentGift(string id, string name, Package[] rewards, int count)
    {
        Name = name.Length > 0 ? name : id;
        contents = [.. rewards.Select(reward => new Package { itemId = reward.itemId, count = Times(reward, count) })];
    }

    /// <summary>
    /// When the player can be told of one: not in the middle of a level or of a chat, nor over a popup or the challenge, whose
    /// counters would not follow. A lock or another alert is no hindrance: the alert lies above the one and waits for the other.
    /// </summary>
    public static bool CanShow => Scene.IsSettled && Scene.currentPopup == null && PlaySceneHandler.Current == null
        && Scene.currentScene?.Name != SeasonChallengeSceneHandler.SceneName && !LoadingScene.IsShown
        && !Director.AnySocialCanvasActive;

    public string Name { get; }

    /// <summary>The wallet is loaded, and so is the catalogue: an empty one would make every gift look unknown.</summary>
    public static bool CanPay => Wallet.IsValid && BrimwellContext.Instance.inventoryItems.Count > 0;

    /// <param name="source">The catalogue's list; none is <see cref="FromInventory"/>.</param>
    /// <returns>Null when this version knows no such entry, or when the count is not above 0.</returns>
    public static SentGift? Find(string? source, string? id, int count)
    {
        if (count <= 0 || string.IsNullOrEmpty(id))
        {
            return null;
        }

        if (source == FromShop)
        {
            var bundle = BrimwellContext.Instance.GetShopItemByID(id);
            return bundle == null ? null : new(id, bundle.name, bundle.rewards, count);
        }

        return HasSource(source) && BrimwellContext.Instance.GetInventoryItemByID(id) is { } item ? Of(item, count) : null;
    }

    public static bool HasSource(string? source) => source is null or "" or FromInventory or FromShop;

    /// <returns>What a package item stands for; null for any other item.</returns>
    public static SentGift? Unpack(InventoryItem item, int count) => ContentsOf(item, PackageSuffix, count);

    /// <summary>Pays all of it. A mark that is set in the same frame reaches the disk with it.</summary>
    /// <param name="where">The source's name in the economy log.</param>
    /// <param name="reason">Its name for analytics.</param>
    /// <param name="delivery"><inheritdoc cref="Payments.Make" path="/param[@name='delivery']"/></param>
    public void Pay(string where, string reason, string? delivery = null)
    {
        Payments.Make(() => Payout.Pay(contents, reason), delivery);
        Spoils.Show(contents);

        // After the payment, since a record carries the new holding.
        Array.ForEach(contents, reward => BrimwellLogger.InventoryLog(BrimwellStatus.EARN, where, reward.itemId, reward.count));
    }

    static SentGift Of(InventoryItem item, int count) =>
        ContentsOf(item, PushSuffix, 1) ?? Unpack(item, count)
        ?? new(item.id, item.name, [new() { itemId = item.id, count = 1 }], count);

    // Some items only stand for a shop item, which is named before the suffix.
    static SentGift? ContentsOf(InventoryItem item, string suffix, int count) =>
        item.id.EndsWith(suffix, StringComparison.Ordinal)
        && BrimwellContext.Instance.GetShopItemByID(item.id[..^suffix.Length]) is { } bundle
            ? new(item.id, item.name, bundle.rewards, count)
            : null;

    static int Times(Package reward, int count) => (int)Math.Min(
        (long)reward.count * Math.Min(count, MostCount),
        reward.itemId == ItemId.InfiniteMinutes ? MostMinutes : Wallet.Infinite - 1);
}
