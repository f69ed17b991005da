namespace QorvModule.ResourceCacheSystem;

/// <summary>Assets of one kind by their exact names. Of two with one name the first stays.</summary>
sealed class NamedCache<T>(string kind, Func<T, string> nameOf) where T : class
{
    readonly Dictionary<string, T> entries = [];

    public void Add(IEnumerable<T> assets) => assets.ForEach(asset => entries.TryAdd(nameOf(asset), asset));

    public void Remove(IEnumerable<T> assets) => assets.ForEach(asset => entries.Remove(nameOf(asset)));

    public T? Get(string name)
    {
        if (!entries.TryGetValue(name, out var found))
        {
            EngineLog.Error($"<color=red>CANNOT FIND {kind}: {name}</color>");
        }

        return found;
    }
}
