namespace QuibBloom;

/// <summary>The desktop has no payment service, so this one only asks, and says that it charges nothing.</summary>
public sealed class LocalTestStore : IStoreService
{
    public bool IsReachable => true;

    // The question may stand open until the item's season is over.
    public void RequestPayment(ShopItem item, Action<bool> onAnswer) => NativeInterface.SystemAlert(
        item.name, $"{item.GetPriceString()}\nTest purchase: nothing is charged", "Buy", "Cancel",
        isConfirmed => onAnswer(isConfirmed && SeasonPass.IsWorthBuying(item)));
}
