namespace QorvModule;

// Templates are code, so there is no load to wait for: only a long warm-up list gives frames back.
public sealed partial class PoolManager
{
    const double WarmUpSliceSeconds = 0.034;

    /// <summary>Tops the pool up to <paramref name="count"/> copies, counting those in use.</summary>
    public void WarmUpItem(string itemName, int count)
    {
        if (Find(itemName) is not { } pool)
        {
            return;
        }

        while (pool.PooledObjects.Count < count)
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
                if (Find(itemName) is { } pool)
                {
                    WarmUpPoolInfo(pool, itemName);
                }

                progress?.Report((++done, total));
                if (Time.RealSinceStart - sliceStart >= WarmUpSliceSeconds)
                {
                    await Frame.Next();
                    sliceStart = Time.RealSinceStart;
                }
            }
        }
    }

    void WarmUpPoolInfo(PoolInfo pool, string itemName)
    {
        var copy = pool.AddCopy(itemName);
        copy.Object.Name = itemName;

        // Released first, so that it does not wake and play its entrance to nobody.
        copy.Release();
        Object.Add(copy.Object);
        Listeners.ForEach(listener => listener.OnInstantiate(itemName, InstantiateReason.WarmUp));
    }
}
