namespace Engine;

// The type asked for may be a component, a kind of scene object or an interface of either.
public partial class SceneObject
{
    public T AddComponent<T>() where T : Component, new() => AddComponent(new T());

    public T AddComponent<T>(T component) where T : Component
    {
        Components.Add(component);
        return component;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? AddComponent<T>();

    public T? Get<T>() where T : class
    {
        foreach (var component in Components.Snapshot)
        {
            if (component is T match)
            {
                return match;
            }
        }

        return this as T;
    }

    public T? GetInParents<T>() where T : class => Get<T>() ?? Parent?.GetInParents<T>();

    public T? GetInChildren<T>(bool includeInactive = false) where T : class => GetAll<T>(includeInactive).FirstOrDefault();

    /// <summary>Every match on this object and below it.</summary>
    public IEnumerable<T> GetAll<T>(bool includeInactive = false) where T : class =>
        Tree(includeInactive).SelectMany(node => node.Components.Prepend<object>(node)).OfType<T>();

    /// <summary>The first object of that name at any depth below this one, active or not.</summary>
    public SceneObject? Find(string name) => Tree(includeInactive: true).Skip(1).FirstOrDefault(node => node.Name == name);

    /// <summary>This object and all below it, parents first.</summary>
    public IEnumerable<SceneObject> Tree(bool includeInactive = false)
    {
        var open = new Stack<SceneObject>([this]);
        while (open.TryPop(out var node))
        {
            yield return node;
            var children = node.Children.Snapshot;
            for (var i = children.Length - 1; i >= 0; i--)
            {
                if (includeInactive || children[i].Active)
                {
                    open.Push(children[i]);
                }
            }
        }
    }

    /// <summary>
    /// Calls the method of that name on each of this object's components that has one. The name is only a text, so it is an
    /// error when none has.
    /// </summary>
    public void Send(string method, object? argument = null)
    {
        if (!TrySend(method, argument))
        {
            EngineLog.Error($"Nothing on '{Name}' receives the message '{method}'.");
        }
    }

    /// <summary><see cref="Send"/> for a message that need not have a receiver. False when it had none.</summary>
    public bool TrySend(string method, object? argument = null)
    {
        var received = false;
        foreach (var component in Components.Snapshot)
        {
            received |= Messages.Deliver(component, method, argument);
        }

        return received;
    }

    /// <summary>Sends to this object and every active one below it, whether or not they have a receiver.</summary>
    public void Broadcast(string method, object? argument = null)
    {
        foreach (var node in Tree().ToList())
        {
            node.TrySend(method, argument);
        }
    }
}
