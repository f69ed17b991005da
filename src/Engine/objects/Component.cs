namespace Engine;

/// <summary>
/// Behaviour on a scene object. The hooks come in this order: <see cref="Build"/> when it is attached, <see cref="Awake"/> and
/// <see cref="OnEnable"/> when the object is first active in the world, <see cref="Start"/> before its first update.
/// An exception in a hook is logged with its owner and stops nothing else.
/// </summary>
public abstract class Component
{
    SceneObject? owner;
    List<Routine>? routines;
    bool enabled = true;
    bool awake;
    bool started;

    /// <summary>The object that carries this. A component asked before it was attached gets one of its own.</summary>
    public SceneObject Object => owner ?? ObjectNamed(GetType().Name);

    public bool IsDestroyed { get; private set; }

    /// <summary>Enabled, on an object that is active in the world.</summary>
    public bool IsRunning { get; private set; }

    public bool Enabled
    {
        get => enabled;
        set
        {
            enabled = value;
            Refresh();
        }
    }

    internal bool IsListed { get; set; }

    /// <summary>Runs the routine's first step now and one more each frame, until it ends or the object goes inactive.</summary>
    public Routine StartRoutine(IEnumerator steps)
    {
        var routine = new Routine(steps, this);
        if (IsDestroyed || !Object.ActiveInHierarchy)
        {
            EngineLog.Warning($"A routine was not started because {this} is inactive.");
            routine.Stop();
            return routine;
        }

        routines ??= [];
        routines.RemoveAll(other => other.IsDone);
        routines.Add(routine);
        routine.Begin();
        return routine;
    }

    /// <summary>Runs the action after a wait in game time, unless the object has gone inactive by then.</summary>
    public Routine After(float seconds, Action action)
    {
        return StartRoutine(Steps());

        IEnumerator Steps()
        {
            yield return Wait.Seconds(seconds);
            action();
        }
    }

    public void StopAllRoutines()
    {
        while (routines is [.., var last])
        {
            routines.RemoveAt(routines.Count - 1);
            last.Stop();
        }
    }

    /// <summary>Takes this off its object; the object stays.</summary>
    public void Destroy()
    {
        if (IsDestroyed)
        {
            return;
        }

        IsDestroyed = true;
        Refresh();
        if (awake)
        {
            Call(static c => c.OnDestroy());
        }

        owner?.Components.Remove(this);
    }

    public override string ToString() => $"{GetType().Name} on '{owner}'";

    /// <summary>The place to make the object's children.</summary>
    protected virtual void Build() { }
    protected virtual void Awake() { }
    protected virtual void OnEnable() { }
    protected virtual void Start() { }

    /// <summary>Once a step, and a step is always a sixtieth of a second.</summary>
    protected virtual void Update() { }

    /// <summary>After all updates, routines and tweens of the step.</summary>
    protected virtual void LateUpdate() { }
    protected virtual void OnDisable() { }
    protected virtual void OnDestroy() { }

    internal SceneObject ObjectNamed(string name) => owner ?? new SceneObject(name) { Components = { this } };

    internal void AttachTo(SceneObject target)
    {
        if (owner != null)
        {
            throw new InvalidOperationException($"{this} cannot be attached to '{target}' too.");
        }

        owner = target;
        Build();
        Refresh();
    }

    internal void Refresh()
    {
        if (!awake && IsLive())
        {
            awake = true;
            Call(static c => c.Awake());
        }

        if (!IsLive())
        {
            StopAllRoutines();
        }

        if (IsRunning == (enabled && IsLive()))
        {
            return;
        }

        IsRunning = !IsRunning;
        if (IsRunning)
        {
            World.Enlist(this);
            Call(static c => c.OnEnable());
        }
        else
        {
            Call(static c => c.OnDisable());
        }
    }

    internal void RunStart()
    {
        if (IsRunning && !started)
        {
            started = true;
            Call(static c => c.Start());
        }
    }

    internal void RunUpdate()
    {
        if (IsRunning && started)
        {
            Call(static c => c.Update());
        }
    }

    internal void RunLateUpdate()
    {
        if (IsRunning && started)
        {
            Call(static c => c.LateUpdate());
        }
    }

    bool IsLive() => !IsDestroyed && owner is { ActiveInHierarchy: true };

    void Call(Action<Component> hook)
    {
        try
        {
            hook(this);
        }
        catch (Exception error)
        {
            EngineLog.Exception(error, this);
        }
    }
}
