namespace QorvPlatform;

/// <summary>Base of the plain services that exist once and are made on first use. Main thread only.</summary>
public abstract class Singleton<T> where T : class, new()
{
    static T? instance;

    public static T Instance => instance ??= new T();
}
