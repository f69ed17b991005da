namespace QuibBloom;

public sealed partial class Director
{
    public const int ChristmasPassHearts = 3;

    const string InfiniteHeartName = "infinite_heart";

    /// <summary>Gifts and notices from the control centre that wait to be shown.</summary>
    public static List<ControlCenter.Msg> pushMessages { get; } = [];

    /// <summary>The lives that the Christmas pass adds to the maximum.</summary>
    public static int GetAdditionalMaxHeart() =>
        SeasonPass.InSeason() && SeasonPass.IsChristmas && SeasonPass.BoughtPremium ? ChristmasPassHearts : 0;

    static void OnMessageArrived(ControlCenter.Msg msg)
    {
        // Every return to the game fetches the unused messages again.
        if (msg.IsPush || !pushMessages.Exists(waiting => !waiting.IsPush && waiting.idx == msg.idx))
        {
            pushMessages.Add(msg);
        }
    }

    static void OnChangedItem(InventoryItem item, int change)
    {
        // Only a real gain pays out: a wallet that loads reports its old holdings too, with a change of 0.
        if (change > 0)
        {
            Redeem(item, change);
        }
        else if (change < 0 && item.id == ItemId.Coin)
        {
            CommonTool.HasUsedCoin = true;
        }

        if (IsInitialized && (item.id == ItemId.AdFree || Brimwell.IsRich))
        {
            ApplyBanner();
        }

        // Only the map follows it, and only as the current scene: a booster used in play moves no level.
        Scene.AfterSync();
    }

    static void Redeem(InventoryItem item, int count)
    {
        if (item.id == ItemId.PremiumPass && SeasonPass.Current != null)
        {
            SeasonPass.BoughtPremium = true;
            SeasonPass.Refresh();
        }
        else if (item.id == ItemId.PiggyBankControl)
        {
            PiggyBank.SavedCoinCount = 0;
            Wallet.Gain(ItemId.Coin, PiggyBank.MaxCoinCount, BrimwellWhere.BANK);
            BrimwellLogger.InventoryLog(BrimwellStatus.EARN, BrimwellWhere.BANK, ItemId.Coin, PiggyBank.MaxCoinCount);
        }
        else if (item.name == InfiniteHeartName)
        {
            Payout.Pay(ItemId.InfiniteMinutes, count);
        }
    }
}
