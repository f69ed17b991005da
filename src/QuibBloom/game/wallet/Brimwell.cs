namespace QuibBloom;

/// <summary>The store as screens see it: who counts as a payer, buying, and the game's own store page.</summary>
public static class Brimwell
{
    const string PaidElsewhereKey = "PaidOnAnotherDevice";

    public static bool IsRich => Payer.Count > 0 || HoldsNonConsumable() || Profile.IsIapWhale;

    public static IStoreService Store { get; set; } = new LocalTestStore();

    /// <summary>False on a desktop, which has no store app to hand an id to.</summary>
    public static bool HasStorePage =>
        ApplicationUtil.IsRuntimeGoogleStore || ApplicationUtil.IsRuntimeAmazonStore || ApplicationUtil.IsRuntimeAppleStore;

    public static bool IsPurchasing { get; private set; }

    /// <summary>Held by whoever has bought anything on any device. The count of purchases is this device's own.</summary>
    internal static AccountMark Payer { get; } = new(
        "payer",
        () => Platform.TotalPurchaseCount > 0 || Flag.IsSet(PaidElsewhereKey) ? 1 : 0,
        isPayer => Flag.Write(PaidElsewhereKey, isPayer > 0));

    /// <summary>
    /// Answers exactly once, true when the rewards are in the wallet and saved. An unknown item, a pass whose season is over
    /// and a second request while one runs get false. What the answer itself stores reaches the disk in the same transaction
    /// as the rewards.
    /// </summary>
    public static void Purchase(string shopItemId, Action<bool> onAnswer)
    {
        var item = BrimwellContext.Instance.GetShopItemByID(shopItemId);
        if (item is null || IsPurchasing || !SeasonPass.IsWorthBuying(item))
        {
            Debugger.Assert(item is not null, $"Brimwell.Purchase shop item '{shopItemId}' not found.");
            onAnswer(false);
            return;
        }

        IsPurchasing = true;
        Store.RequestPayment(item, paid =>
        {
            IsPurchasing = false;
            if (paid)
            {
                Grant(item);
            }

            onAnswer(paid);
        });
    }

    /// <param name="storeParam">Another app's id, or null for this game.</param>
    /// <param name="reviewPage">Opens the page on which the app is rated.</param>
    public static void OpenStore(string? storeParam = null, bool reviewPage = false)
    {
        var appId = storeParam ?? Application.Identifier;
        if (reviewPage)
        {
            NativeInterface.OpenReviewPage(appId);
        }
        else
        {
            NativeInterface.OpenStore(appId);
        }
    }

    static bool HoldsNonConsumable() =>
        Array.Exists(Catalogue.Instance.inventoryItems, item => item.isNonConsumable && Wallet.GetItemCount(item.id) > 0);

    static void Grant(ShopItem item)
    {
        // First, so that whoever hears of the new items already sees a payer.
        Platform.TotalPurchaseCount++;
        Platform.TotalPurchaseAmount += (int)Math.Round(item.PriceValue);
        Platform.LTV += (float)item.PriceValue;
        AccountMarks.Store();
        Payments.Make(() => Payout.Pay(item, Wallet.Purchase));
        (ActionEventManager.GetActionEvent("AEO_PURCHASE") as PriceEventBase)?.AddPrice((float)item.PriceValue);
    }
}
