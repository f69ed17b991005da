namespace QorvPlatform;

/// <summary>Base of the components that exist once and survive scene changes. Override <see cref="Init"/> to set up.</summary>
public abstract class SingletonComponent<T> : Component where T : SingletonComponent<T>, new()
{
    static T? instance;

    static SingletonComponent() => Application.Quitting += () => instance = null;

    public static T Instance
    {
        get
        {
            if (instance is not { IsDestroyed: false })
            {
                instance = World.Find<T>() ?? CreateTemporary();
            }

            return instance;
        }
    }

    /// <summary>Makes a service that no scene carries, without the warning about a temporary one.</summary>
    public static void Install()
    {
        if (instance is not { IsDestroyed: false })
        {
            World.Add(new SceneObject(typeof(T).Name)).AddComponent<T>();
        }
    }

    /// <summary>Does nothing; a way to have the instance made.</summary>
    public void Idle()
    {
    }

    public bool IsValid() => Instance == this;

    protected override void Awake()
    {
        World.Keep(Object);
        if (instance is { IsDestroyed: false } && instance != this)
        {
            EngineLog.Error("Destory for SingletonComponent");
            Destroy();
            return;
        }

        instance = (T)this;
        Init();
    }

    protected virtual void Init()
    {
    }

    static T CreateTemporary()
    {
        var name = typeof(T).FullName;
        EngineLog.Warning($"No instance of {name}, a temporary one is created.");
        var created = World.Add(new SceneObject($"Temp Instance of {name}")).AddComponent<T>();
        if (created.IsDestroyed)
        {
            EngineLog.Error($"Problem during the creation of {name}");
        }

        return created;
    }
}
