namespace QuibBloom;

/// <summary>The part of <see cref="Pool"/> that the game's screens need.</summary>
public static class ZNPool
{
    public static bool Contains(string itemName) => Pool.Contains(itemName);

    public static void WarmUpItem(string itemName, int count) => Pool.WarmUpItem(itemName, count);

    public static SceneObject? GetItem(string itemName, SceneObject? parent = null) => Pool.GetItem(itemName, parent);

    public static T? GetItem<T>(string itemName, SceneObject? parent = null) where T : class => Pool.GetItem<T>(itemName, parent);

    public static List<SceneObject> GetUsingItems(string? itemName = null) => Pool.GetUsingItems(itemName);

    public static List<SceneObject> GetUsingItems<T>(string? itemName = null) where T : class => Pool.GetUsingItems<T>(itemName);

    public static void Abandon(SceneObject go) => Pool.Abandon(go);

    public static void Clear() => Pool.Clear();
}

/// <summary>The name by which the users of <see cref="ZNPool"/> know <see cref="Recycler"/>.</summary>
public class ZNRecycler : Recycler;

/// <summary>The states of a pooled copy as plain numbers, for callers that keep them so.</summary>
public static class RECYCLE_STATE
{
    public const int ABANDONED = (int)QorvModule.ZNPool.RECYCLE_STATE.ABANDONED;
    public const int PREPARED = (int)QorvModule.ZNPool.RECYCLE_STATE.PREPARED;
    public const int OCCUPIED = (int)QorvModule.ZNPool.RECYCLE_STATE.OCCUPIED;
}
