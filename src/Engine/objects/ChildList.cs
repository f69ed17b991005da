namespace Engine;

/// <summary>An object's children in the order in which they were added. A loop over them may add and remove freely.</summary>
public sealed class ChildList(SceneObject owner) : IReadOnlyList<SceneObject>
{
    List<SceneObject>? items;
    SceneObject[]? snapshot;
    List<SceneObject>? drawOrder;
    bool drawOrderValid;

    public int Count => items?.Count ?? 0;

    internal SceneObject[] Snapshot => snapshot ??= items?.ToArray() ?? [];

    public SceneObject this[int index] => (items ?? [])[index];

    public void Add(SceneObject child) => child.SetParent(owner);

    public void Add(IEnumerable<SceneObject> children)
    {
        foreach (var child in children)
        {
            Add(child);
        }
    }

    /// <summary>Adds a widget by its component, which gets an object of its own if it has none yet.</summary>
    public void Add(Component widget) => Add(widget.Object);

    public ReadOnlySpan<SceneObject>.Enumerator GetEnumerator() => new ReadOnlySpan<SceneObject>(Snapshot).GetEnumerator();

    IEnumerator<SceneObject> IEnumerable<SceneObject>.GetEnumerator() => ((IEnumerable<SceneObject>)Snapshot).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => Snapshot.GetEnumerator();

    internal ReadOnlySpan<SceneObject> InDrawOrder()
    {
        if (items == null)
        {
            return [];
        }

        drawOrder ??= [];
        if (!drawOrderValid)
        {
            // An insertion sort: stable, free of allocation, and the list is nearly always in order already.
            drawOrder.Clear();
            foreach (var child in items)
            {
                var at = drawOrder.Count;
                while (at > 0 && drawOrder[at - 1].Order > child.Order)
                {
                    at--;
                }

                drawOrder.Insert(at, child);
            }

            drawOrderValid = true;
        }

        return System.Runtime.InteropServices.CollectionsMarshal.AsSpan(drawOrder);
    }

    internal void Attach(SceneObject child)
    {
        (items ??= []).Add(child);
        snapshot = null;
        Invalidate();
    }

    internal void Detach(SceneObject child)
    {
        items?.Remove(child);
        snapshot = null;
        Invalidate();
    }

    internal void Invalidate() => drawOrderValid = false;
}
