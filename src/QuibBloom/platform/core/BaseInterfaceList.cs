namespace QorvPlatform;

/// <summary>An ordered list of implementations that are all told the same thing.</summary>
public class BaseInterfaceList<T>
{
    protected readonly List<T> list = [];

    public void Add(T newItem) => list.Add(newItem);

    public void Remove(T item) => list.Remove(item);

    public void Traverse(Action<T> updateZone) => list.ForEach(updateZone);

    public void Traverse<T1>(Action<T, T1> updateZone, T1 p1) => Traverse(item => updateZone(item, p1));

    public void Traverse<T1, T2>(Action<T, T1, T2> updateZone, T1 p1, T2 p2) => Traverse(item => updateZone(item, p1, p2));
}
