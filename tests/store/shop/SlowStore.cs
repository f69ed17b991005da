namespace Tests;

/// <summary>A payment service that answers when the test says so.</summary>
sealed class SlowStore : IStoreService
{
    readonly Queue<Action<bool>> waiting = [];

    public SlowStore() => Brimwell.Store = this;

    public bool IsReachable { get; init; } = true;

    public int Requests => waiting.Count;

    public void RequestPayment(ShopItem item, Action<bool> onAnswer) => waiting.Enqueue(onAnswer);

    public void Answer(bool isPaid) => waiting.Dequeue()(isPaid);
}
