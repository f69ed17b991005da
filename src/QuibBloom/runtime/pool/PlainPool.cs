using System.Collections.Concurrent;

namespace Rusket;

/// <summary>An object that is told when its pool hands it out and when it comes back.</summary>
public interface IPoolable
{
    void OnPrepared();

    void OnAbandoned();
}

/// <summary>A pool whose element type the caller need not know.</summary>
public interface IPool
{
    void Abandon(object used);
}

/// <summary>Idle plain objects of one type, for any thread. Scene objects are pooled by name in <c>Pool</c>.</summary>
public class Pool<T> : IPool where T : IPoolable, new()
{
    readonly ConcurrentBag<T> reserved = [];

    public Pool()
    {
    }

    public Pool(int capacity) => Reserve(capacity);

    public void Reserve(int capacity)
    {
        while (reserved.Count < capacity)
        {
            reserved.Add(Create());
        }
    }

    public T Get()
    {
        if (!reserved.TryTake(out var idle))
        {
            return Create();
        }

        idle.OnPrepared();
        return idle;
    }

    public void Abandon(T used)
    {
        used.OnAbandoned();
        reserved.Add(used);
    }

    public virtual void Abandon(object used)
    {
        if (used is T own)
        {
            Abandon(own);
        }
    }

    public virtual T Create()
    {
        var created = new T();
        created.OnPrepared();
        return created;
    }

    public void Clear() => reserved.Clear();
}
