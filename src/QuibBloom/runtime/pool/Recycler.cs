namespace QorvModule.ZNPool;

/// <summary>Where a pooled copy is in its round.</summary>
public enum RECYCLE_STATE
{
    ABANDONED,
    PREPARED,
    OCCUPIED,
}

/// <summary>Marks a template as poolable. A copy that must reset for its next use does so in <c>OnEnable</c>.</summary>
public class Recycler : Component
{
    public string itemName = "";

    public RECYCLE_STATE State { get; set; } = RECYCLE_STATE.PREPARED;

    public virtual bool IsRecyclable => !Object.Active;

    public bool IsPrepared => !IsDestroyed && State == RECYCLE_STATE.PREPARED && IsRecyclable;

    public virtual void Release() => Object.Active = false;

    public virtual void Reset() => Object.Active = true;
}
