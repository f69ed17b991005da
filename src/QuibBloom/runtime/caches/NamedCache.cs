namespace QorvModule;

/// <summary>Assets of one kind by their exact names. Of two with one name the first stays.</summary>
sealed class NamedCache<T>(string kind, string assetName, Func<T, string> nameOf) where T : class
{
    Dictionary<string, T>? entries;

    public void Replace(IEnumerable<T> assets)
    {
        entries = null;
        Add(assets);
    }

    public void Add(IEnumerable<T> assets)
    {
        entries ??= [];
        assets.ForEach(asset => entries.TryAdd(nameOf(asset), asset));
    }

    public void Remove(IEnumerable<T> assets) => assets.ForEach(asset => entries?.Remove(nameOf(asset)));

    public T? Get(string name)
    {
        var found = entries?.GetValueOrDefault(name);
        if (entries == null)
        {
            ResourcesCacheHelper.ReportUninitialized(assetName);
        }
        else if (found == null)
        {
            EngineLog.Error($"<color=red>CANNOT FIND {kind}: {name}</color>");
        }

        return found;
    }
}
