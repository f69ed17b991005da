namespace QuibBloom;

/// <summary>Whoever takes the money for a shop item.</summary>
public interface IStoreService
{
    bool IsReachable { get; }

    /// <summary>Answers exactly once, on the main thread: true when the item was paid for.</summary>
    void RequestPayment(ShopItem item, Action<bool> onAnswer);
}
