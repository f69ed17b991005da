/*
 * Keeps pools by item name and moves copies through a cycle: PREPARED when idle, OCCUPIED once
 * HandOut gives one out, ABANDONED when it comes back, and PREPARED again after Park. Requests
 * find or register the pool first, then take an idle copy or make one through Instantiate. Abandon
 * leaves the parking to a later Update by way of prepareQueue, while AbandonImmediate parks at
 * once. Listeners hear of creation, handing out, return and clearing before the call ends.
 */
using QorvModule.Pelvane;

namespace QorvModule.ZNPool;

/// <summary>Owns every pool and the idle copies. The game calls <see cref="Pool"/>.</summary>
public sealed partial class PoolManager : SingletonComponent<PoolManager>
{
    const string CloneSuffix = "(Clone)";

    readonly Dictionary<string, PoolInfo> poolInfos = new(StringComparer.OrdinalIgnoreCase);
    /// <summary>
    /// Entries are in frame order because Abandon stamps them with the current frame, so Update can
    /// stop at the first one that is too young.
    /// </summary>
    readonly Queue<(Recycler Copy, int Frame)> prepareQueue = [];

    public SubjectManager SubjectManager { get; } = new();

    public IPoolRecorder? Recorder { get; private set; }

    /// <summary>
    /// Loaded on first use and then kept; Init reads it, and so do the path lookup and the
    /// warm-up-sparing clear.
    /// </summary>
    public PoolSetting PoolSetting => field ??= LoadSetting();

    public IReadOnlyDictionary<string, PoolInfo> PoolInfos => poolInfos;

    IEnumerable<IPoolEvent> Listeners => SubjectManager.GetSubject<IPoolEvent>();

    public bool Contains(string itemName) => poolInfos.ContainsKey(itemName);

    public PoolInfo? GetPool(string itemName) => poolInfos.GetValueOrDefault(itemName);

    public SceneObject? GetItem(string itemName, SceneObject? parent) => HandOut(Find(itemName), itemName, parent);

    public async Task<SceneObject?> GetItemAsync(string itemName, SceneObject? parent)
    {
        var pool = await FindAsync(itemName);

        // Under a parent that went away during the load, the copy would be lost to the pool for good.
        return parent is { IsDestroyed: true } ? null : HandOut(pool, itemName, parent);
    }

    public void Abandon(Recycler copy)
    {
        // ABANDONED keeps the copy out of GetObject's search for an idle one until Update parks
        // it.
        copy.State = RECYCLE_STATE.ABANDONED;
        prepareQueue.Enqueue((copy, Time.FrameCount));
        copy.Release();
        Announce(copy);
    }

    public void AbandonImmediate(Recycler copy)
    {
        copy.State = RECYCLE_STATE.ABANDONED;
        // Released before parking, so the copy is already inactive when it becomes PREPARED and
        // the next request can find it.
        copy.Release();
        Park(copy);
        Announce(copy);
    }

    public bool RegisterPool(string itemName, Func<SceneObject>? mold)
    {
        if (Contains(itemName))
        {
            Debugger.Verbose($"The object {itemName} is Already registered.");
            return false;
        }

        Debugger.Assert(mold != null, "A registered template must not be empty.");
        // The mold is not run here; AddCopy runs it for the first copy and adds a Recycler if the
        // tree has none.
        return mold != null && poolInfos.TryAdd(itemName, new PoolInfo(itemName, mold));
    }

    /// <summary>False when the pool stays because some of its copies do.</summary>
    public bool UnregisterPool(string itemName, bool withoutWarmUpInfo)
    {
        if (GetPool(itemName) is { } pool)
        {
            // Clearing comes first and its result decides the removal: with three idle copies and
            // one in use, the three are destroyed, one stays listed, and the pool remains
            // registered.
            return ClearPooledObjects(pool, withoutWarmUpInfo) && poolInfos.Remove(itemName);
        }

        Debugger.Verbose($"The object {itemName} is Already unregistered.");
        return false;
    }

    public void Clear(bool withoutWarmUpInfo) => ClearEach(pool => UnregisterPool(pool.ItemName, withoutWarmUpInfo));

    public void ClearPool(bool withoutWarmUpInfo) => ClearEach(pool => ClearPooledObjects(pool, withoutWarmUpInfo));

    /// <summary>The live copies of an item, or of all items when the name is null.</summary>
    public IEnumerable<Recycler> GetTargets(string? itemName) =>
        (itemName == null ? poolInfos.Values.SelectMany(pool => pool.PooledObjects) : GetPool(itemName)?.PooledObjects ?? [])
        .Where(copy => !copy.IsDestroyed);

