namespace QuibBloom;

/// <summary>Whoever takes the money for a shop item.</summary>
public interface IStoreService
{
    bool IsReachable { get; }

    /// <summary>
    /// Answers exactly once, on the main thread: true when the item was paid for. Right before it charges, it asks
    /// <see cref="SeasonPass.IsWorthBuying"/> once more.
    /// </summary>
    void RequestPayment(ShopItem item, Action<bool> onAnswer);
}
