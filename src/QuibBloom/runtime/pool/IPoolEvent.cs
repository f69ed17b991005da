using QorvModule.Pelvane;

namespace QorvModule.ZNPool;

/// <summary>Why the pool made a copy.</summary>
public enum InstantiateReason
{
    GetItem,
    WarmUp,
}

/// <summary>What a listener of the pool is told, before the operation returns.</summary>
public interface IPoolEvent : ISubjectEvent
{
    void OnInstantiate(string itemName, InstantiateReason reason) { }

    void OnGetItem(string itemName) { }

    void OnAbandon(string itemName) { }

    void OnClearPool() { }

    void OnBeforeClearPool() { }
}
