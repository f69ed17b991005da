namespace QorvModule.ZNPool;

/// <summary>
/// Reusable copies of templates that carry a <see cref="Recycler"/>, by name in any letter case.
/// A copy keeps its world placement whenever the pool moves it, so its taker sets position and scale.
/// </summary>
public static class Pool
{
    public const string RecordModeToDeviceKey = "ZNPoolRecordModeToDevice";
    public const string RecordSimpleModeKey = "ZNPoolRecordSimpleMode";

    public enum ClearFlag
    {
        None,
        DontClear,
    }

    public static ClearFlag clearFlag;

    static PoolManager Manager => PoolManager.Instance;

    public static bool Contains(string itemName) => Manager.Contains(itemName);

    /// <summary>Pools whatever the mold makes; it need not carry a <see cref="Recycler"/>.</summary>
    public static bool RegisterPool(string itemName, Func<SceneObject>? mold) => Manager.RegisterPool(itemName, mold);

    public static bool UnregisterPool(string itemName) => Manager.UnregisterPool(itemName, withoutWarmUpInfo: false);

    /// <summary>An active copy, or null after a failed assertion when there is no such poolable template.</summary>
    public static SceneObject? GetItem(string itemName, SceneObject? parent = null) => Manager.GetItem(itemName, parent);

    public static T? GetItem<T>(string itemName, SceneObject? parent = null) where T : class =>
        GetItem(itemName, parent)?.Get<T>();

    public static Task<SceneObject?> GetItemAsync(string itemName, SceneObject? parent = null) =>
        Manager.GetItemAsync(itemName, parent);

    public static async Task<T?> GetItemAsync<T>(string itemName, SceneObject? parent = null) where T : class =>
        (await GetItemAsync(itemName, parent))?.Get<T>();

    /// <summary>Takes the copy back; it can be handed out again from the next frame on.</summary>
    public static void Abandon(SceneObject go)
    {
        if (RecyclerOf(go) is { } copy)
        {
            Manager.Abandon(copy);
        }
    }

    /// <summary>Takes the copy back; the very next request may get it.</summary>
    public static void AbandonImmediate(SceneObject go)
    {
        if (RecyclerOf(go) is { } copy)
        {
            Manager.AbandonImmediate(copy);
        }
    }

    public static bool IsOccupied(SceneObject go) => RecyclerOf(go)?.State == RECYCLE_STATE.OCCUPIED;

    public static List<SceneObject> GetUsingItems(string? itemName = null) =>
        [.. Manager.GetTargets(itemName).Where(copy => !copy.IsPrepared).Select(copy => copy.Object)];

    public static List<SceneObject> GetUsingItems<T>(string? itemName = null) where T : class =>
        GetUsingItems(itemName).FindAll(go => go.Get<T>() != null);

    public static int GetPreparedItemCount(string itemName)
    {
        Debugger.Assert(Contains(itemName), "");
        return Manager.GetTargets(itemName).Count(copy => copy.IsPrepared);
    }

    /// <summary>Destroys the idle copies and forgets the pools that are then empty.</summary>
    /// <param name="withoutWarmUpInfo">Spares as many copies of each item as the warm-up list names.</param>
    public static void Clear(bool force = false, bool withoutWarmUpInfo = false)
    {
        if (force || clearFlag != ClearFlag.DontClear)
        {
            Manager.Clear(withoutWarmUpInfo);
        }
    }

    /// <summary>Like <see cref="Clear"/>, but every pool stays registered.</summary>
    public static void ClearPool(bool force = false, bool withoutWarmUpInfo = false)
    {
        if (force || clearFlag != ClearFlag.DontClear)
        {
            Manager.ClearPool(withoutWarmUpInfo);
        }
    }

    public static void WarmUpItem(string itemName, int count) => Manager.WarmUpItem(itemName, count);

    public static List<PoolSetting.WarmUpInfo> GetWarmUpInfosFromSetting() => Manager.PoolSetting.warmUpInfos;

    /// <summary>Only an asset editor may change the shipped list; in the game this just makes sure of the manager.</summary>
    public static void SetWarmUpInfosEditorOnly(List<PoolSetting.WarmUpInfo>? warmUpInfos) => Manager.Idle();

    public static Task WarmUpByRecordAsync(
        IReadOnlyList<PoolSetting.WarmUpInfo> warmUpInfos, IProgress<(int done, int total)>? progress = null) =>
        Manager.WarmUpByRecordAsync(warmUpInfos, progress);

    public static IPoolRecorder? GetRecorder() => Manager.Recorder;

    public static void Subscribe(IPoolEvent listener) => Manager.SubjectManager.SubscribeSubjects(listener);

    public static void Unsubscribe(IPoolEvent listener) => Manager.SubjectManager.UnsubscribeSubjects(listener);

    // A copy that went down with its scene has lost its components; giving it back late is harmless.
    static Recycler? RecyclerOf(SceneObject go)
    {
        var copy = go.Get<Recycler>();
        if (copy == null && !go.IsDestroyed)
        {
            Debugger.Assert(false, go.Name + " is not 'ZNRecycler' item");
        }

        return copy;
    }
}
