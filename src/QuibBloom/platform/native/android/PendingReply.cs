namespace QorvPlatform;

/// <summary>The one callback of a kind that waits for the plugin's reply, which may come on any thread.</summary>
internal sealed class PendingReply<T>
{
    Action<T>? callback;

    public bool IsWaiting => callback != null;

    /// <summary>Replaces the waiting callback and makes the request. A request that fails leaves nothing waiting.</summary>
    public void Request(Action<T>? onReply, Action request)
    {
        callback = onReply;
        try
        {
            request();
        }
        catch
        {
            callback = null;
            throw;
        }
    }

    /// <summary>Cleared before it is called, so that the callback may make the next request.</summary>
    public void Deliver(T reply) => Interlocked.Exchange(ref callback, null)?.Invoke(reply);
}