    protected override void Init()
    {
        foreach (var template in PoolSetting.templates)
        {
            if (!string.IsNullOrEmpty(template))
            {
                Register(template);
            }
        }

        // Recorder stays null unless the record mode is switched on; the second key only chooses
        // which recorder is made.
        if (Configuration.Get(Pool.RecordModeToDeviceKey, false))
        {
            Recorder = Configuration.Get(Pool.RecordSimpleModeKey, false) ? new PoolSimpleRecorder() : new PoolRecorder();
            SubjectManager.SubscribeSubjects(Recorder);
        }
    }

    // A copy rests for the remainder of the frame in which it came back, because its last user may still be iterating over it.
    protected override void Update()
    {
        // A copy abandoned in frame 10 fails this test throughout frame 10 and is parked in frame
        // 11 at the earliest.
        while (prepareQueue.TryPeek(out var next) && next.Frame < Time.FrameCount)
        {
            var copy = prepareQueue.Dequeue().Copy;
            if (copy.IsDestroyed)
            {
                Debugger.Warning("There is a null in prepareQueue ! Please check the life cycle of Pool !");
            }
            else if (copy.State == RECYCLE_STATE.ABANDONED)
            {
                // A queued copy in another state may have been parked by AbandonImmediate and
                // taken again since, so parking it here would pull it away from its new user.
                Park(copy);
            }
        }
    }

    static PoolSetting LoadSetting()
    {
        var found = new JsonTextAssetLoader<PoolSetting>(PoolSetting.AssetName, new()).TryLoad(out var setting);
        Debugger.Assert(found, $"The pool's settings are missing: create assets/settings/{PoolSetting.AssetName}.json.");
        return setting;
    }

    SceneObject? HandOut(PoolInfo? pool, string itemName, SceneObject? parent)
    {
        if (pool == null)
        {
            return null;
        }

        var copy = pool.GetObject(itemName).Get<Recycler>()!;
        // Marked before Reset wakes it, so that a request made by the waking code cannot receive
        // this same copy.
        copy.State = RECYCLE_STATE.OCCUPIED;
        if (parent != null)
        {
            // Without a parent, a reused copy stays under the manager's object, where Park put it.
            copy.Object.SetParent(parent, keepWorldPlacement: true);
        }

        copy.Reset();
        foreach (var listener in Listeners)
        {
            listener.OnGetItem(itemName);
        }

        return copy.Object;
    }

    /// <summary>
    /// Called by GetObject when no copy is idle. The new copy keeps its initial PREPARED state
    /// until HandOut marks it, and OnInstantiate therefore precedes OnGetItem.
    /// </summary>
    internal Recycler Instantiate(PoolInfo pool, string itemName)
    {
        Debugger.Debug($"<color=orange>GetObject:Instantiate: {pool.ItemName}, {pool.PooledObjects.Count}</color>");
        var copy = pool.AddCopy(itemName);

        // Renamed after it has woken: a class that serves several templates tells them apart by the name.
        World.Add(copy.Object).Name += CloneSuffix;
        Listeners.ForEach(listener => listener.OnInstantiate(itemName, InstantiateReason.GetItem));
        return copy;
    }

    void Park(Recycler copy)
    {
        // Under the manager's object, an idle copy no longer shares the fate of its last user's
        // parent.
        copy.Object.SetParent(Object, keepWorldPlacement: true);
        copy.State = RECYCLE_STATE.PREPARED;
    }

    void Announce(Recycler abandoned)
    {
        // AddCopy stores the asked name, so this serves a Recycler that got none: "Coin(Clone)" is
        // reported as "Coin".
        if (abandoned.itemName == "")
        {
            abandoned.itemName = abandoned.Object.Name.Replace(CloneSuffix, "");
        }

        foreach (var listener in Listeners)
        {
            listener.OnAbandon(abandoned.itemName);
        }
    }

    static bool ClearPooledObjects(PoolInfo pool, bool withoutWarmUpInfo) =>
        withoutWarmUpInfo ? pool.ClearWithoutWarmUpInfo() : pool.Clear();

    void ClearEach(Action<PoolInfo> clear)
    {
        Listeners.ForEach(listener => listener.OnBeforeClearPool());
        // Runs over a snapshot, since UnregisterPool removes entries from poolInfos along the way.
        poolInfos.Values.ToList().ForEach(clear);
        Listeners.ForEach(listener => listener.OnClearPool());
    }
}
