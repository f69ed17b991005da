using System.Globalization;

namespace QuibBloom;

/// <summary>Pays what a server's message holds, once. The gift and the message's used mark reach the disk together.</summary>
public static class MessageGift
{
    /// <summary>The amount comes from outside, and a slip of the keyboard there must not end the game's economy.</summary>
    public const int MostAmount = 10_000;

    public const int MostMinutes = 30 * 24 * 60;

    const string Where = "notification";
    const string PushSuffix = "_push";

    public static void Pay(ControlCenter.Msg msg)
    {
        if (!msg.IsGift || BrimwellContext.Instance.GetInventoryItemByID(msg.CatalogueId) is not { } item
            || !int.TryParse(msg.amount, CultureInfo.InvariantCulture, out var amount) || amount <= 0
            || ControlCenter.IsRepeat(msg))
        {
            return;
        }

        if (ContentsOf(item.id, PushSuffix) is { } pushed)
        {
            ControlCenter.MarkUsed(msg);
            Payout.Pay(pushed);
            Array.ForEach(pushed.rewards, reward => Log(reward.itemId, reward.count));
            return;
        }

        amount = Math.Min(amount, item.id == ItemId.FreeHeart ? HeartPostOffice.MaxPosts : MostAmount);
        msg.amount = amount.ToString(CultureInfo.InvariantCulture);
        ControlCenter.UseMessage(msg);
        var contents = msg.source == "shop"
            ? BrimwellContext.Instance.GetShopItemByID(item.id)
            : ContentsOf(item.id, ControlCenter.PackageSuffix);
        foreach (var reward in contents?.rewards ?? [new() { itemId = item.id, count = 1 }])
        {
            Deliver(reward.itemId, reward.count * amount);
        }
    }

    static ShopItem? ContentsOf(string itemId, string suffix) => itemId.EndsWith(suffix, StringComparison.Ordinal)
        ? BrimwellContext.Instance.GetShopItemByID(itemId[..^suffix.Length])
        : null;

    // The control centre has filled the wallet, where lives are only a number.
    static void Deliver(string itemId, int count)
    {
        Log(itemId, count);
        if (itemId == ItemId.FreeHeart)
        {
            HeartPostOffice.Add(count);
        }
        else if (itemId == ItemId.InfiniteMinutes)
        {
            Payout.Pay(itemId, Math.Min(count, MostMinutes));
        }
    }

    static void Log(string itemId, int count) => BrimwellLogger.InventoryLog(BrimwellStatus.EARN, Where, itemId, count);
}
