using System.Collections.Concurrent;

namespace Rusket;

/// <summary>One shared <see cref="Pool{T}"/> for each type.</summary>
public static class PoolHelper
{
    // A lost Poolable comes back on the finaliser's thread.
    static readonly ConcurrentDictionary<Type, IPool> pools = [];

    public static Pool<T> GetPool<T>() where T : IPoolable, new() => (Pool<T>)pools.GetOrAdd(typeof(T), _ => new Pool<T>());

    public static IPool? GetPool(Type type) => pools.GetValueOrDefault(type);

    public static T Get<T>() where T : IPoolable, new() => GetPool<T>().Get();

    public static void Reserve<T>(int capacity) where T : IPoolable, new() => GetPool<T>().Reserve(capacity);

    public static void Abandon(object? used)
    {
        if (used != null)
        {
            GetPool(used.GetType())?.Abandon(used);
        }
    }
}
