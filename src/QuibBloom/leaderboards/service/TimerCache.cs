namespace QorvPlatform.Strevik;

/// <summary>One fetched value that is fetched again, at a read, once it is too old or a refresh has been reserved.</summary>
/// <param name="expireTime">How long a value stays fresh.</param>
/// <param name="GetDataFunctionAsync">Gives null for a failure, which leaves the value and its age as they were.</param>
public sealed class TimerCache<T>(TimeSpan expireTime, Func<Task<T?>> GetDataFunctionAsync) where T : class
{
    DateTime updatedTime;

    public event Action<T>? OnUpdateCache;

    public T? CachedData { get; private set; }

    /// <summary>False while a refresh runs.</summary>
    public bool IsReady { get; private set; } = true;

    public bool IsReservedUpdate { get; private set; }

    public bool IsNeedUpdate => CachedData == null || Age > expireTime;

    public bool IsWillUpdate => IsNeedUpdate || IsReservedUpdate;

    static DateTime Now => Time.Clock.GetLocalNow().DateTime;

    TimeSpan Age => Now - (updatedTime = StoredDate.Limit(updatedTime, Now));

    public async Task<T?> GetDataAsync()
    {
        await UpdateCacheIfNeed();
        return CachedData;
    }

    /// <summary>A reader that comes during a refresh shares it, unless another has been reserved since it was sent.</summary>
    public async Task UpdateCacheIfNeed()
    {
        var isOutdated = !IsReady && IsReservedUpdate;
        await Freshen();
        if (isOutdated)
        {
            await Freshen();
        }
    }

    public void Update()
    {
        if (IsReady)
        {
            Refresh().Forget();
        }
    }

    public void ReserveUpdate() => IsReservedUpdate = true;

    Task Freshen()
    {
        if (IsWillUpdate)
        {
            Update();
        }

        return IsReady ? Task.CompletedTask : Frame.Until(() => IsReady);
    }

    async Task Refresh()
    {
        IsReservedUpdate = false;
        IsReady = false;
        try
        {
            if (await GetDataFunctionAsync() is { } data)
            {
                CachedData = data;
                EngineLog.Guard(OnUpdateCache, data);
                updatedTime = Now;
            }
        }
        finally
        {
            IsReady = true;
        }
    }
}
