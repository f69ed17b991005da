/*
 * Keeps the components in an array that is replaced, never changed in place, so a running loop
 * finishes over the old one.
 */
namespace Engine;

/// <summary>The components of one object.</summary>
public sealed class ComponentList(SceneObject owner) : IEnumerable<Component>
{
    internal Component[] Snapshot { get; private set; } = [];

    public void Add(Component component)
    {
        // Listed first, because AttachTo runs hooks that may already search this list.
        Snapshot = [.. Snapshot, component];
        component.AttachTo(owner);
    }

    public IEnumerator<Component> GetEnumerator() => ((IEnumerable<Component>)Snapshot).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    internal void Remove(Component component) => Snapshot = Array.FindAll(Snapshot, other => other != component);
}
