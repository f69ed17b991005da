using System.Globalization;

namespace Zintra;

public static partial class ControlCenter
{
    public const string PackageSuffix = "_pkg";

    // The server chooses the ids; without a prefix one could name any other stored value.
    const string UsedKeyPrefix = "ControlCenter_used_";

    enum Source
    {
        Unsupported,
        Inventory,
        Shop,
    }

    // A catalogue that failed to load is empty, and would make every gift look like an unknown item.
    static bool CanGrant => Wallet.IsValid && BrimwellContext.Instance.inventoryItems.Count > 0;

    public static bool IsUsed(Msg msg) => Preferences.HasKey(UsedKeyPrefix + msg.idx);

    /// <summary>A second fetch may have offered the message again while its first alert stood open.</summary>
    public static bool IsRepeat(Msg msg) => !msg.IsPush && IsUsed(msg);

    public static void MarkUsed(Msg msg)
    {
        Preferences.SetInt(UsedKeyPrefix + msg.idx, 1);
        Preferences.Save();
    }

    /// <summary>
    /// Grants the gift and marks the message as used, both in one save. A gift that comes before the wallet waits for it.
    /// </summary>
    public static void UseMessage(Msg? msg)
    {
        Debugger.Assert(msg != null, "ControlCenter.UseMessage msg is null");
        Debugger.Assert(msg is null or { HasContent: true }, "ControlCenter.UseMessage item or desc is null");
        Debugger.Assert(msg is null or { HasId: true }, "ControlCenter.UseMessage idx is null");
        Debugger.Verbose($"ControlCenter::UseMessage - {msg}");
        if (msg is { HasContent: true, HasId: true })
        {
            UseWhenReady(msg).Forget();
        }
    }

    public static void GainInventoryItem(Msg msg, int count)
    {
        if (FindInventoryItem(msg) is not { } item)
        {
            return;
        }

        if (!HandlePackageItem(item, count, msg))
        {
            Gain(item.id, count, msg);
        }

        Wallet.Save();
    }

    public static void GainShopItem(Msg msg, int count)
    {
        if (FindShopItem(msg) is { } item)
        {
            GainRewards(item, count, msg);
            Wallet.Save();
        }
    }

    /// <returns>True when the item stands for a shop item, whose rewards have been granted in its place.</returns>
    public static bool HandlePackageItem(InventoryItem? item, int count, Msg? msg)
    {
        Debugger.Assert(item != null, "ControlCenter.HandlePackageItem item is null");
        Debugger.Assert(count > 0, "ControlCenter.HandlePackageItem count is zero or minus");
        Debugger.Assert(msg != null, "ControlCenter.HandlePackageItem msg is null");
        if (item == null || msg == null || count <= 0 || !item.id.EndsWith(PackageSuffix, StringComparison.Ordinal))
        {
            return false;
        }

        var shopItemId = item.id[..^PackageSuffix.Length];
        Debugger.Verbose($"shopItem: {shopItemId}");
        if (BrimwellContext.Instance.GetShopItemByID(shopItemId) is not { } contents)
        {
            return false;
        }

        GainRewards(contents, count, msg);
        return true;
    }

    static async Task UseWhenReady(Msg msg)
    {
        if (msg.IsGift && !CanGrant)
        {
            await Frame.Until(() => CanGrant);
        }

        if (!IsRepeat(msg) && (!msg.IsGift || Settle(msg)))
        {
            MarkUsed(msg);
        }
    }

    /// <returns>False when the message is to stay on offer. One that can never be granted is settled without a gift.</returns>
    static bool Settle(Msg msg)
    {
        if (ReadAmount(msg, "UseMessage") is not { } amount)
        {
            return true;
        }

        if (amount <= 0)
        {
            return false;
        }

        switch (SourceOf(msg))
        {
            case Source.Inventory:
                GainInventoryItem(msg, amount);
                break;
            case Source.Shop:
                GainShopItem(msg, amount);
                break;
        }

        return true;
    }

    static int? ReadAmount(Msg msg, string step)
    {
        if (!int.TryParse(msg.amount ?? "0", CultureInfo.InvariantCulture, out var amount))
        {
            Debugger.Error($"ControlCenter.{step} the amount '{msg.amount}' is no 32-bit integer");
            return null;
        }

        Debugger.Assert(amount > 0, $"ControlCenter.{step} amount is Zero");
        return amount;
    }

    static Source SourceOf(Msg msg)
    {
        switch (msg.source)
        {
            case null or "" or "inventory":
            case "shop" when msg.item == GameMoney:
                return Source.Inventory;
            case "shop":
                return Source.Shop;
            default:
                Debugger.Error($"ControlCenter.UseMessage _ UnSupported source : {msg.source}");
                return Source.Unsupported;
        }
    }

    static InventoryItem? FindInventoryItem(Msg msg)
    {
        var item = BrimwellContext.Instance.GetInventoryItemByID(msg.CatalogueId);
        Debugger.Assert(item != null, $"ControlCenter.Showmessage inventory item not found {msg.item}");
        return item;
    }

    static ShopItem? FindShopItem(Msg msg)
    {
        var item = BrimwellContext.Instance.GetShopItemByID(msg.item);
        Debugger.Assert(item != null, $"ControlCenter.Showmessage shop item not found {msg.item}");
        return item;
    }

    static void GainRewards(ShopItem item, int count, Msg msg)
    {
        foreach (var reward in item.rewards)
        {
            Gain(reward.itemId, (long)count * reward.count, msg);
        }
    }

    static void Gain(string itemId, long count, Msg msg)
    {
        if (count > 0)
        {
            Wallet.Gain(itemId, (int)Math.Min(count, Wallet.Infinite - 1), $"ControlCenter_{msg.idx}");
        }
    }
}
