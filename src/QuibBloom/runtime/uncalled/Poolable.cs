namespace Rusket;

/// <summary>Returns to its type's shared pool when it is disposed, or at the latest when it is lost.</summary>
public abstract class Poolable : IPoolable, IDisposable
{
    bool isDisposed;

    ~Poolable()
    {
        if (isDisposed)
        {
            return;
        }

        GC.ReRegisterForFinalize(this);
        Dispose();
    }

    public virtual void Dispose()
    {
        if (isDisposed)
        {
            return;
        }

        isDisposed = true;
        PoolHelper.Abandon(this);
    }

    public virtual void OnPrepared() => isDisposed = false;

    public virtual void OnAbandoned() => isDisposed = true;
}
