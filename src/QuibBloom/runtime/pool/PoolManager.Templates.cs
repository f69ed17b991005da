namespace QorvModule.ZNPool;

// How an item's name finds its template and becomes a pool.
public sealed partial class PoolManager
{
    readonly Dictionary<string, Task<bool>> resourceAsyncLoadTasks = [];

    /// <summary>Makes sure of the item's pool. Looks in the settings' folder first, then for the bare name.</summary>
    public bool CheckTemplate(string itemName) =>
        Contains(itemName) || Register(Templates.Has(PathOf(itemName)) ? PathOf(itemName) : itemName);

    /// <summary>Looks in the settings' folder only. Requests for one template that overlap share one load.</summary>
    public async Task<bool> CheckTemplateAsync(string itemName)
    {
        if (Contains(itemName))
        {
            return true;
        }

        var path = PathOf(itemName);
        if (IsRequestedAsyncLoad(path))
        {
            return await WaitPrevAsyncRequest(path);
        }

        try
        {
            return await (resourceAsyncLoadTasks[path] = RequestAsyncLoad(path));
        }
        finally
        {
            resourceAsyncLoadTasks.Remove(path);
        }
    }

    public bool IsRequestedAsyncLoad(string path) => resourceAsyncLoadTasks.ContainsKey(path);

    public Task<bool> WaitPrevAsyncRequest(string path) =>
        resourceAsyncLoadTasks.GetValueOrDefault(path) ?? Task.FromResult(false);

    /// <summary>A template is code for the main thread, so its load spares the asking frame by taking the next.</summary>
    public async Task<bool> RequestAsyncLoad(string path)
    {
        await Frame.Next();
        return Register(path);
    }

    string PathOf(string itemName) => PoolSetting.templatePath == "" ? itemName : $"{PoolSetting.templatePath}/{itemName}";

    PoolInfo? Find(string itemName) => PoolOf(itemName, CheckTemplate(itemName));

    // Asked twice, because a change of scene may have dropped the new and empty pool before its asker went on.
    async Task<PoolInfo?> FindAsync(string itemName) =>
        PoolOf(itemName, await CheckTemplateAsync(itemName) && CheckTemplate(itemName));

    PoolInfo? PoolOf(string itemName, bool hasTemplate)
    {
        var pool = hasTemplate ? GetPool(itemName) : null;
        if (pool == null)
        {
            Debugger.Assert(false, "Can't find item - " + itemName);
        }

        return pool;
    }

    /// <summary>The pool gets the template's own name, without its folders.</summary>
    bool Register(string path)
    {
        if (!Templates.Has(path))
        {
            Debugger.Assert(false, path + " is not located");
            return false;
        }

        var sample = Templates.Build(path);
        if (sample.Get<Recycler>() == null)
        {
            Debugger.Assert(false, sample.Name + " has not 'ZNRecycler'");
            return false;
        }

        poolInfos.TryAdd(sample.Name, new PoolInfo(sample.Name, () => Templates.Build(path)) { Sample = sample });
        return true;
    }
}
