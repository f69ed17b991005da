/*
 * Keeps the current component of each T in static fields, separate for each type. GetInstance
 * finds or makes it, Awake gives the place to a newcomer, and the end of the current holder makes
 * GetInstance return null from then on.
 */
namespace QorvPlatform.GoogleSignInClient.Utility;

/// <summary>The sign-in client's own singleton: a newer one replaces the older, and after its end there is none.</summary>
public abstract class SingletonComponent<T> : Component where T : SingletonComponent<T>, new()
{
    static T? _Instance;
    static bool _IsSingletonInitialized;
    static bool _IsDestory;

    protected bool _isDontDestroy = true;

    public static T? Instance => GetInstance();

    public static bool IsInstanced => _Instance != null;

    public static T? GetInstance() => _IsDestory
        ? null
        : _Instance ??= World.Find<T>() ?? World.Add(new SceneObject(typeof(T).Name)).AddComponent<T>();

    protected virtual void OnInitialize()
    {
    }

    protected virtual void OnFinalize()
    {
    }

    protected sealed override void Awake()
    {
        var older = _Instance;
        _Instance = (T)this;
        // The field already holds the newcomer, so the older one's OnDestroy does not match it and
        // leaves _IsDestory false.
        older?.Destroy();
        if (_isDontDestroy)
        {
            World.Keep(Object);
        }

        // The flag is static, so a replacement gets no OnInitialize.
        if (!_IsSingletonInitialized)
        {
            OnInitialize();
            _IsSingletonInitialized = true;
        }
    }

    protected sealed override void OnDestroy()
    {
        if (_Instance == this)
        {
            _Instance = null;
            _IsDestory = true;
        }

        OnFinalize();
    }
}
