namespace QorvModule.ZNPool;

/// <summary>The copies of one template, oldest first. One that its taker destroyed stays listed until the next clear.</summary>
public sealed class PoolInfo(string itemName, Func<SceneObject> template)
{
    readonly List<Recycler> pooledObjects = [];

    public string ItemName => itemName;

    public IReadOnlyList<Recycler> PooledObjects => pooledObjects;

    /// <summary>The tree that was built to see whether the template is poolable; it becomes the first copy.</summary>
    internal SceneObject? Sample { get; set; }

    /// <summary>Destroys the idle copies. True when no copy is left.</summary>
    public bool Clear() => ClearDownTo(0);

    /// <summary>As <see cref="Clear"/>, but spares as many copies as the warm-up list names for the item.</summary>
    public bool ClearWithoutWarmUpInfo() =>
        ClearDownTo(Pool.GetWarmUpInfosFromSetting().Find(info => info.itemName == itemName)?.count ?? 0);

    /// <summary>The oldest idle copy, or else a new one. It is not marked as taken yet: the manager hands it out.</summary>
    public SceneObject GetObject(string askedName) =>
        (pooledObjects.Find(static copy => copy.IsPrepared) ?? PoolManager.Instance.Instantiate(this, askedName)).Object;

    /// <summary>The new copy is not in the world yet.</summary>
    internal Recycler AddCopy(string askedName)
    {
        var tree = Sample ?? template();
        Sample = null;
        var copy = tree.GetOrAdd<Recycler>();
        copy.itemName = askedName;
        pooledObjects.Add(copy);
        return copy;
    }

    bool ClearDownTo(int keep)
    {
        var before = pooledObjects.Count;
        foreach (var copy in pooledObjects.ToArray())
        {
            if (pooledObjects.Count > keep && (copy.IsDestroyed || copy.State == RECYCLE_STATE.PREPARED))
            {
                pooledObjects.Remove(copy);
                copy.Object.Destroy();
            }
        }

        Debugger.Verbose($"PoolInfo.Clear :: {itemName} : ({before - pooledObjects.Count} / {before})");
        return pooledObjects.Count == 0;
    }
}
