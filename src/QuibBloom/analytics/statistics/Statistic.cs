/*
 * Tallies boosters, extra moves and coins for the play and for the session, and turns the tallies
 * into text for the log. A wallet change arrives in OnChangedItem, which finds the item by its
 * name, reads the kind of movement from the sign and from IsBuyFlag, and hands both to ApplyItem.
 * That adds to one ItemInfo per item in the statistics concerned. In the other direction,
 * DescribeBoosters joins the tallies with what the wallet holds at that moment, so its text mixes
 * past counts with a live one.
 */
namespace QuibBloom;

/// <summary>Counts what happens in a play ("PlayInfo") and in a run ("SessionInfo"). This file has the items.</summary>
public sealed partial class Statistic : Singleton<Statistic>
{
    /// <summary>In the order in which the events list them.</summary>
    static readonly PurchasableItem[] Boosters =
        [PurchasableItem.GUIDE, PurchasableItem.LIGHTNING, PurchasableItem.FIRE, PurchasableItem.RAINBOW, PurchasableItem.ROCKET];

    /// <summary>While set, what enters the wallet counts as bought.</summary>
    public bool IsBuyFlag;

    public enum PurchasableItem
    {
        NONE,
        GUIDE,
        LIGHTNING,
        FIRE,
        RAINBOW,
        ROCKET,
        MOVE_10,
        COIN,
    }

    public enum ItemStatus
    {
        GET,
        BUY,
        USE,
        GET_BY_COMBO,
    }

    /// <summary>
    /// MOVE_10 and NONE share the fallback arm, as neither has a wallet item here; a new item needs
    /// its own arm before wallet changes can be matched to it.
    /// </summary>
    public static string PItem2IItem(PurchasableItem item) => item switch
    {
        PurchasableItem.GUIDE => ItemId.SuperGuide,
        PurchasableItem.LIGHTNING => ItemId.Lightning,
        PurchasableItem.FIRE => ItemId.Fire,
        PurchasableItem.RAINBOW => ItemId.Rainbow,
        PurchasableItem.ROCKET => ItemId.Firecracker,
        PurchasableItem.COIN => ItemId.Coin,
        _ => "",
    };

    public void ApplyItem(PurchasableItem item, int count, ItemStatus status)
    {
        // Outside the play scene only the session counts, so a session's tallies can exceed the
        // sum of its plays.
        if (Scene.currentScene?.Name == PlaySceneHandler.SceneName)
        {
            playStats.itemInfos[item].Add(count, status);
        }

        sessionStats.itemInfos[item].Add(count, status);
    }

    /// <summary>
    /// NONE gets no entry, so indexing a dictionary made here with it throws; callers have to
    /// filter it out first, as OnChangedItem does.
    /// </summary>
    static Dictionary<PurchasableItem, ItemInfo> NewItemInfos() =>
        Enum.GetValues<PurchasableItem>().Except([PurchasableItem.NONE]).ToDictionary(item => item, _ => new ItemInfo());

    // Bubbles are named like the wallet's items, but for their capitals.
    static PurchasableItem ItemNamed(string name) => Array.Find(
        Enum.GetValues<PurchasableItem>(), item => PItem2IItem(item).Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>Used, gained, bought and held; a locked item's holding stands in brackets.</summary>
    static string GetItemStatus(Dictionary<PurchasableItem, ItemInfo> itemInfos, PurchasableItem item, bool isLocked = false)
    {
        var info = itemInfos[item];
        var held = Wallet.GetItemCount(PItem2IItem(item));
        // Used 2, gained 3, bought 1 and held 5 gives "2/3/1/5", or "2/3/1/(5)" while locked.
        // Gains by combo are counted apart and don't show here.
        return $"{info.useCount}/{info.getCount}/{info.buyCount}/{(isLocked ? $"({held})" : held)}";
    }

    static string DescribeBoosters(Dictionary<PurchasableItem, ItemInfo> itemInfos, int levelReached) =>
        string.Join('@', Boosters.Select(booster => GetItemStatus(itemInfos, booster, IsLocked(booster, levelReached))))
        + $"@{itemInfos[PurchasableItem.MOVE_10].buyCount}";

    /// <summary>
    /// The opening level itself counts as unlocked: with opening level 10, a player at 9 is locked
    /// and one at 10 is not.
    /// </summary>
    static bool IsLocked(PurchasableItem booster, int levelReached) =>
        levelReached < ItemTutorialInfoList.Instance.OpeningLevelOf(PItem2IItem(booster));

    static void Print(string heading, string[] fields) =>
        ColoredDebugger.Log(heading + string.Concat(fields.Select((field, i) => $"\nv{i + 1}: {field}")));

    void OnChangedItem(InventoryItem changed, int count)
    {
        // Array.Find gives the enum's default, NONE, for a name that matches nothing, so other
        // wallet items are dropped here.
        if (isInitPlayStats && ItemNamed(changed.id) is not PurchasableItem.NONE and var item)
        {
            // Tallies only grow, hence the absolute value: -2 adds 2 to the used, +3 adds 3 to the
            // bought or the gained. A change of 0 lands in the used and alters nothing.
            ApplyItem(item, Math.Abs(count), count <= 0 ? ItemStatus.USE : IsBuyFlag ? ItemStatus.BUY : ItemStatus.GET);
        }
    }

    public sealed class ItemInfo
    {
        public int useCount;
        public int getCount;
        public int getByComboCount;
        public int buyCount;

        /// <summary>
        /// The discard lets a switch expression stand as a statement; the work is done by the
        /// assignment in the arm that matches.
        /// </summary>
        public void Add(int count, ItemStatus status) => _ = status switch
        {
            ItemStatus.GET => getCount += count,
            ItemStatus.BUY => buyCount += count,
            ItemStatus.USE => useCount += count,
            ItemStatus.GET_BY_COMBO => getByComboCount += count,
            _ => throw new ArgumentOutOfRangeException(nameof(status)),
        };
    }
}
