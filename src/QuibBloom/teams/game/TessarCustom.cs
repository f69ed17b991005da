using QorvPlatform.Tessar;
using TeamSceneHandler = QorvPlatform.Tessar.Ui.TeamSceneHandler;

namespace QuibBloom;

/// <summary>This game's terms for teams: when they open, what one costs, and what lives given and got are worth.</summary>
public sealed class TessarCustom : Tessar
{
    public const int UnlockLevel = 23;
    public const int TeamCreatePrice = 35;

    const string Where = "team";
    const int LongestName = 24;
    const string HeldPriceKey = "HeldTeamPrice";

    /// <summary>It goes with the wallet that lacks the coins: another has not paid them, and gets none back.</summary>
    internal static AccountMark HeldPrice { get; } =
        new(HeldPriceKey, () => Preferences.GetInt(HeldPriceKey), coins => Preferences.SetInt(HeldPriceKey, coins));

    public override bool IsTeamPriceHeld => HeldPrice.Count > 0;

    /// <summary>The team may be read before a panel has opened, and must not be told of a beginner then.</summary>
    public override int Level
    {
        get => TeamSceneHandler.MyLevel > 0 ? TeamSceneHandler.MyLevel : DataContainer<Data.Root>.Data.ClearLevelCount();
        protected internal set => TeamSceneHandler.MyLevel = value;
    }

    public override bool IsOpen => TeamSceneHandler.MyLevel >= UnlockLevel;

    public override int AccountReturns => MirrowenHelper.Takeovers;

    public override bool BeforeCreateMyTeam(out string failMessage)
    {
        var canPay = IsTeamPriceHeld || Wallet.GetItemCount(ItemId.Coin) >= TeamCreatePrice;
        failMessage = canPay ? "" : "Insufficient coins!\nRequired more coins to\ncreate your team.";
        return canPay;
    }

    public override void AfterCreateMyTeam(Team team)
    {
        if (!IsTeamPriceHeld)
        {
            TakeTeamPrice();
        }

        SetHeldPrice(0);
    }

    public override void HoldTeamPrice() => SetHeldPrice(TakeTeamPrice());

    public override void ReturnTeamPrice()
    {
        var price = HeldPrice.Count;
        SetHeldPrice(0);
        Payout.Pay(ItemId.Coin, price, Where);
        BrimwellLogger.InventoryLog(BrimwellStatus.EARN, Where, ItemId.Coin, price);
    }

    public override void AfterReceiveHeart(string? senderName)
    {
        HeartPostOffice.Add(1);
        MessageBoxAnim.Show($"[{PlayerText.Quote(senderName, LongestName)}] has accept\nyour heart reqeust.\nCheck Inbox.");
    }

    public override async Task<bool> IsAccountStillHere()
    {
        // Before device and account have been brought together, nobody knows who had it last.
        await Frame.Until(() => MirrowenHelper.HasAccount);
        return await CloudStartup.IsAccountStillHere();
    }

    public override void AfterSendHeart()
    {
        Payout.Pay(ItemId.Coin, 1, Where);
        BrimwellLogger.InventoryLog(BrimwellStatus.EARN, Where, ItemId.Coin, 1);
        MessageBoxAnim.Show("1 Coin has arrived.\nThanks for your help.");
    }

    public override string GetTeamCreatePriceText() => $"Create <sprite=0>{TeamCreatePrice}";

    public override string GetUnlockText() => $"Reach <color=yellow>Level {UnlockLevel}</color> to unlock";

    public override string GetMemberJoinedSystemMessage(string? userName) => $"{userName} joined the guild!";

    public override string GetMemberLeftSystemMessage(string? userName) => $"{userName} has left the guild!";

    public override string GetJoinRequestSystemMessage(string? userName) => $"{userName} wants to join the guild!";

    public override string GetMemberAcceptedSystemMessage(string? userName, string? allowUserName) =>
        $"{userName} was accepted to the guild by {allowUserName}!";

    /// <returns>What the wallet has less.</returns>
    static int TakeTeamPrice()
    {
        var coins = Wallet.GetItemCount(ItemId.Coin);
        Wallet.Use(ItemId.Coin, TeamCreatePrice, Where);
        BrimwellLogger.InventoryLog(BrimwellStatus.USE, Where, ItemId.Coin, TeamCreatePrice);
        return coins - Wallet.GetItemCount(ItemId.Coin);
    }

    static void SetHeldPrice(int coins)
    {
        HeldPrice.Count = coins;
        AccountMarks.Store();
        Wallet.Save();
    }
}
