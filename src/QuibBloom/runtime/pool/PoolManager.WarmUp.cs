namespace QorvModule.ZNPool;

// Copies that are made before play asks for them.
public sealed partial class PoolManager
{
    const double WarmUpSliceSeconds = 0.034;

    /// <summary>Tops the pool up to <paramref name="count"/> copies, counting those in use.</summary>
    public void WarmUpItem(string itemName, int count) => TopUp(Find(itemName), itemName, count);

    /// <inheritdoc cref="WarmUpItem"/>
    public async Task WarmUpItemAsync(string itemName, int count) => TopUp(await FindAsync(itemName), itemName, count);

    /// <summary>Makes one more copy, whatever the pool holds.</summary>
    public async Task WarmUpItemAsyncIndividually(string itemName)
    {
        if (await FindAsync(itemName) is { } pool)
        {
            WarmUpPoolInfo(pool, itemName);
        }
    }

    /// <summary>Adds each entry's copies on top of what the pools hold.</summary>
    public async Task WarmUpByRecordAsync(
        IReadOnlyList<PoolSetting.WarmUpInfo> warmUpInfos, IProgress<(int done, int total)>? progress)
    {
        var total = warmUpInfos.Sum(info => info.count);
        var done = 0;
        var sliceStart = Time.RealSinceStart;
        progress?.Report((done, total));
        foreach (var (itemName, count) in warmUpInfos)
        {
            for (var i = 0; i < count; i++)
            {
                await WarmUpItemAsyncIndividually(itemName);
                progress?.Report((++done, total));
                if (Time.RealSinceStart - sliceStart >= WarmUpSliceSeconds)
                {
                    await Frame.Next();
                    sliceStart = Time.RealSinceStart;
                }
            }
        }
    }

    public void WarmUpPoolInfo(PoolInfo pool, string itemName)
    {
        var copy = pool.AddCopy(itemName);
        copy.Object.Name = itemName;

        // Released first, so that it does not wake and play its entrance to nobody.
        copy.Release();
        Object.Add(copy.Object);
        Listeners.ForEach(listener => listener.OnInstantiate(itemName, InstantiateReason.WarmUp));
    }

    void TopUp(PoolInfo? pool, string itemName, int count)
    {
        while (pool?.PooledObjects.Count < count)
        {
            WarmUpPoolInfo(pool, itemName);
        }
    }
}
