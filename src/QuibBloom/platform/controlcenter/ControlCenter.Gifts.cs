using System.Globalization;

namespace Zintra;

public static partial class ControlCenter
{
    const string Where = "notification";

    // The server chooses the ids; without a prefix one could name any other stored value.
    const string UsedKeyPrefix = "ControlCenter_used_";

    public static bool IsUsed(Msg msg) => Preferences.HasKey(UsedKeyPrefix + msg.idx);

    /// <summary>
    /// Grants the gift, if there is one, and marks the message as used, both in one save. A gift that comes before the wallet
    /// waits for it. One that this version cannot grant is settled without; only an amount of 0 stays on offer.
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

    public static void GainInventoryItem(Msg msg, int count) => Gain(msg, SentGift.FromInventory, count);

    public static void GainShopItem(Msg msg, int count) => Gain(msg, SentGift.FromShop, count);

    /// <returns>True when the item stands for a shop item, whose rewards have been granted in its place.</returns>
    public static bool HandlePackageItem(InventoryItem? item, int count, Msg? msg)
    {
        Debugger.Assert(item != null, "ControlCenter.HandlePackageItem item is null");
        Debugger.Assert(count > 0, "ControlCenter.HandlePackageItem count is zero or minus");
        Debugger.Assert(msg != null, "ControlCenter.HandlePackageItem msg is null");
        var contents = item != null && msg != null && count > 0 ? SentGift.Unpack(item, count) : null;
        contents?.Pay(Where, ReasonOf(msg!));
        return contents != null;
    }

    static async Task UseWhenReady(Msg msg)
    {
        if (msg.IsGift && !SentGift.CanPay)
        {
            await Frame.Until(() => SentGift.CanPay);
        }

        // Pushed messages may share an id, so having used one says nothing about the next.
        if (!msg.IsPush && IsUsed(msg))
        {
            return;
        }

        var amount = msg.IsGift ? ReadAmount(msg, "UseMessage") : null;
        if (amount <= 0)
        {
            return;
        }

        // The mark first: whatever may fail behind it, nothing is paid twice.
        Preferences.SetInt(UsedKeyPrefix + msg.idx, 1);
        Preferences.Save();
        if (amount is { } count)
        {
            Gain(msg, msg.source, count);
        }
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

    static void Gain(Msg msg, string? source, int count) => Find(msg, source, count)?.Pay(Where, ReasonOf(msg));

    static string ReasonOf(Msg msg) => $"ControlCenter_{msg.idx}";

    static SentGift? Find(Msg msg, string? source, int count)
    {
        var gift = msg.item == GameMoney
            ? SentGift.Find(SentGift.FromInventory, ItemId.Coin, count)
            : SentGift.Find(source, msg.item, count);
        Debugger.Assert(gift != null, $"ControlCenter: no item '{msg.item}' in '{source}'");
        return gift;
    }
}
