namespace Engine;

/// <summary>
/// A named node of the world's tree. It is inert until it hangs under <see cref="World.Root"/>,
/// so a whole screen can be written as one nested initialiser and wakes complete.
/// </summary>
public partial class SceneObject
{
    static int lastId;

    bool active = true;

    public SceneObject(string? name = null)
    {
        Name = name ?? GetType().Name;
        Children = new ChildList(this);
        Components = new ComponentList(this);
    }

    public int Id { get; } = Interlocked.Increment(ref lastId);
    public string Name { get; set; }
    public SceneObject? Parent { get; private set; }
    public ChildList Children { get; }
    public ComponentList Components { get; }
    public bool IsDestroyed { get; private set; }

    /// <summary>
    /// What this and all below it is about, where one object serves for several things or one thing gets a new object: a row's
    /// item, a question's step. It tells a <see cref="SecondClick"/> what has changed under it.
    /// </summary>
    public object? Subject { get; set; }

    /// <summary>Active itself, with all its ancestors, and part of the world.</summary>
    public bool ActiveInHierarchy { get; private protected set; }

    public bool Active
    {
        get => active;
        set
        {
            active = value;
            RefreshActivity();
        }
    }

    public T Add<T>(T child) where T : SceneObject
    {
        child.SetParent(this);
        return child;
    }

    /// <summary>Moves this to the end of another object's children; null means the world's root.</summary>
    public void SetParent(SceneObject? parent, bool keepWorldPlacement = false)
    {
        parent ??= World.Root;
        if (IsDestroyed || parent == Parent)
        {
            return;
        }

        if (parent.IsUnder(this))
        {
            throw new InvalidOperationException($"'{Name}' cannot be put under itself.");
        }

        var placement = keepWorldPlacement ? WorldMatrix : default;
        Parent?.Children.Detach(this);
        Parent = parent;
        parent.Children.Attach(this);
        if (keepWorldPlacement)
        {
            PlaceAt(placement);
        }

        RefreshActivity();
    }

    /// <summary>True for the object itself too.</summary>
    public bool IsUnder(SceneObject ancestor)
    {
        for (var node = this; node != null; node = node.Parent)
        {
            if (node == ancestor)
            {
                return true;
            }
        }

        return false;
    }

    public void Destroy()
    {
        if (IsDestroyed)
        {
            return;
        }

        IsDestroyed = true;
        RefreshActivity();
        DestroyChildren();
        foreach (var component in Components.Snapshot)
        {
            component.Destroy();
        }

        Parent?.Children.Detach(this);
        Parent = null;
    }

    /// <summary>Destroys this at the end of the first frame after the delay; with no delay, of this frame.</summary>
    public void DestroyLater(float seconds = 0) => World.Doom(this, seconds);

    public void DestroyChildren()
    {
        foreach (var child in Children.Snapshot)
        {
            if (child.Parent == this)
            {
                child.Destroy();
            }
        }
    }

    public override string ToString() => Parent?.Parent == null ? Name : $"{Parent}/{Name}";

    void RefreshActivity()
    {
        if (MarkActivity())
        {
            TellActivity();
        }
    }

    // Two passes, so that a waking component already finds its whole subtree active and can start routines there.
    bool MarkActivity()
    {
        var now = active && !IsDestroyed && (Parent?.ActiveInHierarchy ?? this == World.Root);
        if (now == ActiveInHierarchy)
        {
            return false;
        }

        ActiveInHierarchy = now;
        foreach (var child in Children.Snapshot)
        {
            child.MarkActivity();
        }

        return true;
    }

    // Children first: a screen's Awake may use the widgets that it is made of.
    void TellActivity()
    {
        foreach (var child in Children.Snapshot)
        {
            if (child.active)
            {
                child.TellActivity();
            }
        }

        foreach (var component in Components.Snapshot)
        {
            component.Refresh();
        }
    }
}
